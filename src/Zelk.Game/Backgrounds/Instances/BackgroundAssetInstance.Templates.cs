/*
 * Keeps a handle for each template, and in it an inactive prepared copy for each pair of layer and
 * material replacements. New instances are cloned from that copy and take over its read-only
 * values, which spares them the search; without a living layer the template itself is cloned and
 * searched. Changes are noticed by counting: a handle raises its count, and whoever stored an
 * earlier one sees the difference. Reference also compares two counters of the instance itself.
 */
namespace Zelk.Backgrounds;

public sealed partial class BackgroundAssetInstance
{
    private static readonly Dictionary<SceneObject, TemplateHandle> TemplateHandles = [];

    /// <summary>None for a missing template.</summary>
    public static TemplateHandle? GetTemplateHandle(SceneObject? template)
    {
        if (!template.IsAlive()) return null;
        if (!TemplateHandles.TryGetValue(template, out var handle))
            TemplateHandles.Add(template, handle = new TemplateHandle(template));
        return handle;
    }

    /// <summary>From now on everything that was made from it is out of date.</summary>
    public static void OnTemplateChanged(SceneObject template)
    {
        // Without a handle there are no prepared copies to drop and no counts to compare.
        if (TemplateHandles.TryGetValue(template, out var handle)) handle.Change();
    }

    /// <summary>A template with the copies that were prepared from it, each for one layer and its materials.</summary>
    public sealed class TemplateHandle(SceneObject template)
    {
        private readonly Dictionary<(BackgroundActiveLayer, BackgroundMaterialReplacements?), BackgroundAssetInstance>
            _prepared = [];

        public int ChangeCount { get; private set; }

        /// <summary>
        /// A TemplateHandleRef taken at count 2 finds 3 afterwards and reports Changed. Only
        /// prepared copies are destroyed here; placed instances stay until somebody checks them.
        /// </summary>
        internal void Change()
        {
            ChangeCount++;
            foreach (var prepared in _prepared.Values)
                if (prepared.IsAlive()) Destroy(prepared.SceneObject);
            _prepared.Clear();
        }

        internal BackgroundAssetInstance Instantiate(in SpawnState spawnState)
        {
            var layer = spawnState.activeLayer.Alive();
            var original = layer == null ? null : GetPrepared(layer, spawnState.BackgroundMaterialReplacements);
            var instance = SceneObject.Instantiate(
                original?.SceneObject ?? template, spawnState.worldPoint.Position, spawnState.worldPoint.Rotation,
                spawnState.parentTransform).GetOrAdd<BackgroundAssetInstance>();
            // Has to be there before the search below, which reads it.
            instance._spawnState = spawnState;
            // The values of the prepared copy fit its clone except for the transform, which would
            // still be that of the copy.
            if (original == null) instance.FindBehavioursAndApplyLayer(layer, true, template);
            else instance._readOnlyValues = original._readOnlyValues with { instanceTransform = instance.Transform };
            return instance;
        }

        /// <summary>
        /// Its parts are found, its layers set and its materials replaced: copies have nothing left to do.
        /// </summary>
        private BackgroundAssetInstance GetPrepared(
            BackgroundActiveLayer layer, BackgroundMaterialReplacements? replacements)
        {
            // A copy that was destroyed, for instance along with its layer, is made anew and
            // replaces the dead entry.
            if (_prepared.TryGetValue((layer, replacements), out var known) && known.IsAlive()) return known;
            var copy = SceneObject.Instantiate(template, GetPreInstantiationTransform(layer));
            // Inactive by itself and not only through its hidden parent, so that a clone starts
            // inactive under any parent.
            copy.SetActive(false);
            var instance = copy.GetOrAdd<BackgroundAssetInstance>();
            instance._spawnState.BackgroundMaterialReplacements = replacements;
            instance.FindBehavioursAndApplyLayer(layer, true, template);
            // Goes through the list that the search has just filled, so it can't come earlier.
            foreach (var behaviour in instance._behaviours) behaviour.InitValues(instance);
            return _prepared[(layer, replacements)] = instance;
        }
    }

    /// <summary>A template as it was at one time.</summary>
    public readonly struct TemplateHandleRef(TemplateHandle? handle)
    {
        public readonly TemplateHandle? Handle = handle;
        private readonly int _changeCount = handle?.ChangeCount ?? 0;

        /// <summary>
        /// Without a handle both counts are 0, so nothing ever counts as changed.
        /// </summary>
        public bool Changed => HandleChangeCount != _changeCount;

        public int HandleChangeCount => Handle?.ChangeCount ?? 0;

        public static implicit operator TemplateHandleRef(TemplateHandle? handle) => new(handle);
    }

    /// <summary>Leads to an instance for as long as nobody else has taken it over.</summary>
    public readonly struct Reference(BackgroundAssetInstance? instance)
    {
        /// <summary>
        /// The count dates from the search and not from now, so a reference made after a change
        /// reports it at once.
        /// </summary>
        private readonly TemplateHandleRef _template = instance?._readOnlyValues.templateHandle ?? default;
        private readonly int _createOrDeleteCount = instance?._createOrDeleteCount ?? 0;
        private readonly int _parentChangeCount = instance?._parentChangeCount ?? 0;

        /// <summary>Whoever has it now.</summary>
        public BackgroundAssetInstance? Instance => instance.Alive();

        /// <summary>
        /// Taken at count 4, it gives null once the instance stands at 5, while Instance still
        /// returns it.
        /// </summary>
        public BackgroundAssetInstance? Value =>
            Instance is { } alive && alive._createOrDeleteCount == _createOrDeleteCount &&
            alive._parentChangeCount == _parentChangeCount ? alive : null;

        public bool TemplateChanged => _template.Changed;

        /// <summary>
        /// An instance that is simply gone doesn't count as recreated, because Instance is null
        /// then.
        /// </summary>
        public bool InstanceRecreatedOrTemplateChanged => TemplateChanged || (Instance != null && Value == null);
    }
}
