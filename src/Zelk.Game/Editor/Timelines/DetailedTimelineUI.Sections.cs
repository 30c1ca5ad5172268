/*
 * Shades the time that freestyle, spinner and scratch sections take up. Each loop starts at a
 * section near the left edge and stops at the first that begins past the right one, which needs
 * sections in order of their start. AddSection draws the shade over the full height and drops what
 * ended before the strip. Freestyle sections also get their path, put together from narrow slices.
 */
using System.Runtime.InteropServices;

namespace Zelk.Editor;

/// <summary>How long holds, spins and scratches last, as a shade behind their notes.</summary>
public sealed partial class DetailedTimelineUI
{
    /// <summary>
    /// Both the distance between samples and the width of a slice, so that neighbouring slices
    /// meet.
    /// </summary>
    private const int PixelsPerSample = 8;

    private void AddFreestyleSections()
    {
        if (frameInfo.noteData is not { } notes) return;
        // Starts at the first section when none is found for the left edge.
        var first = notes.GetSectionForTick<FreestyleSection>(frameInfo.drawTickRange.min)?.SectionIndex ?? 0;
        for (var i = Math.Max(first, 0); i < notes.FreestyleSections.Count; i++)
        {
            var section = notes.FreestyleSections[i];
            if (section.TickRange.min > frameInfo.drawTickRange.max) break;
            AddFreestyleSection(section);
        }
    }

    private void AddFreestyleSection(in FreestyleSection section)
    {
        var color = ColorForIndex(section.color);
        AddSection(section.TickRange, color);
        // Three times the factor of the shade, so the path stands out from it: 0.3 against 0.1 by
        // default.
        color.a *= 3f * noteSectionAlphaMultiplier;

        // Samples keep their places in time, or the path would tremble while it moves.
        var samples = (frameInfo.guiWidth / frameInfo.pixelWidth / PixelsPerSample).RoundToInt();
        // A strip of 1920 pixels gives 240 samples, so 48000 ticks are walked in steps of 200. At
        // least 2 samples keep a very narrow strip from dividing by zero.
        var step = frameInfo.drawTickRange.Length / Math.Max(samples, 2);
        // A step of 0 would break FloorTo and never end the loop below.
        if (step < 2) return;
        var tick = FloorTo(frameInfo.drawTickRange.min.Max(section.TickRange.min), step);
        var end = FloorTo(frameInfo.drawTickRange.max.Min(section.TickRange.max), step);
        for (; tick < end; tick += step)
        {
            // Rounding down can put the first sample before the section, where it has no path.
            if (tick < section.TickRange.min) continue;
            var path = section.GetMinMaxColumnForTick(tick, straightenFills: false);
            var (center, size) = GetCenterAndNoteSize(path.center, path.size);
            var (bottom, top) = BottomAndTopFromNoteAndCenter(size, center);
            AddLine(GetXPositionForTick(tick), PixelsPerSample, bottom, top, color);
        }
    }

    private void AddSpinnerSections()
    {
        if (frameInfo.noteData is not { } notes) return;
        // The span looks straight into the list, so nothing may add or remove sections during the
        // loop.
        foreach (var section in FromFirstShown(notes.SpinnerSections))
        {
            if (section.TickRange.min > frameInfo.drawTickRange.max) break;
            AddSpinnerSection(notes.GetNote(section.FirstNoteIndex), section);
        }
    }

    private void AddSpinnerSection(in Note note, in SpinnerSection section) => AddSection(section.TickRange, ColorForNote(note));

    private void AddScratchSections()
    {
        if (frameInfo.noteData is not { } notes) return;
        foreach (var section in FromFirstShown(notes.ScratchSections))
        {
            if (section.TickRange.min > frameInfo.drawTickRange.max) break;
            AddScratchSection(notes.GetNote(section.FirstNoteIndex), section);
        }
    }

    private void AddScratchSection(in Note note, in ScratchSection section) => AddSection(section.TickRange, ColorForNote(note));

    private void AddSection(TrackTickRange range, Color color)
    {
        // Needed because the loops may begin with a section that is already over.
        if (range.max < frameInfo.drawTickRange.min) return;
        color.a *= noteSectionAlphaMultiplier;
        AddQuad(GetXPositionForTick(range.min), GetXPositionForTick(range.max),
            frameInfo.position.Y, frameInfo.position.Y + frameInfo.guiHeight, color);
    }

    /// <summary>The sections from the last one that starts before the strip.</summary>
    private ReadOnlySpan<T> FromFirstShown<T>(NoteSectionArray<T> sections) where T : struct, INoteSection<T> =>
        CollectionsMarshal.AsSpan(sections.Sections)[Math.Max(sections.GetSectionIndexForNote(frameInfo.lastNoteBeforeMinDrawTick), 0)..];

    /// <summary>
    /// Rounds down to a multiple of the step, also below zero, where the strip reaches when the
    /// cursor is near the start. The remainder in C# takes the sign of the tick: -5 with step 4
    /// leaves -1, which becomes 3, and the result is -8.
    /// </summary>
    private static TrackTick FloorTo(TrackTick tick, TrackTick step)
    {
        var rest = tick.value % step.value;
        return tick - (rest < 0 ? rest + step.value : rest);
    }
}
