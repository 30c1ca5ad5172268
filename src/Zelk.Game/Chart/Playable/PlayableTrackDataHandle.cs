namespace Zelk.Chart;

/// <summary>
/// Makes a playable track out of a setup: loads every song, chart, clip timing and background that it needs, over as many
/// frames as that takes, and then builds the track, and one more for each player on another difficulty.
/// </summary>
public sealed partial class PlayableTrackDataHandle : LoadingHandle<PlayableTrackDataHandle>
{
    // Stays through every reload and is rebuilt in place.
    private PlayableTrackData? data;
    private SplineTrackData? spline = new();

    public PlayableTrackDataHandle(PlayableTrackDataSetup setup) => ReplaceSetup(setup);

    public delegate void SongCompleteDelegate(PlayState playState);

    /// <summary>Called once, for the next song that is played to its end.</summary>
    public event SongCompleteDelegate? OnSongCompleteCallback;

    /// <summary>The handle's own copy.</summary>
    public PlayableTrackDataSetup Setup { get; private set; } = null!;

    public LoadedData? loadedData { get; private set; }

    /// <summary>The track; none while it loads.</summary>
    public PlayableTrackData? Data => State == HandleState.Loaded ? data : null;

    public void ReplaceSetup(PlayableTrackDataSetup newSetup)
    {
        ReturnSongs();
        Setup = new PlayableTrackDataSetup(newSetup);
        foreach (var segment in Setup.TrackDataSegments) TrackLoadingSystem.Instance?.BorrowHandle(segment.metadata);
        ReloadIfPossible();
    }

    /// <summary>The track with the notes that this player plays.</summary>
    public PlayableTrackData? GetDataForPlayerIndex(int playerIndex) =>
        GetDataForDifficulty(Setup.PlayerOverrides.GetElementOrDefault(playerIndex).difficultyOverride);

    public PlayableTrackData? GetDataForDifficulty(TrackData.DifficultyType? difficultyType)
    {
        if (difficultyType == null) return data;
        foreach (var other in loadedData?.dataOverridesForDifficulties ?? [])
            if (other.difficulty == difficultyType) return other.playableData;
        return data;
    }

    public void UseSongCompleteCallback(PlayState playState)
    {
        var callback = OnSongCompleteCallback;
        OnSongCompleteCallback = null;
        callback?.Invoke(playState);
    }

    /// <summary>Builds the path anew, for all players.</summary>
    public void UpdateSplineData()
    {
        data?.UpdateSplineData();
        foreach (var other in loadedData?.dataOverridesForDifficulties ?? []) other.playableData?.UpdateSplineData();
    }

    public override string ToString() => Setup.TrackDataSegments.Count == 0
        ? "Unknown Handle"
        : Setup.TrackDataSegments[0].difficulty.ToString();

    private void ReturnSongs()
    {
        foreach (var segment in Setup?.TrackDataSegments ?? []) TrackLoadingSystem.Instance?.ReturnHandle(segment.metadata);
    }
}
