/*
 * Gives all kinds of note in a look one running index, so that a colour change can visit them in a
 * single loop. The kinds without a colour index come first, then three for each element of
 * coloredNotes. UpdateColoring goes through them by reference and refreshes those that use the
 * changed colour.
 */
namespace Zelk.Rendering;

/// <summary>How each kind of note is drawn: its materials, their colours, and its mark on the track.</summary>
public sealed class NoteRenderingProperties
{
    private const int KindsOfColoredNote = 3;
    private const int KindsWithoutColorIndex = 5;
    private static NoteTypeRenderingProperties _nobody;

    public float overallAlpha = 1f;
    public float overallQuadAlpha = 1f;
    public Color colorMultiplier = Color.White;

    /// <summary>By the colour index of charts.</summary>
    public ColoredNotes[] coloredNotes = [];
    public NoteTypeRenderingProperties drumNote;
    public NoteTypeRenderingProperties drumHoldSegment;
    public NoteTypeRenderingProperties drumHoldRelease;
    public NoteTypeRenderingProperties spinLeft;
    public NoteTypeRenderingProperties spinRight;

    /// <summary>Added to every mark on the track.</summary>
    public Vector2 baseQuadSize;

    public struct ColoredNotes
    {
        public NoteTypeRenderingProperties normal;

        /// <summary>Also for the start of a hold.</summary>
        public NoteTypeRenderingProperties tapNote;
        public NoteTypeRenderingProperties freestyleSectionRelease;
    }

    /// <summary>
    /// Two coloured notes give 3 * 2 + 5 = 11, so valid indices run from 0 to 10.
    /// </summary>
    public int ColoringCount => KindsOfColoredNote * coloredNotes.Length + KindsWithoutColorIndex;

    public ref NoteTypeRenderingProperties GetColouringForIndex(int index)
    {
        switch (index)
        {
            case 0: return ref drumNote;
            case 1: return ref drumHoldSegment;
            case 2: return ref drumHoldRelease;
            case 3: return ref spinLeft;
            case 4: return ref spinRight;
        }
        // Index 9 becomes 4: 4 / 3 picks coloredNotes[1], and 4 % 3 = 1 picks its tapNote.
        var kind = index - KindsWithoutColorIndex;
        if (kind < 0 || kind >= KindsOfColoredNote * coloredNotes.Length)
        {
            // An index out of range gets a shared spare entry. It is emptied each time, so nothing
            // written through an earlier reference is seen.
            _nobody = default;
            return ref _nobody;
        }
        ref var notes = ref coloredNotes[kind / KindsOfColoredNote];
        switch (kind % KindsOfColoredNote)
        {
            case 0: return ref notes.normal;
            case 1: return ref notes.tapNote;
            default: return ref notes.freestyleSectionRelease;
        }
    }

    public void UpdateColoring(NoteColorType noteColorType, int colorProfileIndex)
    {
        for (var i = 0; i < ColoringCount; i++)
        {
            // Must be a reference: UpdateColoring stores the colour blend in the struct, and in a
            // copy that would be lost.
            ref var kind = ref GetColouringForIndex(i);
            if (kind.noteColorType == noteColorType) kind.UpdateColoring(colorMultiplier, colorProfileIndex);
        }
    }
}
