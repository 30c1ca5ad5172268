/*
 * Pins the note kind numbers, the way an editor steps through them, the kind and colour a spin
 * direction gives, and the sort order of notes.
 */
namespace Zelk.Tests.Chart;

public class NoteTests
{
    [Fact]
    public void Only_known_kinds_are_valid() => Assert.Equal(
        [0, 1, 2, 3, 4, 5, 8, 11, 12], Enumerable.Range(0, 256).Where(Note.IsValidNoteType));

    /// <summary>
    /// The valid kinds form a ring: 12 steps on to 0, and 0 steps back to 12.
    /// </summary>
    [Theory]
    [InlineData(5, 1, 8)]
    [InlineData(8, 1, 11)]
    [InlineData(12, 1, 0)]
    [InlineData(0, -1, 12)]
    [InlineData(11, -1, 8)]
    public void An_editor_steps_through_the_kinds(int from, int step, int to) =>
        Assert.Equal(to, Note.GetNextPlaceableNoteType(from, step));

    [Fact]
    public void A_spin_without_a_direction_is_a_match_note()
    {
        var note = new Note { SpinDirection = -1 };
        Assert.Equal((NoteType.SpinRightStart, NoteColorType.SpinRight), (note.NoteType, note.NoteColor));
        note.SpinDirection = 0;
        Assert.True(note.IsNormalNote);
    }

    [Fact]
    public void Notes_of_one_tick_go_by_kind_and_then_from_left_to_right()
    {
        // The tick decides first, so -1:t leads; at tick 0 the kinds go m, d, <, and the column
        // only orders the two m notes.
        var notes = ChartNotes.Parse("0:< 0:d 0:m2 0:m-1 -1:t");
        notes.StableSort(Note.CompareNotes);
        Assert.Equal(ChartNotes.Parse("-1:t 0:m-1 0:m2 0:d 0:<"), notes);
    }
}
