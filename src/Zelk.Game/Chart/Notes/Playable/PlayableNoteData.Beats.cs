namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    /// <summary>The last beat that starts at or before the note.</summary>
    public DrumNote? GetDrumForNoteIndex(int noteIndex) => DrumNotes.GetSectionForNote(noteIndex);

    public DrumNote? GetDrumNoteForTick(TrackTick tick) => GetDrumForNoteIndex(GetLastNoteIndexBeforeTick(tick));

    /// <summary>The beat that is held at the tick.</summary>
    public DrumNote? GetDrumContainingTick(TrackTick tick) =>
        GetDrumNoteForTick(tick) is { } beat && beat.TickIsContained(tick) ? beat : null;

    /// <summary>The beat that starts at that moment, as a note index; -1 for none.</summary>
    public int GetDrumNoteAtExactTick(TrackTick tick)
    {
        foreach (var i in GetNoteRangeAtTick(tick))
            if (notes[i].IsDrumHit) return i;
        return -1;
    }

    /// <summary>How far the nearest beat lies outside the range; 0 for one inside, the largest tick for none.</summary>
    public TrackTick GetTicksToClosestBeatInRange(TrackTickRange range)
    {
        var noteRange = GetNoteRangeForTickRangeInclusive(range);
        var beats = new IntRange(
            DrumNotes.GetSectionIndexForNote(noteRange.min),
            DrumNotes.GetSectionIndexForNote(noteRange.max) + 1).Clamp(DrumNotes.GetIndexRange());
        var closest = TrackTick.MaxValue;
        foreach (var i in beats)
        {
            var beat = DrumNotes[i].TickRange;
            beat.max = beat.max.Max(beat.min + 1);
            if (range.IntersectsWith(beat)) return TrackTick.Zero;
            closest = closest.Min(DistanceOf(beat.min, range.max)).Min(DistanceOf(beat.max, range.min));
        }
        return closest;
    }

    private static TrackTick DistanceOf(TrackTick a, TrackTick b) => (a - b).Abs().Max(new TrackTick(1));
}
