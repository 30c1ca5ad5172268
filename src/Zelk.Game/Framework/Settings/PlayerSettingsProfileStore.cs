/*
 * Keeps the settings for how a play looks and how much help it gives, and turns some of the stored
 * numbers into yes or no for the code that draws and judges.
 */
namespace Zelk.Framework;

/// <summary>How the game plays and shows a play.</summary>
public sealed class PlayerSettingsProfileStore : DataStore<PlayerSettingsProfileStore>
{
    /// <summary>1 hides the best judgement, 2 shows it bright, 3 as a rainbow.</summary>
    public IPlayerValue? PerfectPlusStyle;
    public IPlayerValue? NoFailMode, HoldNoteAssistance, DisableSpinFlash, ClearNotesAfterConsecutiveMisses,
        HideMissedNotes;
    [Default(1)] public IPlayerValue? VisualMissEffectType;
    public IPlayerValue? ScaleUI;
    [Default(10)] public IPlayerValue? NoteBeamLength;
    [Default(50)] public IPlayerValue? NoteBeamBrightness, TrackLinesLength;
    [Default(15)] public IPlayerValue? TrackLinesBrightness;
    public IPlayerValue? _EnableColoredTrackLines;

    /// <summary>
    /// One number holds the style, so at most one of these three properties is true; with 0 none
    /// is.
    /// </summary>
    public bool NoPerfectPlus => PerfectPlusStyle.GetValue() == 1;

    public bool PlusJudgementAsBrightColor => PerfectPlusStyle.GetValue() == 2;

    public bool PlusJudgementAsRainbow => PerfectPlusStyle.GetValue() == 3;

    public bool EnableColoredTrackLines
    {
        // Any number above 0 reads as on.
        get => _EnableColoredTrackLines.GetValue() > 0;
        set => _EnableColoredTrackLines.SetValue(value);
    }

    /// <summary>
    /// Null as long as Instance is, so callers have to test the result.
    /// </summary>
    public static PlayerSettingsProfileStore? GetMainPlayerSettings() => Instance;
}
