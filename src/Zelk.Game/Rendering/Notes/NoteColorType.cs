namespace Zelk.Rendering;

/// <summary>The colour roles of notes, which the player's palette fills.</summary>
public enum NoteColorType
{
    Default = 0,
    NoteA = 1,
    NoteB = 2,
    Beat = 3,
    SpinLeft = 4,
    SpinRight = 5,
    Scratch = 6,
    Ancillary = 7,
}
