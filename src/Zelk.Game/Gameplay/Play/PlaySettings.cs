namespace Zelk.Gameplay;

/// <summary>The player's settings as play reads them, with the values of a player who never changed any.</summary>
public sealed partial class PlaySettings
{
    private static readonly PlaySettings Unchanged = new();

    static PlaySettings() => StaticState.OnReset(static () => Source = null);

    /// <summary>Where the settings of a player come from, by the player's index.</summary>
    public static Func<int, PlaySettings>? Source { get; set; }

    /// <summary>After much damage at once, the next notes are taken away.</summary>
    public bool ClearNotesAfterConsecutiveMisses { get; set; }
    public bool NoFailMode { get; set; }
    public bool HoldNoteAssistance { get; set; }
    public bool PlayNoteTickSFX { get; set; }
    public bool DisableAudioFilter { get; set; }

    /// <summary>The mouse turns the wheel without a button held.</summary>
    public bool MouseAlwaysMoves { get; set; } = true;
    /// <summary>0 for off, else the axis about which a device is turned.</summary>
    public int UseMotionControls { get; set; }
    public bool GamepadMotionAlwaysMoves { get; set; } = true;

    /// <summary>0 turns towards notes, 1 turns by one axis, 2 follows the stick round.</summary>
    public int GamepadControlStyle { get; set; }

    // In percent.
    public int SensitivityStick { get; set; } = 100;
    public int SensitivityMouse { get; set; } = 100;
    public int SensitivityTouch { get; set; } = 100;
    public int SensitivityGyro { get; set; } = 100;
    public int GamepadAssistAmount { get; set; } = 85;
    public int MotionAimAssist { get; set; }
    public int BeatTouchOffsetPortrait { get; set; } = 70;
    public int BeatTouchOffsetLandscape { get; set; } = 30;
    public int BeatTouchOpacity { get; set; } = 75;
    public int WheelTouchOpacity { get; set; } = 50;
    public int HapticFeedbackEnable { get; set; }

    /// <summary>Where beats are tapped: at the bottom, or for 0 at the top.</summary>
    public int BeatTouchPositionPortrait { get; set; } = 1;

    /// <summary>On the right, or for 0 on the left.</summary>
    public int BeatTouchPositionLandscape { get; set; }

    /// <summary>The song's name stands above an upright screen.</summary>
    public bool ShowsTrackInfo { get; set; } = true;
    public bool PauseOnLostFocus { get; set; } = true;
    public bool MuteOnLostFocus { get; set; }

    /// <summary>Units a second, in tenths; 0 leaves it to the chart.</summary>
    public int TrackSpeedOverride { get; set; }
    public bool DisableTrackMotion { get; set; }

    public static PlaySettings OfPlayer(int playerIndex) => Source?.Invoke(playerIndex) ?? Unchanged;
}
