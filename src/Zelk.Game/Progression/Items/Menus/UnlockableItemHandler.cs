namespace Unlocks;

/// <summary>Fills the view of a reward: what kind of thing it is, its name, its picture.</summary>
public sealed class UnlockableItemHandler : Behaviour, ISelectionListItemHandler
{
    public TranslatedText? title, unlockType;
    public SlantedRectangle? image;

    /// <summary>Joins the rewards that come with the same level.</summary>
    public SlantedRectangle? borderRectangle;

    [NotStored] private ItemWithContext _currentItem;

    public void SetupListItem(ItemWithContext item)
    {
        _currentItem = item;
        var reward = item.item as IUnlockable;
        unlockType.SetTranslation(reward?.TypeName);
        title.SetTranslationKeyOrString(item.item?.Title);
        AssignTex(image, item.item?.DisplayTexture);
        // Wheels are pictured in the colours of the menu.
        if (image.IsAlive()) image.Palette = reward is UnlockableWheel ? null : ColorSystem.Settings?.whitePalette;
        if (borderRectangle.IsAlive()) borderRectangle.ExtendPastBoundsInDirection = GetJoinedSides(reward);
    }

    /// <summary>To the song, or to where the thing is worn.</summary>
    public void NavigateToItem()
    {
        if (_currentItem.item is ITrackItem { Metadata: { } song }) ZuSelectionListMenu.Instance?.ScrollToTrack(song);
        else if (_currentItem.item is IUnlockable reward && !reward.ShouldDisplayAsLocked()) SkinPopoutsHandler.ScrollToItem(reward);
    }

    public static void AssignTex(Component? component, Texture2DAssetReference? texture)
    {
        if (!component.IsAlive()) return;
        var setter = component.SceneObject.GetOrAdd<AlbumArtTextureSetter>();
        component.SceneObject.SetActiveIfNeeded(texture.HasAsset());
        setter.SetTextureReference(texture);
    }

    private static ExtendPastBoundsInDirectionFlags GetJoinedSides(IUnlockable? reward)
    {
        if (reward is null || UnlockProgressionConfig.Instance?.Levels.GetElementOrDefault(reward.RequiredLevel).Unlockables is not { } together)
            return ExtendPastBoundsInDirectionFlags.None;
        var at = together.IndexOf(reward);
        if (at < 0) return ExtendPastBoundsInDirectionFlags.None;
        return (at > 0 ? ExtendPastBoundsInDirectionFlags.Top : 0) |
            (at < together.Count - 1 ? ExtendPastBoundsInDirectionFlags.Bottom : 0);
    }
}
