/*
 * Sums how firmly the freestyle holds around the current tick are held. GetCurveTotal finds the
 * section of the last note before the tick, takes it with its neighbours, and reads for each the
 * sustain state kept under its first note. A hold rises from the tick where it was taken up and
 * falls once it is dropped or its section ends.
 */
namespace Zelk.Backgrounds;

/// <summary>The world stays awake while a hold is held.</summary>
[StoredType("TrackActivityCurveFromNoteHold")]
public sealed class TrackActivityCurveFromNoteHold : ITrackActivityCurveFromPlayState
{
    public float strength = 1f;

    // In seconds. A hold that is dropped fades as fast as it came.
    public float fadeInTimeLength = 0.2f;
    public float fadeOutTimeLength = 0.2f;

    public float GetCurveTotal(TrackTick tick, PlayState? playState)
    {
        if (playState?.ScoreState is not { noteData: { } notes } score) return 0f;
        var (fadeIn, fadeOut) = (fadeInTimeLength.ToTrackTick(), fadeOutTimeLength.ToTrackTick());
        var current = notes.FreestyleSections.GetSectionIndexForNote(notes.GetLastNoteIndexBeforeTick(tick));
        var sum = 0f;
        foreach (var i in new IntRange(current - 1, current + 2).Clamp(new IntRange(0, notes.FreestyleSections.Count)))
        {
            var section = notes.FreestyleSections[i];
            ref readonly var sustain = ref score.GetSustainState(section.FirstNoteIndex);
            var started = sustain.CurrentSustainStartedAtTick;
            // A start of 0 counts as not held, so the section adds nothing.
            var held = started > 0 ? tick.LinearMap(started, started + fadeIn) : 0f;
            if (sustain.IsDropped)
                held *= 1f - tick.LinearMap(sustain.droppedAtTrackTick, sustain.droppedAtTrackTick + fadeIn);
            sum += held * (1f - tick.LinearMap(section.EndTick, section.EndTick + fadeOut));
        }
        // Clamped before scaling, so overlapping holds together give no more than strength.
        return sum.Clamp01() * strength;
    }
}
