namespace Zelk.Gameplay;

/// <summary>
/// How well a note was hit. The early levels are the late ones with <see
/// cref="NoteTimingAccuracyHelpers.AccuracySignBit"/> set.
/// </summary>
public enum NoteTimingAccuracy
{
    Pending = 0,
    Okay = 2,
    Good = 3,
    Great = 4,
    Perfect = 5,
    PerfectPlus = 6,
    EarlyOkay = 18,
    EarlyGood = 19,
    EarlyGreat = 20,
    EarlyPerfect = 21,
    EarlyPerfectPlus = 22,

    /// <summary>Cleared, without a time to grade.</summary>
    Valid = 32,
    Failed = 33,
}
