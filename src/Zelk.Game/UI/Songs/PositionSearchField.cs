/*
 * Moves the search field by the distance between the list's current position and targetIndex,
 * times OffsetPerItem, as long as it holds text; an empty field goes back to zero. Each update
 * works this out anew and also decides whether the field is forced to stay expanded.
 */
namespace ZuMenuPlay.TrackMenus;

/// <summary>Lets the search field go with the list while there is something in it.</summary>
public sealed class PositionSearchField : Behaviour
{
    private const string SearchTutorial = "Search";

    /// <summary>It goes no higher than that.</summary>
    public RectTransform? maxHeightTransform;
    public int targetIndex = -1;
    public Vector2 OffsetPerItem;

    [NotStored] private ParentComponentGetter<ZuSelectionListMenu> _menu;

    protected override void OnUpdate()
    {
        if (_menu.GetValue(this) is not { searchInputField: { } field } menu || !field.IsAlive() || Transform is not RectTransform own ||
            own.Parent is not { } parent || !maxHeightTransform.IsAlive()) return;
        var place = field.Text == "" ? Vector2.Zero : OffsetPerItem * ListDisplayPosition.Delta(menu.ActiveList.currentPosition, targetIndex);
        // The limit is a world position, so it is brought into the parent's local space first. It
        // binds an empty field, too.
        place.Y = MathF.Min(place.Y, parent.WorldToLocal.MultiplyPoint(maxHeightTransform.Position).Y);
        if (own.AnchoredPosition != place) own.AnchoredPosition = place;
        if (field.Navigable.Alive() is { } navigable)
            navigable.forceExpanded = field.Text != "" || navigable.IsOrWantsToBeSelected() ||
                ModalMessageDialog.Instance.Alive()?.CurrentMessage?.tutorialName == SearchTutorial;
    }
}
