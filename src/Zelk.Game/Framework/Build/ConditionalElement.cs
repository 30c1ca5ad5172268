namespace ZuMenuPlay;

/// <summary>Shows, hides and removes things by what kind of build runs on what kind of device.</summary>
public sealed class ConditionalElement : Component
{
    public bool destroySelfIfFalse;
    public EngineObject?[] toDestroyIfFalse = [];
    public EngineObject?[] toEnableIfTrue = [];
    public EngineObject?[] toDisableIfTrue = [];
    public BuildCondition condition;

    protected override void OnCreated()
    {
        ApplyEnableChecks();
        // Listens only when the answer can change and there is something to switch.
        if (condition.HasDynamicFlags && toEnableIfTrue.Length + toDisableIfTrue.Length > 0)
            BuildCondition.OnBuildFlagsChanged += ApplyEnableChecks;
        if (condition.MeetsCondition) return;
        // Decided once, on creation: a condition that is met later brings nothing back, and one
        // that fails later destroys nothing.
        foreach (var target in toDestroyIfFalse) DestroyNow(target);
        if (destroySelfIfFalse) DestroyNow(SceneObject);
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so this needs no check.
    /// </summary>
    protected override void OnDestroy() => BuildCondition.OnBuildFlagsChanged -= ApplyEnableChecks;

    private void ApplyEnableChecks()
    {
        var isMet = condition.MeetsCondition;
        foreach (var target in toEnableIfTrue) SetEnabled(target, isMet);
        // Runs second, so a target in both lists ends up enabled only when the condition is not
        // met.
        foreach (var target in toDisableIfTrue) SetEnabled(target, !isMet);
    }

    private static void SetEnabled(EngineObject? target, bool isEnabled)
    {
        // A scene object is switched as a whole, a behaviour alone; empty entries and other kinds
        // of object are passed over.
        switch (target.Alive())
        {
            case SceneObject o: o.SetActive(isEnabled); break;
            case Behaviour b: b.Enabled = isEnabled; break;
        }
    }
}
