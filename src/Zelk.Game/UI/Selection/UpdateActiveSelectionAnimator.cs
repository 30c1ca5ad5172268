/*
 * Feeds the animator 1 minus the distance between the list's position and the parent view's index,
 * so 1 means that the list is at this item; without a parent list it writes nothing.
 */
namespace Zelk.UI;

/// <summary>Tells an animator how near an item is to being the selected one.</summary>
public sealed class UpdateActiveSelectionAnimator : Behaviour, ISelectionListItemHandler
{
    private static readonly int AmountActiveSelected = Animator.Hash("AmountActiveSelected");

    public Animator? animator;

    [NotStored] private AnimatorCache _cache;
    [NotStored] private ParentComponentGetter<ZuSelectionListItemDisplay> _view;

    public void SetupListItem(ItemWithContext item)
    {
    }

    protected override void OnUpdate()
    {
        if (_view.GetValue(this) is not { ParentList: { } list } view) return;
        // A cache serves one animator, so a change of the field calls for a new one.
        if (_cache.animator != animator) _cache = new AnimatorCache(animator);
        _cache.SetFloatIfNeeded(AmountActiveSelected, 1f - MathF.Abs(ListDisplayPosition.Delta(list.currentPosition, view.listIndex.x)));
    }
}
