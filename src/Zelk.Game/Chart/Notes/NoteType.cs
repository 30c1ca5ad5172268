namespace Zelk.Chart;

/// <summary>The kinds of note as a set: the flag of a kind is 1 shifted left by its code in the chart.</summary>
[Flags]
public enum NoteType
{
    None = 0,

    /// <summary>Caught by turning the wheel to its colour.</summary>
    Match = 1 << Note.NormalNoteCode,
    DrumStart = 1 << Note.DrumStartCode,
    SpinRightStart = 1 << Note.NegativeSpinCode,
    SpinLeftStart = 1 << Note.PositiveSpinCode,
    HoldStart = 1 << Note.FreestyleSectionStart,
    SectionContinuationOrEnd = 1 << Note.SectionContinuationCode,
    Tap = 1 << Note.ColoredNoteToHit,
    Checkpoint = 1 << 9,
    TutorialStart = 1 << 10,
    DrumEnd = 1 << Note.DrumEndCode,
    ScratchStart = 1 << Note.ScratchSectionStartCode,

    SpinStart = SpinRightStart | SpinLeftStart,
    IsDrum = DrumStart | DrumEnd,
    IsWheel = Match | SpinStart | HoldStart | SectionContinuationOrEnd | Tap | Checkpoint | TutorialStart | ScratchStart,
}
