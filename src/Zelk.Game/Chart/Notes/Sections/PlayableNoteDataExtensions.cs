using System.Runtime.InteropServices;

namespace Zelk.Chart;

/// <summary>Look-ups of a section of any kind by note and by tick: <c>notes.GetSectionForTick&lt;DrumNote&gt;(tick)</c>.</summary>
public static class PlayableNoteDataExtensions
{
    public static T? GetSectionForNote<T>(this PlayableNoteData? noteData, int noteIndex)
        where T : struct, INoteSection<T> => noteData?.GetSections<T>().GetSectionForNote(noteIndex);

    /// <summary>The last section that starts at or before the tick.</summary>
    public static T? GetSectionForTick<T>(this PlayableNoteData? noteData, TrackTick tick)
        where T : struct, INoteSection<T>
    {
        if (noteData == null) return null;

        // Notes of one moment need not lie at one tick, so the search begins a little earlier.
        var array = noteData.GetSections<T>();
        var noteIndex = noteData.GetLastNoteIndexBeforeTick(tick - TrackTick.OneDecisecond);
        var sections = CollectionsMarshal.AsSpan(array.Sections);
        var found = -1;
        for (var i = Math.Max(array.GetSectionIndexForNote(noteIndex) - 1, 0); i < sections.Length; i++)
        {
            if (sections[i].TickRange.min > tick) break;
            found = i;
        }
        return found < 0 ? null : sections[found];
    }

    public static T? GetSectionContainingTick<T>(this PlayableNoteData? noteData, TrackTick tick)
        where T : struct, INoteSection<T> =>
        noteData.GetSectionForTick<T>(tick) is { } section && section.TickRange.ContainsInclusive(tick) ? section : null;
}
