namespace Zelk.UI;

/// <summary>Lights up a button while the pointer is on it, for those that are never selected.</summary>
public sealed class LitUnderPointer : Behaviour
{
    private static readonly int SelectedHash = Animator.Hash("Selected");

    [NotStored] private AnimatorCache _animator;
    [NotStored] private Selectable? _button;

    protected override void OnCreated()
    {
        _button = SceneObject.Get<Selectable>();
        _animator = new AnimatorCache(this) { UseUnscaledTime = true };
    }

    protected override void OnEnable() => Show(instant: true);

    protected override void OnUpdate() => Show(instant: false);

    private void Show(bool instant) =>
        _animator.SetBoolIfNeeded(SelectedHash, _button is { IsPointerInside: true } button && button.IsInteractable(), instant);
}
