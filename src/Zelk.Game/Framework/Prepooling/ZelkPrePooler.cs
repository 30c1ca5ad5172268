/*
 * Keeps a stack of inactive copies for each template, with the template object itself as the key.
 * UpdateInitialising fills the stacks once at the start; GetPooledInstance pops a copy or makes
 * one when the stack is empty, and ReturnToPool pushes it back. Whoever returns a copy must name
 * the same original it was taken for, or the copy does not find its stack.
 */
namespace Zelk.Framework;

/// <summary>Makes copies of templates ahead of time, so that play never waits for one, and takes them back.</summary>
public sealed class ZelkPrePooler : GameSystemSingleton<ZelkPrePooler, ZelkPrePoolerSettings>
{
    private readonly Dictionary<SceneObject, Poolable> _poolables = [];
    private SceneObject? _parent;
    private bool _hasRegisteredPooledObjects;

    public override bool IsInitialized => base.IsInitialized && _hasRegisteredPooledObjects;

    public override string WaitsFor => "the build settings of this product";

    private SceneObject Parent => _parent.Alive() ?? (_parent = new SceneObject(nameof(ZelkPrePooler)));

    public override void UpdateInitialising()
    {
        // IsInitialized stays false until this has run through, so the start of the game waits for
        // the copies.
        if (!HasAppliedSettings || _hasRegisteredPooledObjects || !BuildSettingsAsset.SkuSettings.IsAlive()) return;
        foreach (var template in Settings?.templatesToPool ?? []) RegisterPooledObject(template);
        _hasRegisteredPooledObjects = true;
    }

    /// <summary>Makes as many copies as the settings say.</summary>
    public void RegisterPooledObject(SceneObject? template)
    {
        // A second registration must not replace the pool, or the copies already waiting in it
        // would be lost.
        if (!template.IsAlive() || _poolables.ContainsKey(template)) return;
        var pool = new Poolable(new SceneObject(template.Name, Parent.Transform));
        _poolables.Add(template, pool);
        // A name without a size gives 0: the pool exists but is empty, and the first request makes
        // its copy.
        for (var i = Settings?.GetInstancesToPool(template.Name) ?? 0; i > 0; i--)
            pool.Waiting.Push(Make(template, pool));
    }

    /// <summary>An inactive copy. There is always one more.</summary>
    public SceneObject? GetPooledInstance(SceneObject? original)
    {
        if (!original.IsAlive()) return null;
        RegisterPooledObject(original);
        var pool = _poolables[original];
        // A copy may have been destroyed while it waited. Such copies are popped and dropped until
        // a live one turns up.
        while (pool.Waiting.TryPop(out var instance))
            if (instance.IsAlive()) return instance;
        return Make(original, pool);
    }

    /// <summary>A copy that lies below its new parent as the original does.</summary>
    public SceneObject? GetPooledInstance(SceneObject? original, Transform parent)
    {
        if (GetPooledInstance(original) is not { } instance) return null;
        instance.Transform.SetParent(parent, keepWorld: false);
        // The copy may still carry the position, rotation and scale of its last use, so they are
        // all set again from the original.
        instance.Transform.LocalPosition = original!.Transform.LocalPosition;
        instance.Transform.LocalRotation = original.Transform.LocalRotation;
        instance.Transform.LocalScale = original.Transform.LocalScale;
        if (instance.RectTransform is not { } rect || original.RectTransform is not { } model) return instance;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (model.AnchorMin, model.AnchorMax, model.SizeDelta);
        rect.AnchoredPosition3D = model.AnchoredPosition3D;
        return instance;
    }

    public void ReturnToPool(SceneObject? original, SceneObject? instance)
    {
        if (!instance.IsAlive()) return;
        // Without a pool for this original there is nowhere to keep the copy, so it is destroyed.
        if (original == null || !_poolables.TryGetValue(original, out var pool))
        {
            EngineObject.Destroy(instance);
            return;
        }
        instance.SetActive(false);
        instance.Transform.SetParent(pool.Parent.Transform, keepWorld: false);
        pool.Waiting.Push(instance);
    }

    /// <summary>
    /// DeepConstruct is called on inactive descendants too, and before the copy is switched off.
    /// </summary>
    private static SceneObject Make(SceneObject template, Poolable pool)
    {
        var instance = SceneObject.Instantiate(template, pool.Parent.Transform);
        using var parts = ListPool<IDeepConstruct>.GetBorrowBlock();
        instance.GetAllInDescendants(parts.List, inactiveToo: true);
        foreach (var part in parts.List) part.DeepConstruct();
        instance.SetActive(false);
        return instance;
    }

    private sealed class Poolable(SceneObject parent)
    {
        public SceneObject Parent { get; } = parent;

        public Stack<SceneObject> Waiting { get; } = new();
    }
}
