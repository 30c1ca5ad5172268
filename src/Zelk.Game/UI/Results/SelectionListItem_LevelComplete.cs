namespace ZuMenuPlay.LevelComplete;

/// <summary>Stands for a play that is over, or paused.</summary>
public sealed class SelectionListItem_LevelComplete(PlayState? playState) : ISelectionListItem, ITrackItem, IPlayStateItem
{
    /// <summary>The step that the results have come to.</summary>
    public LevelCompleteStateType ResultState { get; set; }

    public PlayState? PlayState => playState;

    public LevelCompleteStateType CompleteStateType => ResultState;

    /// <summary>None for an endless play, which is not that of any song.</summary>
    public MetadataHandle? Metadata =>
        playState is { IsEndless: true } ? null : (playState?.TrackDataSetup?.TrackDataSegments).GetFirstElementOrDefault().metadata;

    public string? Title => playState is { IsEndless: true }
        ? EndlessModeSelectionItem.Instance.Title : Metadata?.TrackInfoMetadata?.TranslatedTitle;

    public Texture2DAssetReference? DisplayTexture => playState is { IsEndless: true }
        ? EndlessModeSelectionItem.Instance.DisplayTexture : Metadata?.albumArtRef;

    /// <summary>The same play once more, whatever difficulty is asked for.</summary>
    public PlayableTrackDataSetup? GetSetupForDifficulty(TrackData.DifficultyType difficulty) =>
        playState?.TrackDataSetup?.GetCloneForRestart();
}
