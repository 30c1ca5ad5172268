/*
 * Passes play, metadata, title and picture on from the parent item, so that each step of the
 * sequence stands for the same play. Without a parent they are all null. Derived steps supply
 * their CompleteStateType and may replace the title.
 */
namespace ZuMenuPlay.LevelComplete;

/// <summary>A step on the way to the results.</summary>
public abstract class SelectionListItem_CompleteSequence(SelectionListItem_LevelComplete? parentItem) :
    ISelectionListItem, ITrackItem, IPlayStateItem
{
    public SelectionListItem_LevelComplete? ParentItem { get; } = parentItem;

    public abstract LevelCompleteStateType CompleteStateType { get; }

    public PlayState? PlayState => ParentItem?.PlayState;

    public MetadataHandle? Metadata => ParentItem?.Metadata;

    public virtual string? Title => ParentItem?.Title;

    public Texture2DAssetReference? DisplayTexture => ParentItem?.DisplayTexture;

    public PlayableTrackDataSetup? GetSetupForDifficulty(TrackData.DifficultyType difficulty) =>
        ParentItem?.GetSetupForDifficulty(difficulty);
}
