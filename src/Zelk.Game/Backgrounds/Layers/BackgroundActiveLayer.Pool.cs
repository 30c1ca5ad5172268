namespace Zelk.Backgrounds;

/// <summary>What is let go of waits out of sight until its template is placed again.</summary>
public sealed partial class BackgroundActiveLayer
{
    private readonly Dictionary<SceneObject, UnorderedArray<BackgroundAssetInstance>> _pool = [];
    private readonly HashSet<SceneObject> _usedTemplates = [];
    private readonly ScopedValue<bool> _isDoingGraveyard = false;

    // Until the frame ends somebody may want them back.
    private readonly List<BackgroundAssetInstance> _toGraveyardAtEndOfFrame = [];
    private Transform? _graveyard;

    public ScopedValue<bool> AllowPooling { get; } = true;

    /// <returns>False when the layer doesn't take it: then it has to be destroyed.</returns>
    public bool AddInstanceToGraveyard(BackgroundAssetInstance instance)
    {
        if (!instance.CanBePooled || !_graveyard.IsAlive()) return false;
        if (!_isDoingGraveyard)
        {
            instance.CanBeReclaimed = true;
            _toGraveyardAtEndOfFrame.Add(instance);
            return true;
        }
        instance.CanBeReclaimed = false;
        instance.DeactivateAsset();
        instance.SceneObject.SetActive(false);
        instance.Transform.SetParent(_graveyard);
        GetPoolOf(instance.ReadOnlyValues.template!).Add(instance);
        return true;
    }

    /// <summary>Puts away what nobody has taken back in this frame.</summary>
    public void ClearTheGraveyard()
    {
        if (_toGraveyardAtEndOfFrame.Count == 0) return;
        using var doing = _isDoingGraveyard.SetValue(true);
        while (_toGraveyardAtEndOfFrame.Count > 0)
        {
            var last = _toGraveyardAtEndOfFrame[^1];
            _toGraveyardAtEndOfFrame.RemoveAt(_toGraveyardAtEndOfFrame.Count - 1);
            if (last.Alive() is { CanBeReclaimed: true }) BackgroundAssetInstance.DestroyAssetInstance(last);
        }
    }

    /// <summary>What was made from an older form of its template is destroyed instead.</summary>
    public BackgroundAssetInstance? GrabFromPool(in SpawnState spawnState)
    {
        if (!spawnState.template.IsAlive() || !_pool.TryGetValue(spawnState.template, out var parked)) return null;
        while (parked.Length > 0)
        {
            if (parked.Pop().Alive() is not { } instance) continue;
            if (!instance.TemplateChanged) return instance;
            Destroy(instance.SceneObject);
        }
        return null;
    }

    public void AddUsedAsset(SceneObject template) => _usedTemplates.Add(template);

    public bool IsUsingAsset(SceneObject template) => _usedTemplates.Contains(template);

    /// <summary>The template has changed: everything that was made from it goes.</summary>
    /// <returns>False when the layer doesn't know it.</returns>
    public bool RemoveSceneObjectCache(SceneObject template)
    {
        if (_pool.TryGetValue(template, out var parked))
        {
            foreach (var instance in parked) Destroy(instance.Alive()?.SceneObject);
            parked.Clear();
        }
        else if (!IsUsingAsset(template)) return false;
        BackgroundAssetInstance.OnTemplateChanged(template);
        Background?.SignalChange();
        _createdFor.forceRecreate = true;
        return true;
    }

    private UnorderedArray<BackgroundAssetInstance> GetPoolOf(SceneObject template)
    {
        if (!_pool.TryGetValue(template, out var parked))
            _pool.Add(template, parked = new UnorderedArray<BackgroundAssetInstance>());
        return parked;
    }
}
