namespace Unlocks;

/// <summary>Stands in a list before what a level brings.</summary>
public sealed class SelectionListItem_ProgressionLevel : ISelectionListItem
{
    public int Index;

    public UnlockProgressionConfig.DerivedLevelInfo LevelInfo => UnlockProgressionConfig.Instance?.Levels.GetElementOrDefault(Index) ?? default;

    public string? Title => null;

    public Texture2DAssetReference? DisplayTexture => null;
}
