/*
 * Fills the instance's lists of behaviours, particle systems and renderers by walking down its
 * transforms, and sets the layer of the objects on the way. The read-only values are written
 * first, because the spawn state and the walk both read them. TemplateHandle starts the search for
 * prepared copies and for instances without a layer; FindBehavioursAndApplyLayerIfNeeded does so
 * for one that isn't set up yet.
 */
namespace Zelk.Backgrounds;

/// <summary>What lives below the instance, found once.</summary>
public sealed partial class BackgroundAssetInstance
{
    /// <summary>What stays as it is for as long as the instance lives.</summary>
    public struct ReadOnlyData
    {
        /// <summary>
        /// False in a default struct, which is how an instance that was never searched is known.
        /// </summary>
        public bool everSet;
        public BackgroundActiveLayer? activeLayer;

        /// <summary>A copy that may live, and not a template.</summary>
        public bool isActualInstance;
        public Transform? instanceTransform;
        public SceneObject? template;
        /// <summary>
        /// The template's own scale, or that of the instance where there is no template.
        /// </summary>
        public Vector3 defaultScale;
        public int layer;
        public bool spawnedInGameScene;
        public TemplateHandleRef templateHandle;
    }

    public void FindBehavioursAndApplyLayerIfNeeded()
    {
        // If one of the three is missing, the search runs again with the layer and template
        // already known.
        if (_readOnlyValues.everSet && _spawnState.everSet && _readOnlyValues.instanceTransform.IsAlive()) return;
        FindBehavioursAndApplyLayer(_readOnlyValues.activeLayer, false, _readOnlyValues.template.Alive());
    }

    private void FindBehavioursAndApplyLayer(BackgroundActiveLayer? layer, bool isActualInstance, SceneObject? template)
    {
        layer = layer.Alive() ?? SceneObject.FindInAncestors<BackgroundActiveLayer>();
        // Once isActualInstance is true it stays so, even when a later search passes false.
        _readOnlyValues = new ReadOnlyData
        {
            everSet = true,
            activeLayer = layer,
            isActualInstance = isActualInstance || _readOnlyValues.isActualInstance,
            instanceTransform = Transform,
            template = template,
            defaultScale = (template?.Transform ?? Transform).LocalScale,
            layer = layer?.ObjectLayer ?? Layers.Background,
            spawnedInGameScene = true,
            templateHandle = GetTemplateHandle(template),
        };
        // The search can run more than once, and old entries would otherwise be listed twice.
        _behaviours.Clear();
        _particleSystems.Clear();
        _renderers.Clear();
        // A spawn state that was set for this same template is kept.
        if (!_spawnState.everSet || !ReferenceEquals(_spawnState.template, template)) _spawnState = GetOwnSpawnState();
        Collect(Transform, isBelowParticles: false);
        if (_spawnState.BackgroundMaterialReplacements is { Count: > 0 } replacements)
            foreach (var renderer in _renderers) replacements.ModifyRenderer(renderer);
    }

    /// <summary>For an instance that nobody has placed: as it stands.</summary>
    private SpawnState GetOwnSpawnState()
    {
        // What the old spawn state knew goes first. Without one the ancestors are searched, from
        // the parent upwards, so that the instance doesn't find itself.
        var (old, above) = (_spawnState, Transform.Parent?.SceneObject);
        return new SpawnState(
            _readOnlyValues.activeLayer, null,
            old.everSet ? old.createdInBehaviour : above?.FindInAncestors<BackgroundBehaviour>(),
            old.everSet ? old.parent : above?.FindInAncestors<BackgroundAssetInstance>(),
            old.everSet ? old.parentTransform : Transform.Parent,
            old.localIndex, old.isWrapped, old.trackTime,
            old.everSet ? old.localPoint : Transform.GetLocalOrientedPoint())
        {
            template = _readOnlyValues.template,
        };
    }

    private void Collect(Transform at, bool isBelowParticles)
    {
        // Another instance looks after what is its own.
        if (at != Transform && at.Get<BackgroundAssetInstance>() != null) return;
        foreach (var component in at.SceneObject.Components)
            if (component is BackgroundBehaviour behaviour and not Backgrounds.BackgroundAssetInstance)
                _behaviours.Add(behaviour);
            else if (component is MeshRenderer or ParticleSystem) _renderers.Add((Renderer)component);
        // Objects on a height map layer move to the one of the active layer, or stay where they
        // are without one. The others take the layer of the instance.
        at.SceneObject.Layer = Layers.IsHeightmapLayer(at.SceneObject.Layer)
            ? _readOnlyValues.activeLayer?.HeightMapLayer ?? at.SceneObject.Layer
            : _readOnlyValues.layer;
        // Only the topmost particle system of a branch is listed. With A above B above C, A alone
        // goes into _particleSystems, but all three go into _renderers.
        if (!isBelowParticles && at.Get<ParticleSystem>() is { } particles)
        {
            _particleSystems.Add(particles);
            at.SceneObject.GetOrAdd<BackgroundParticleSystem>().instance = this;
            isBelowParticles = true;
        }
        for (var i = 0; i < at.ChildCount; i++) Collect(at.GetChild(i), isBelowParticles);
    }
}
