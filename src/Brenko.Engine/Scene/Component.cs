using System.Collections;

namespace Brenko.Engine;

/// <summary>
/// A part of a scene object, with hooks that the engine calls. Methods may be called before <see cref="OnCreated"/>
/// has run, so fields get their first value where they are declared.
/// </summary>
public abstract class Component : EngineObject
{
    internal HookList.Entry? UpdateEntry, LateUpdateEntry;

    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    /// <summary>A component goes by the name of its object.</summary>
    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    internal ComponentType Type => field ??= ComponentType.Of(GetType());

    /// <summary>Its created hook has run.</summary>
    public bool IsCreated { get; private set; }

    internal bool IsStarted { get; set; }

    /// <summary>It waits for its hook to be told that an animation has written it.</summary>
    internal bool IsToldOfAnimation { get; set; }

    /// <summary>Between its enable hook and its disable hook.</summary>
    internal bool IsHooked { get; private set; }

    private protected virtual bool IsSwitchedOn => true;

    public T? Get<T>() where T : class => SceneObject.Get<T>();

    /// <summary>Runs to its first yield at once, then goes on frame by frame until the object is deactivated.</summary>
    public Routine StartRoutine(IEnumerator steps) => new(this, steps);

    public void StopRoutines() => Routine.StopAll(this);

    /// <summary>Once, when the object is active in the hierarchy for the first time.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnable() { }

    /// <summary>Once, before the first update.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisable() { }

    /// <summary>An animation has just written fields of this component.</summary>
    protected internal virtual void OnAnimated() { }
    protected internal virtual void OnParentChanged() { }
    protected internal virtual void OnChildrenChanged() { }

    /// <summary>The rectangle's size is another one.</summary>
    protected internal virtual void OnRectChanged() { }
    protected internal virtual void OnApplicationFocus(bool focused) { }
    protected internal virtual void OnApplicationQuit() { }

    /// <summary>Brings the hooks in line with what the object and the switch say now.</summary>
    internal void RefreshHooks()
    {
        if (SceneObject.RunsHooks && !IsDying)
        {
            if (!IsCreated)
            {
                IsCreated = true;
                Call(static c => c.OnCreated(), "creation");
            }
            if (IsHooked || !IsSwitchedOn || !SceneObject.RunsHooks || IsDying) return;
            IsHooked = true;
            ComponentHooks.Register(this);
            Call(static c => c.OnEnable(), "enabling");
            return;
        }
        StopRoutines();
        Unhook();
    }

    private protected void Unhook()
    {
        if (!IsHooked) return;
        IsHooked = false;
        ComponentHooks.Unregister(this);
        Call(static c => c.OnDisable(), "disabling");
    }

    private protected override void Dismantle()
    {
        StopRoutines();
        Unhook();
        if (IsCreated) Call(static c => c.OnDestroy(), "destruction");
        SceneObject.Forget(this);
    }

    private void Call(Action<Component> hook, string what)
    {
        try
        {
            hook(this);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"{what} of {this}");
        }
    }
}
