namespace Zelk.Chart;

/// <summary>The kind of a note as the tutorial explains it.</summary>
public enum TutorialNoteType
{
    None = 0,
    Match = 1,
    Tap = 2,
    Spin = 3,
    Hold = 4,
    HoldRelease = 5,
    Scratch = 6,
    Beat = 7,
    BeatHold = 8,
    BeatHoldRelease = 9,
}
