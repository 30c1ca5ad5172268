namespace Zelk.Chart;

/// <summary>How a track is to be played. All zero is an ordinary play.</summary>
public struct SetupParameters
{
    private const float SameTime = 0.001f;

    /// <summary>A number of the caller's choice; it is only compared.</summary>
    public int id;
    public bool editMode;

    /// <summary>Its score goes to the leaderboard whatever the player's settings say.</summary>
    public bool isOneShot;
    public PlayType playType;
    public CompetitiveType competitiveType;
    public PreviewState previewState;
    public int leaderboardOffset;

    /// <summary>Where a practice begins, in seconds.</summary>
    public float startAtTime;
    public bool disallowTrackSpeedOverride;
    public WheelVisualConfigId wheelVisualConfigId;
    public bool isXR;

    /// <summary>Always off; kept for callers that still set it.</summary>
    public bool EditorLoadInstantly
    {
        readonly get => false;
        set { }
    }

    public static bool ParametersMatch(SetupParameters a, SetupParameters b) =>
        a.id == b.id && a.editMode == b.editMode && a.isOneShot == b.isOneShot && a.playType == b.playType &&
        a.competitiveType == b.competitiveType && a.previewState == b.previewState &&
        a.leaderboardOffset == b.leaderboardOffset &&
        a.disallowTrackSpeedOverride == b.disallowTrackSpeedOverride && a.isXR == b.isXR &&
        a.wheelVisualConfigId.Equals(b.wheelVisualConfigId) && a.startAtTime.IsAbout(b.startAtTime, SameTime);
}
