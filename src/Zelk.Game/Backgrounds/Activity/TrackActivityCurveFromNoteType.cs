/*
 * Adds up the pulses of recently hit notes of one type. GetCurveTotal walks the notes near the
 * tick, skips those not hit or of another type, and evaluates the curve at the time since each
 * hit.
 */
namespace Zelk.Backgrounds;

/// <summary>Every note that is hit gives a pulse that fades.</summary>
[StoredType("TrackActivityCurveFromNoteType")]
public sealed class TrackActivityCurveFromNoteType : ITrackActivityCurveFromPlayState
{
    public NoteType noteType;

    /// <summary>By seconds since the hit.</summary>
    public Curve? curve;
    public float maxAccumulatedValue = 1f;
    public float valueScale = 1f;
    public float timeScale = 1f;

    public float GetCurveTotal(TrackTick tick, PlayState? playState)
    {
        // The time scale divides the age further down, so 0 must not get past here.
        if (timeScale <= 0f || valueScale < 0f || curve == null) return 0f;
        if (playState?.ScoreState is not { noteData: { } notes } score) return 0f;
        var window = (timeScale * curve.LastKeyTime).ToTrackTick();
        var hitsMayBeOff = GameplayVariables.Instance.MaxAccuracyTickRange;
        var sum = 0f;
        var first = notes.GetLastNoteIndexBeforeTick(tick - window + hitsMayBeOff - 1) + 1;
        // The walk goes on past the current tick, since a note ahead that was hit early already
        // pulses.
        for (var i = first; i < notes.notes.Count && notes.notes[i].tick <= tick + hitsMayBeOff; i++)
        {
            ref readonly var state = ref score.GetNoteState(i);
            if (!state.DidMakeInitialHit || !notes.notes[i].MatchesNoteType(noteType)) continue;
            // Counted from the hit and not from the note: a note at 1000 with an offset of -20 has
            // an age of 20 at tick 1000.
            var age = tick - (notes.notes[i].tick + (state.tickOffset ?? 0));
            if (age < 0 || age >= window) continue;
            sum += curve.Evaluate(age.ToSecondsFloat() / timeScale);
            // The cap comes before valueScale: with a cap of 1 and a scale of 0.5, pulses of 0.7
            // and 0.6 give 0.5.
            if (sum <= maxAccumulatedValue) continue;
            sum = maxAccumulatedValue;
            break;
        }
        return sum * valueScale;
    }
}
