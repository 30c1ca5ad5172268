namespace ZuMenuPlay.TrackMenus;

/// <summary>
/// Keys for somebody who wears a headset and sees no others. They are there while a text is edited by a hand that points.
/// </summary>
public sealed class XRKeyboard : Behaviour
{
    private static readonly int VisibleHash = Brenko.Engine.Animator.Hash("Visible");

    /// <summary>What is typed into.</summary>
    public ZuNavigableInputField? field;

    /// <summary>Those whose letters change with their case.</summary>
    public List<XRKeyboardKey> keys = [];

    private AnimatorCache? _animatorCache;

    public bool IsCaps { get; private set; } = true;

    public AnimatorCache Animator => _animatorCache ??= new AnimatorCache(this);

    public void ToggleCaps()
    {
        IsCaps = !IsCaps;
        foreach (var key in keys) key.SetText(IsCaps);
    }

    protected override void OnStart()
    {
        using var all = ListPool<XRKeyboardKey>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(all.List, inactiveToo: true);
        foreach (var key in all.List) key.ReadName();
    }

    protected override void OnUpdate() => Animator.SetBoolIfNeeded(
        VisibleHash, field.IsAlive() && field.IsActive() && field.IsFocused && InputMapping.LastControllerInput is IXRGameController);
}
