namespace Brenko.Engine;

/// <summary>
/// A named place in the scene that carries components. It has a parent and children through its transform.
/// Activation is synchronous: when <see cref="SetActive"/> returns, the hooks of the whole subtree have run.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<Component> _components = [];
    private bool _hooksActive;

    public SceneObject(string name, params ReadOnlySpan<Type> components) : this(name, null, components) { }

    /// <param name="components">A rectangle transform among them takes the place of the plain one.</param>
    public SceneObject(string name, Transform? parent, params ReadOnlySpan<Type> components)
        : this(name, NeedsRect(components), isTemplate: TemplateScope.IsOpen)
    {
        Transform.AttachTo(parent);
        RefreshActive();
        foreach (var type in components)
            if (!typeof(Transform).IsAssignableFrom(type)) Add(type);
    }

    private SceneObject(string name, bool rect, bool isTemplate)
    {
        Name = name;
        IsTemplate = isTemplate;
        Transform = rect ? new RectTransform() : new Transform();
        Attach(Transform);
    }

    public Transform Transform { get; }

    /// <summary>The transform as a rectangle; null on plain objects.</summary>
    public RectTransform? RectTransform => Transform as RectTransform;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>Which cameras and passes draw it, by number from 0 to 31.</summary>
    public int Layer { get; set; }

    public HideFlags HideFlags { get; set; }

    /// <summary>A word by which others tell the object apart.</summary>
    public string Tag { get; set; } = "";

    public bool ActiveSelf { get; private set; } = true;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Part of a template: an inert tree on which no hook ever runs.</summary>
    public bool IsTemplate { get; }

    /// <summary>It is active, and its components have been told or are just being told.</summary>
    internal bool RunsHooks => ActiveInHierarchy && _hooksActive;

    public bool IsInScene => !IsTemplate && !IsDestroyed;

    public void SetActive(bool active)
    {
        if (ActiveSelf == active) return;
        ActiveSelf = active;
        RefreshActive();
    }

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        if (typeof(Transform).IsAssignableFrom(type))
            throw new ArgumentException($"{type.Name} is chosen when the object is made, not added.");
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        Attach(component);
        if (ActiveInHierarchy) component.RefreshHooks();
        return component;
    }

    /// <summary>The first component of a class or interface, in order of addition.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    /// <summary>Replaces what the list holds.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        into.Clear();
        AppendOwn(into);
    }

    /// <summary>Itself first, then depth first.</summary>
    public T? FindInDescendants<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.FindInDescendants<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>Itself first, then upward.</summary>
    public T? FindInAncestors<T>(bool inactiveToo = true) where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if ((inactiveToo || at.SceneObject.ActiveInHierarchy) && at.SceneObject.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Replaces what the list holds: own components first, then depth first.</summary>
    public void GetAllInDescendants<T>(List<T> into, bool inactiveToo = false) where T : class
    {
        into.Clear();
        AppendDescendants(into, inactiveToo);
    }

    /// <summary>Replaces what the list holds: own components first, then those of the nearest parent.</summary>
    public void GetAllInAncestors<T>(List<T> into, bool inactiveToo = true) where T : class
    {
        into.Clear();
        for (var at = Transform; at is not null; at = at.Parent)
            if (inactiveToo || at.SceneObject.ActiveInHierarchy) at.SceneObject.AppendOwn(into);
    }

    internal void Forget(Component component) => _components.Remove(component);

    /// <summary>Brings the subtree in line with its own flags and the parent's, then runs the hooks.</summary>
    internal void RefreshActive()
    {
        MarkActive(!IsTemplate && (Transform.Parent?.SceneObject.ActiveInHierarchy ?? true));
        RunActivationHooks();
    }

    internal void CallComponents(Action<Component> hook)
    {
        if (IsTemplate) return;
        for (var i = 0; i < _components.Count; i++)
            if (_components[i].IsCreated) hook(_components[i]);
    }

    private protected override void Dismantle()
    {
        MarkActive(false);
        RunActivationHooks();
        DismantleTree();
        Transform.Detach();
        // The parent heard of it, and may have answered by adding something.
        DismantleTree();
    }

    private static bool NeedsRect(ReadOnlySpan<Type> components)
    {
        foreach (var type in components)
            if (type == typeof(RectTransform) || type.IsDefined(typeof(NeedsRectAttribute), inherit: true)) return true;
        return false;
    }

    private void Attach(Component component)
    {
        component.SceneObject = this;
        _components.Add(component);
    }

    private void AppendOwn<T>(List<T> into) where T : class
    {
        foreach (var component in _components)
            if (component is T found) into.Add(found);
    }

    private void AppendDescendants<T>(List<T> into, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !ActiveInHierarchy) return;
        AppendOwn(into);
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.AppendDescendants(into, inactiveToo);
    }

    private void MarkActive(bool parentActive)
    {
        var active = parentActive && ActiveSelf && !IsDying;
        if (ActiveInHierarchy == active) return;
        ActiveInHierarchy = active;
        for (var i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.MarkActive(active);
    }

    /// <summary>
    /// Hooks may activate, destroy, add and move anything, this object included. Each object remembers which state its
    /// hooks were last run for, so that an outer walk leaves alone what an inner one has settled.
    /// </summary>
    private void RunActivationHooks()
    {
        if (_hooksActive == ActiveInHierarchy) return;
        _hooksActive = ActiveInHierarchy;
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            component.RefreshHooks();
            // Some have left: from the start again, which those that had their turn do not notice.
            if (i >= _components.Count || _components[i] != component) i = -1;
        }
        while (RunChildrensActivationHooks()) { }
    }

    /// <returns>Whether a hook ran, which may have changed the order of the children.</returns>
    private bool RunChildrensActivationHooks()
    {
        var hasRun = false;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).SceneObject;
            if (child._hooksActive == child.ActiveInHierarchy) continue;
            child.RunActivationHooks();
            hasRun = true;
        }
        return hasRun;
    }

    private void DismantleTree()
    {
        while ((FindLastChild() ?? FindLastComponent()) is { } next) DestroyNow(next);
    }

    // What is dying already leaves by itself: it may be what destroys this object.
    private EngineObject? FindLastComponent() => _components.FindLast(static c => !c.IsDying);

    private EngineObject? FindLastChild()
    {
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            if (Transform.GetChild(i).SceneObject is { IsDying: false } child) return child;
        return null;
    }
}
