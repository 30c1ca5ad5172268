/*
 * Plays one of two animator states, by whether the item of the parent view is locked.
 */
namespace Unlocks;

/// <summary>Lets the view of an item move by whether it is locked.</summary>
public sealed class UnlockableAnimatorHandler : Behaviour, ISelectionListItemHandler
{
    public string? animStateForLocked, animStateForUnlocked;

    [NotStored] private LocalComponentGetter<Animator> _animator;
    [NotStored] private ParentComponentGetter<ZuSelectionListItemDisplay> _parentView;

    public void SetupListItem(ItemWithContext item)
    {
        // An item set while this is inactive is not lost: OnEnable plays its state later.
        if (IsActiveAndEnabled) Play();
    }

    protected override void OnEnable() => Play();

    private void Play()
    {
        if (_parentView.GetValue(this) is not { } view || !_animator.TryGetValue(this, out var animator)) return;
        // A state name left null leaves the animator as it is.
        if ((view.Item.item.IsItemLocked() ? animStateForLocked : animStateForUnlocked) is { } state) animator.Play(state);
    }
}
