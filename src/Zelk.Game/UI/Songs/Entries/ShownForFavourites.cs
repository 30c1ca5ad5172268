namespace Zelk.UI;

/// <summary>A sign that only the player's favourites wear.</summary>
public sealed class ShownForFavourites : Behaviour, ISelectionListItemHandler
{
    public SceneObject? shown;

    public void SetupListItem(ItemWithContext item) =>
        shown.Alive()?.SetActiveIfNeeded(item.GetMetadata().GetTrackStats() is { IsFavourite: true });
}
