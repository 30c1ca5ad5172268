namespace Zelk.Chart;

/// <summary>
/// What is to be played and how. Setups are compared all the time, so that a track which is loaded already is used
/// again instead of being loaded anew.
/// </summary>
public sealed partial class PlayableTrackDataSetup
{
    public bool LaunchedFromUpNext;
    public List<TrackDataSegment> TrackDataSegments;

    /// <summary>By player; without any, everybody plays the difficulties of the segments.</summary>
    public List<PlayerSetup>? PlayerOverrides;

    /// <summary>Stands in for the songs' own backgrounds.</summary>
    public BackgroundAssetReference? BackgroundOverride;
    public IPlayStateModifiers? Modifiers;
    public SetupParameters SetupParameters;

    public PlayableTrackDataSetup(
        MetadataHandle? metadataHandle,
        TrackData.DifficultyType difficultyType,
        SetupParameters setupParameters = default,
        BackgroundAssetReference? backgroundOverride = null)
    {
        TrackDataSegments = [new TrackDataSegment { metadata = metadataHandle, difficulty = difficultyType }];
        SetupParameters = setupParameters;
        BackgroundOverride = backgroundOverride;
        if (XRSystem.Instance is { IsConnected: true }) SetupParameters.isXR = true;
    }

    public PlayableTrackDataSetup(List<TrackDataSegment> segments, SetupParameters setupParameters)
    {
        TrackDataSegments = [.. segments];
        SetupParameters = setupParameters;
    }

    public PlayableTrackDataSetup(PlayableTrackDataSetup clone)
    {
        LaunchedFromUpNext = clone.LaunchedFromUpNext;
        TrackDataSegments = [.. clone.TrackDataSegments];
        PlayerOverrides = clone.PlayerOverrides == null ? null : [.. clone.PlayerOverrides];
        BackgroundOverride = clone.BackgroundOverride;
        Modifiers = clone.Modifiers;
        SetupParameters = clone.SetupParameters;
    }

    /// <summary>One song, whole. A piece of endless play speaks for no song, even alone.</summary>
    public bool IsSetupForSingleTrackSegment => TrackDataSegments.GetLengthOrZero() == 1 && SetupParameters.playType != PlayType.Endless;

    public TrackDataSegment TrackDataSegmentForSingleTrackDataSetup =>
        IsSetupForSingleTrackSegment ? TrackDataSegments[0] : default;

    public PlayableTrackDataSetup GetCloneForPractice(float startTime)
    {
        var clone = new PlayableTrackDataSetup(this)
        {
            LaunchedFromUpNext = false,
            PlayerOverrides = null,
            BackgroundOverride = BackgroundSystem.UtilityBackgrounds?.practiceBackground,
        };
        clone.SetupParameters.playType = PlayType.Practice;
        clone.SetupParameters.startAtTime = startTime;
        return clone;
    }

    public PlayableTrackDataSetup GetCloneForRestart()
    {
        var clone = new PlayableTrackDataSetup(this) { LaunchedFromUpNext = false };
        if (clone.SetupParameters.playType != PlayType.Practice) return clone;

        clone.SetupParameters.playType = PlayType.Standard;
        clone.SetupParameters.startAtTime = 0f;
        clone.BackgroundOverride = null;
        return clone;
    }

    /// <summary>How one player of several differs from the others.</summary>
    public struct PlayerSetup(TrackData.DifficultyType? difficultyOverride) : IEquatable<PlayerSetup>
    {
        public TrackData.DifficultyType? difficultyOverride = difficultyOverride;

        public readonly bool Equals(PlayerSetup other) => difficultyOverride == other.difficultyOverride;

        public override readonly bool Equals(object? obj) => obj is PlayerSetup other && Equals(other);

        public override readonly int GetHashCode() => difficultyOverride.GetHashCode();
    }
}
