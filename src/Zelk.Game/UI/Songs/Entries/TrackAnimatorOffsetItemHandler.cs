namespace Zelk.UI;

/// <summary>Lets what moves with the music run through a list as a wave.</summary>
public sealed class TrackAnimatorOffsetItemHandler : Behaviour, ISelectionListItemHandler
{
    public TrackAnimator? trackAnimator;

    /// <summary>In bars for each item: along the list, and along the lists in its items.</summary>
    public Vector2 offset;

    public void SetupListItem(ItemWithContext item)
    {
        if (!trackAnimator.IsAlive() || item.item == null || SceneObject.FindInAncestors<ZuSelectionListItemDisplay>() is not { } view) return;
        trackAnimator.barOffset = offset.X * view.listIndex.x + offset.Y * view.listIndex.y;
    }
}
