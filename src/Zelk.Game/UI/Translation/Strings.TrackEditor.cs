/*
 * Declares the texts of the track editor, its timing steps and the faults of notes. The fields are
 * set before the body of the static constructor of Strings runs, so that body may already use
 * them. A new text needs just a field of this form, with its own name in nameof.
 */
namespace Zelk.UI;

public static partial class Strings
{
    public static readonly TranslationReference TrackEditor_NotSaved = Key(nameof(TrackEditor_NotSaved));
    public static readonly TranslationReference TrackEditor_NotPlayable = Key(nameof(TrackEditor_NotPlayable));
    public static readonly TranslationReference TrackEditor_GoOnFromAutosave = Key(nameof(TrackEditor_GoOnFromAutosave));
    public static readonly TranslationReference TrackEditor_FirstNotes = Key(nameof(TrackEditor_FirstNotes));
    public static readonly TranslationReference TrackEditor_NextSteps = Key(nameof(TrackEditor_NextSteps));
    public static readonly TranslationReference Timing_StepFolder = Key(nameof(Timing_StepFolder));
    public static readonly TranslationReference Timing_StepMusic = Key(nameof(Timing_StepMusic));
    public static readonly TranslationReference Timing_StepTempo = Key(nameof(Timing_StepTempo));
    public static readonly TranslationReference Timing_StepFirstBeat = Key(nameof(Timing_StepFirstBeat));
    /// <summary>
    /// These are looked up by field; TranslationForEnum does not see them, as it searches its own
    /// dictionary of mapped types.
    /// </summary>
    public static readonly TranslationReference NoteFault_Overlaps = Key(nameof(NoteFault_Overlaps));
    public static readonly TranslationReference NoteFault_BeatTooShort = Key(nameof(NoteFault_BeatTooShort));
    public static readonly TranslationReference NoteFault_NoBeatStart = Key(nameof(NoteFault_NoBeatStart));
    public static readonly TranslationReference NoteFault_NoHoldEnd = Key(nameof(NoteFault_NoHoldEnd));
    public static readonly TranslationReference NoteFault_SpinEndsEarly = Key(nameof(NoteFault_SpinEndsEarly));
}
