namespace Zelk.Backgrounds;

/// <summary>
/// Placing objects again and again without making them again and again: first what has just been let go of, then what
/// the layer has put away, and only then a new copy, made from one that has been prepared for the layer.
/// </summary>
public sealed partial class BackgroundAssetInstance
{
    private static readonly Dictionary<BackgroundActiveLayer, Transform> ActiveLayers = [];
    private static readonly Dictionary<
        (BackgroundActiveLayer?, SceneObject?, BackgroundMaterialReplacements?), UnorderedArray<BackgroundAssetInstance>>
        ReclaimableInstances = [];

    /// <summary>
    /// Makes the reference lead to an instance that is placed so; the one that it led to, if that will do.
    /// </summary>
    public static void InstantiateBackgroundAsset(ref Reference reference, in SpawnState newSpawnState)
    {
        var old = reference.Value;
        if (old != null && old.TemplateChanged)
        {
            DestroyAssetInstance(old);
            reference = default;
            old = null;
        }
        if (old != null && ReferenceEquals(old._readOnlyValues.template, newSpawnState.template) &&
            old.Transform.Parent == newSpawnState.parentTransform && newSpawnState.CanCreate)
        {
            old.RecreateAsset(newSpawnState);
            reference = new Reference(old);
            return;
        }
        MakeNextReclaimable(old);
        reference = InstantiateBackgroundAsset(newSpawnState);
        if (old != null && old != reference.Value) DestroyAssetInstance(old);
    }

    /// <returns>A reference to nothing when there is no template, no size, or too much of everything.</returns>
    public static Reference InstantiateBackgroundAsset(in SpawnState newSpawnState)
    {
        using var profiler = ProfilerBlock.Start("InstantiateBackgroundAsset");
        if (!newSpawnState.CanCreate) return default;
        if (GrabFromPool(newSpawnState) is { } pooled)
        {
            pooled.RecreateAsset(newSpawnState);
            return new Reference(pooled);
        }
        if (!newSpawnState.template.IsAlive()) return default;

        BackgroundAssetInstance instance;
        using (AllowBehaviourActivation.SetValue(false))
        {
            instance = GetTemplateHandle(newSpawnState.template)!.Instantiate(newSpawnState);
            newSpawnState.activeLayer.Alive()?.AddUsedAsset(newSpawnState.template);
        }
        instance.ActivateAsset();
        return new Reference(instance);
    }

    public static void DestroyAssetInstance(BackgroundAssetInstance? instance)
    {
        if (!instance.IsAlive()) return;
        var layer = instance._readOnlyValues.activeLayer.Alive();
        // A layer that goes takes everything along.
        if (layer is { IsBeingDestroyed: true }) return;
        var mayBePooled = layer != null && instance.CanBePooled && !instance.TemplateChanged && layer.AllowPooling;
        if (mayBePooled && layer!.AddInstanceToGraveyard(instance)) return;
        // Until the frame ends it would still be there for others to take.
        instance.CanBeReclaimed = false;
        Destroy(instance.SceneObject);
    }

    /// <summary>The place under which copies are prepared for a layer.</summary>
    private static Transform GetPreInstantiationTransform(BackgroundActiveLayer layer)
    {
        if (ActiveLayers.TryGetValue(layer, out var known) && known.IsAlive()) return known;
        var hidden = new SceneObject("Background PreInstantiation")
        {
            Layer = layer.ObjectLayer,
            HideFlags = HideFlags.DontSave,
        };
        hidden.SetActive(false);
        hidden.Transform.SetParent(layer.Transform);
        return ActiveLayers[layer] = hidden.Transform;
    }

    private static BackgroundAssetInstance? GrabFromPool(in SpawnState spawnState) =>
        TryGrabReclaimable(spawnState) ?? spawnState.activeLayer.Alive()?.GrabFromPool(spawnState);

    private static BackgroundAssetInstance? TryGrabReclaimable(in SpawnState spawnState)
    {
        var key = (spawnState.activeLayer, spawnState.template, spawnState.BackgroundMaterialReplacements);
        if (!ReclaimableInstances.TryGetValue(key, out var reclaimable)) return null;
        while (reclaimable.Length > 0)
        {
            if (reclaimable.Pop().Alive() is not { } instance) continue;
            instance._canBeReclaimed = false;
            if (!instance.TemplateChanged) return instance;
            DestroyAssetInstance(instance);
        }
        return null;
    }

    private static void SetAssetReclaimable(BackgroundAssetInstance instance, bool isReclaimable)
    {
        var key = (instance._readOnlyValues.activeLayer, instance._readOnlyValues.template,
            instance._spawnState.BackgroundMaterialReplacements);
        if (!ReclaimableInstances.TryGetValue(key, out var list))
        {
            if (!isReclaimable) return;
            ReclaimableInstances.Add(key, list = new UnorderedArray<BackgroundAssetInstance>());
        }
        // Who comes last is taken first.
        list.Remove(instance);
        if (isReclaimable) list.Add(instance);
    }

    private static void MakeNextReclaimable(BackgroundAssetInstance? instance)
    {
        if (!instance.IsAlive()) return;
        instance._canBeReclaimed = true;
        SetAssetReclaimable(instance, true);
    }
}
