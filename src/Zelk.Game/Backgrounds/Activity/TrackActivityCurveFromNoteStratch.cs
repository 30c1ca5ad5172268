/*
 * Sums the heat of the scratch sections around the current tick. GetCurveTotal takes the section
 * of the last note before the tick and the one before that, which may still be fading out, and
 * weights the heat in each state by its kill timer and by the fades at the section's edges.
 */
namespace Zelk.Backgrounds;

/// <summary>Scratching heats the world up.</summary>
[StoredType("TrackActivityCurveFromNoteStratch")]
public sealed class TrackActivityCurveFromNoteStratch : ITrackActivityCurveFromPlayState
{
    public float strength = 1f;

    // In seconds.
    public float fadeInTimeLength = 0.2f;
    public float fadeOutTimeLength = 0.2f;

    public float GetCurveTotal(TrackTick tick, PlayState? playState)
    {
        if (playState?.ScoreState is not { noteData: { } notes } score) return 0f;
        var current = notes.ScratchSections.GetSectionIndexForNote(notes.GetLastNoteIndexBeforeTick(tick));
        var sum = 0f;
        foreach (var i in new IntRange(current - 1, current + 1).Clamp(new IntRange(0, notes.ScratchSections.Count)))
        {
            var (start, end) = (notes.ScratchSections[i].TickRange.min, notes.ScratchSections[i].TickRange.max);
            var state = score.scratchSectionStates.GetElementOrDefault(i);
            // The smaller fade counts: halfway through the fade-in, with the end still ahead, 0.5
            // and 1 give 0.5.
            var fade = Math.Min(
                tick.LinearMap(start, start + fadeInTimeLength.ToTrackTick()),
                1f - tick.LinearMap(end, end + fadeOutTimeLength.ToTrackTick()));
            // A kill timer of 1 silences the section whatever its heat.
            sum += state.heat * (1f - state.killTimer) * fade;
        }
        return sum.Clamp01() * strength;
    }
}
