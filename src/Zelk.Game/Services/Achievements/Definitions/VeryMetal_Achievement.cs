/*
 * Follows cleared notes through a play and compares each coloured one with the coloured one
 * cleared before it. It never unlocks anything itself: it raises very_metal, and the statistic's
 * own check does the rest.
 */
namespace Zelk.Services;

/// <summary>Counts notes that follow one like them and were caught with another part of the wheel. The statistic wins it.</summary>
[StoredType("VeryMetal_Achievement")]
public sealed class VeryMetal_Achievement : Achievement
{
    /// <summary>
    /// Far below any index, so that None + 1 can't equal a note's index; with -1, note 0 would seem
    /// to follow a match.
    /// </summary>
    private const int None = int.MinValue;

    /// <summary>In degrees.</summary>
    private const float LeastTurn = 15f;

    [NotStored] private PlayState? _lastPlayState;
    [NotStored] private int _lastMatchIndex = None;
    [NotStored] private float _wheelAngleLastMatch;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnNoteCleared += (_, args) => Follow(args.Play, args.NoteIndex);

    private void Follow(PlayState play, int noteIndex)
    {
        var counts = play is { IsInPracticeMode: false, IsPreview: false, playStateStatus: PlayStateStatus.Playing };
        // Forgets the last match when a new play starts or while plays don't count, so that no
        // pair spans two plays.
        if (!counts || (play != _lastPlayState && noteIndex == 0)) (_lastPlayState, _lastMatchIndex) = (play, None);
        if (!counts || play.NoteData is not { } notes) return;
        var note = notes.GetNote(noteIndex);
        if (!note.IsColoredNote || !play.ScoreState.GetNoteState(noteIndex).IsCleared) return;

        var angle = play.wheelState.currentAngle;
        // Wrapping keeps the turn short across the seam: from 350 to 10 degrees is 20, not 340,
        // and counts.
        if (noteIndex == _lastMatchIndex + 1 && IsAlike(note, notes.GetNote(_lastMatchIndex)) &&
            MathF.Abs(Wheel.WrapToHalfCircle(angle - _wheelAngleLastMatch)) >= LeastTurn) StatsHelper.Increment(ZelkApiStats.very_metal);
        (_lastMatchIndex, _wheelAngleLastMatch) = (noteIndex, angle);
    }

    private static bool IsAlike(in Note a, in Note b) => a.type == b.type && a.colorIndex == b.colorIndex && a.column == b.column;
}
