/*
 * Turns the notes in the drawn tick range into quads during a rebuild. Drum beats and all other
 * notes go in two passes, and both end in AddNote, which asks GetLook for colour, place and size
 * and then adds the body, the caps and a red mark on invalid notes. The passes start from
 * frameInfo.lastNoteBeforeMinDrawTick, which OnRebuild must have set before it calls them. Both
 * stop at the first note past the right edge, so they rely on notes and beats being in order of
 * time.
 */
namespace Zelk.Editor;

/// <summary>Notes stand at their columns; what spans the track spans the strip.</summary>
public sealed partial class DetailedTimelineUI
{
    /// <summary>
    /// Multiplies the alpha of each look, so a drum extension at 0.75 fades to 0.15.
    /// </summary>
    private const float FadedAlpha = 0.2f;

    /// <summary>
    /// White stands in where the profile yields no colour for the index.
    /// </summary>
    public Color ColorForIndex(int colorIndex) =>
        GameplayColorBlend.ColorBlendForColorIndex(colorIndex, frameInfo.colorProfile)?.GetColor(GameplayColorType.EditorColor) ?? Color.White;

    public Color ColorForNote(in Note note) =>
        GameplayColorBlend.ColorBlendForNote(note, frameInfo.colorProfile)?.GetColor(GameplayColorType.EditorColor) ?? Color.White;

    private void AddBeatNotes()
    {
        if (frameInfo.noteData is not { } notes) return;
        var alpha = FadeNoteVisuals ? FadedAlpha : 1f;
        foreach (var beat in FromFirstShown(notes.DrumNotes))
        {
            // The first beat comes from a note before the strip, and may have ended there already.
            // One that is still held goes on, as its caps reach into the strip.
            if (beat.TickRange.max < frameInfo.drawTickRange.min) continue;
            if (beat.TickRange.min > frameInfo.drawTickRange.max) break;
            AddNote(beat.FirstNoteIndex, alpha);
        }
    }

    private void AddNonBeatNotes()
    {
        if (frameInfo.noteData is not { } notes) return;
        var alpha = FadeNoteVisuals ? FadedAlpha : 1f;
        // The index is -1 when no note lies before the strip, hence the lower bound of 0.
        // Otherwise the loop begins with a note just left of the edge.
        for (var i = Math.Max(frameInfo.lastNoteBeforeMinDrawTick, 0); i < notes.notes.Count; i++)
        {
            if (notes.notes[i].tick > frameInfo.drawTickRange.max) break;
            // AddBeatNotes draws the drum hits. Drawn here as well, they would lie twice and look
            // less faded.
            if (!notes.notes[i].IsDrumHit) AddNote(i, alpha);
        }
    }

    private void AddNote(int noteIndex, float noteAlpha)
    {
        if (frameInfo is not { trackData: { } track, noteData: { } notes }) return;
        var note = notes.GetNote(noteIndex);
        var look = GetLook(notes, note, noteIndex);
        var isSelected = track.NoteIsSelected.IsIndexSelected(noteIndex);
        // Goes 60% of the way to white: a whiteness of 0 becomes 0.6, and 0.25 becomes 0.7.
        if (isSelected) look.whiteness = MathUtils.LerpClamped(look.whiteness, 1f, 0.6f);
        var color = Color.Lerp(look.color, Color.White, look.whiteness).WithAlpha(noteAlpha * look.alpha);

        var x = GetXPositionForTick(note.tick);
        // Half of the width: a note is 3 pixels wide, and 6 when selected.
        var half = (isSelected ? 3f : 1.5f) * frameInfo.pixelWidth;
        var (bottom, top) = BottomAndTopFromNoteAndCenter(look.size, look.center);
        AddQuad(x - half, x + half, bottom, top, color);
        AddCaps(notes, note, noteIndex, look.hasCaps, x, half, bottom, top, color);
        // An index without an entry counts as not invalid, so the list may be shorter than the
        // notes.
        if (!track.IsNoteInvalid.GetElementOrDefault(noteIndex)) return;
        var middle = (bottom + top) * 0.5f;
        AddQuad(x - 4f, x + 4f, middle - 0.5f, middle + 0.5f, new Color(1f, 0f, 0f, noteAlpha));
    }

