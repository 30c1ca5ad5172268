namespace Zelk.Chart;

/// <summary>The song as an entry of the menus' lists, with its difficulties beside each other.</summary>
public sealed partial class MetadataHandle : ISelectionTrackItem, ISelectionListItem, IOrthogonalSelectionListItem
{
    // All songs show the same difficulty.
    private static ListDisplayPosition _currentPosition;
    private static ListDisplayPosition _desiredPosition;
    private static float _currentVelocity;

    static MetadataHandle() => StaticState.OnReset(static () =>
    {
        _currentPosition = _desiredPosition = default;
        _currentVelocity = 0f;
        _lastTurn = 0;
    });

    public MetadataHandle Metadata => this;

    public string? Title => TrackInfoMetadata?.TranslatedTitle;

    public Texture2DAssetReference? DisplayTexture => albumArtRef;

    /// <summary>Moved for all songs at once by <see cref="UpdateGlobalDifficultyPosition"/>; a song alone cannot.</summary>
    public ListDisplayPosition DesiredOrthogonalPosition
    {
        get => _desiredPosition;
        set { }
    }

    /// <summary>A play of the whole song; none while it is not loaded or has no such difficulty.</summary>
    public PlayableTrackDataSetup? GetSetupForDifficulty(TrackData.DifficultyType difficulty) =>
        TrackInfoRef.HasAsset() && (TrackDataMetadata?.GetRefForDifficulty(difficulty)).HasAsset()
            ? new PlayableTrackDataSetup(this, difficulty)
            : null;

    public void UpdateList(float deltaTime)
    {
    }

    public ItemWithContext GetItemAtOrthogonalIndex(int item) => new(this, item);

    public ListDisplayPosition GetOrthogonalPosition() => _currentPosition;

    public int GetOrthogonalItemCount() => TrackData.DifficultyCount;

    /// <summary>Lets the difficulties slide in.</summary>
    public static void SmoothLerpInDifficultyDisplay()
    {
        _currentVelocity = 0f;
        _currentPosition = _desiredPosition.index - 1;
    }

    public static void UpdateGlobalDifficultyPosition(float deltaTime, ListDisplayPosition target)
    {
        _desiredPosition = target;
        SelectionList.UpdateListPosition(deltaTime, ref _currentPosition, ref _currentVelocity, target);
    }
}
