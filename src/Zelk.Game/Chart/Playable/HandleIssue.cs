namespace Zelk.Chart;

/// <summary>What went wrong while a track was loaded.</summary>
[Flags]
public enum HandleIssue
{
    None = 0,
    TrackInfoError = 1,
    TrackDataError = 2,
    BackgroundError = 4,
    ClipInfoError = 8,
    ClipError = 16,

    /// <summary>With any of these the track cannot be played.</summary>
    CriticalIssues = TrackInfoError | TrackDataError | ClipInfoError | ClipError,
}