    /// <summary>
    /// Adds thin bars along the top and bottom of a note. Both appear if the look asks for them,
    /// for a held beat or for a coloured note to hit; otherwise the sign of the spin direction
    /// picks one, and 0 gives none.
    /// </summary>
    private void AddCaps(
        PlayableNoteData notes, in Note note, int noteIndex, bool hasCaps, float x, float half, float bottom, float top, Color color)
    {
        var height = noteCapHeight * frameInfo.pixelHeight;
        var extent = half + noteCapWidthExtent * frameInfo.pixelWidth;
        var (left, right) = (x - extent, x + extent);
        var direction = note.SpinDirection;
        var isHeldBeat = false;
        // For a held beat the caps become rails: they start at the note's middle and run to the
        // tick where the beat ends, instead of reaching a little to both sides.
        if (note.IsDrumHit && notes.GetDrumForNoteIndex(noteIndex) is { IsHold: true } beat)
            (isHeldBeat, left, right) = (true, x, GetXPositionForTick(beat.TickRange.max));
        hasCaps |= isHeldBeat || note.IsColoredNoteToHit;
        if (hasCaps || direction > 0) AddQuad(left, right, top - height, top, color);
        if (hasCaps || direction < 0) AddQuad(left, right, bottom, bottom + height, color);
    }

    private NoteLook GetLook(PlayableNoteData notes, in Note note, int noteIndex)
    {
        // Must come first, since a continuation takes its colour from the note that began its
        // section and not from itself.
        if (note.IsSectionContinuation) return GetContinuationLook(notes, note, noteIndex);
        var look = new NoteLook { color = ColorForNote(note), center = 0.5f, size = 1f, alpha = 1f, whiteness = note.IsColoredNoteToHit ? 0.25f : 0f };
        // Notes with a column take their place from it; the branches below are for notes across
        // the whole track. A spinner is 0.8 high and pushed to one edge: direction 1 gives the
        // centre 0.4 from the top, so it covers 0 to 0.8 and its single cap lies on the upper
        // edge. Notes that match no branch keep the full height.
        if (!note.IsWholeBarNote) (look.center, look.size) = GetCenterAndNoteSize(note.column, note.Size);
        else if (note.IsSpinner) (look.center, look.size) = (0.5f - 0.1f * note.SpinDirection, 0.8f);
        else if (note.IsScratchSection) look.size = 0.8f;
        else if (note.IsDrumHitExtension)
        {
            // Set before the size, which depends on it: an extension that ends in a release is 0.8
            // high with caps, another 0.5 without.
            look.hasCaps = notes.GetDrumForNoteIndex(noteIndex) is { endType: DrumNote.EndType.Release };
            (look.alpha, look.size) = (0.75f, look.hasCaps ? 0.8f : 0.5f);
        }
        return look;
    }

    private NoteLook GetContinuationLook(PlayableNoteData notes, in Note note, int noteIndex)
    {
        var look = new NoteLook { color = Color.Gray(0.5f), center = 0.5f, size = 0.66f, alpha = 1f, whiteness = 0.66f };
        // Without a sustained section there is no first note to take a colour from, so the grey
        // look stays.
        if (notes.SustainedNotes.GetSection(notes.GetDerivedData(noteIndex).sustainIndex) is not { } sustain) return look;
        var first = notes.GetNote(sustain.FirstNoteIndex);
        (look.color, look.whiteness) = (ColorForNote(first) * 0.75f, 0.75f);
        // Only a freestyle hold follows the note's own column and size. Continuations of other
        // sections stay in the middle at 0.66 of the height.
        if (!first.IsFreestyleSection || notes.FreestyleSections.GetSectionContainingNote(noteIndex) is not { } hold) return look;
        (look.center, look.size) = GetCenterAndNoteSize(note.column, note.Size);
        // The caps mark the release, so only the last note of the hold gets them.
        look.hasCaps = hold.LastNoteIndex == noteIndex && hold.endType == FreestyleSection.EndType.Release;
        return look;
    }

    /// <summary>Places are shares of the strip.</summary>
    private struct NoteLook
    {
        public Color color;
        /// <summary>
        /// The centre counts from the top, as BottomAndTopFromNoteAndCenter expects, and the size
        /// is the full height around it.
        /// </summary>
        public float center, size, alpha;

        /// <summary>From the colour to white.</summary>
        public float whiteness;
        /// <summary>
        /// Asks for both caps. AddCaps may still add some when this is false.
        /// </summary>
        public bool hasCaps;
    }
}
