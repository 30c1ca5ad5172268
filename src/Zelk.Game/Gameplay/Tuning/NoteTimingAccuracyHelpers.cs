/*
 * Treats a grade as a level in the low bits plus a separate bit for early hits, so that both sides
 * of a note share their levels. GetAbsoluteRange strips that bit, and the other methods build on
 * it to test, compare or colour a grade. EarlyGreat, 20, becomes Great, 4, while Valid and Failed,
 * 32 and 33, pass unchanged and lie outside the timed levels.
 */
namespace Zelk.Gameplay;

public static class NoteTimingAccuracyHelpers
{
    /// <summary>Marks a hit that came before its note.</summary>
    public const int AccuracySignBit = 16;

    private const int PaletteLength = 6;

    /// <summary>Graded by its time, early or late.</summary>
    public static bool IsValidTimeRange(this NoteTimingAccuracy accuracy) =>
        (int)accuracy.GetAbsoluteRange() is >= 1 and <= 6;

    /// <summary>The level, whether early or late.</summary>
    public static NoteTimingAccuracy GetAbsoluteRange(this NoteTimingAccuracy accuracy) =>
        (NoteTimingAccuracy)((int)accuracy & ~AccuracySignBit);

    /// <summary>
    /// Strips an old mark first, so a grade can be switched from early to late as well.
    /// </summary>
    public static NoteTimingAccuracy SetSignBit(this NoteTimingAccuracy accuracy, bool isEarly) =>
        (NoteTimingAccuracy)((int)accuracy.GetAbsoluteRange() | (isEarly ? AccuracySignBit : 0));

    public static bool IsPerfect(this NoteTimingAccuracy accuracy) =>
        accuracy.GetAbsoluteRange() is
            NoteTimingAccuracy.Great or NoteTimingAccuracy.Perfect or NoteTimingAccuracy.PerfectPlus;

    public static bool IsAbsoluteRangeRange(NoteTimingAccuracy a, NoteTimingAccuracy b) =>
        a.GetAbsoluteRange() == b.GetAbsoluteRange();

    public static bool IsCleared(this NoteTimingAccuracy accuracy) =>
        accuracy == NoteTimingAccuracy.Valid || accuracy.IsValidTimeRange();

    /// <summary>Which of the accuracy colours shows it.</summary>
    public static int GetPaletteIndex(this NoteTimingAccuracy accuracy)
    {
        // Pending gives -1, which as an unsigned number is huge, so one comparison sends it to
        // colour 0 together with Valid and Failed. EarlyGood, 19, becomes 3 and takes colour 2.
        var index = (int)accuracy.GetAbsoluteRange() - 1;
        return (uint)index < PaletteLength ? index : 0;
    }
}
