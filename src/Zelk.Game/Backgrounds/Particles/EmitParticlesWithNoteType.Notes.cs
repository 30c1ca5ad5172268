/*
 * Turns what happens to notes into numbers of particles. GetParticleStateForNote sums up one note
 * as it is now, NoteEvents.Add compares that with the state the caller had for the same note
 * before and sorts the change by kind, and SpawnSystemWithNoteType.GetCount makes one number of it
 * all. Nothing is remembered here: the caller keeps the old ParticleState of each note and begins
 * each frame with an empty NoteEvents, or hits would count again.
 */
namespace Zelk.Backgrounds;

public sealed partial class EmitParticlesWithNoteType
{
    public static ParticleState GetParticleStateForNote(PlayState? playState, int noteIndex)
    {
        if (playState is not { ScoreState: { noteData: { } notes } score } || !playState.ShouldRenderNote(noteIndex))
            return new ParticleState(ParticleStateType.Invalid);
        var (note, clear) = (notes.GetNote(noteIndex), score.GetNoteState(noteIndex).clearType);
        if (clear is NoteClearType.ClearedEarly or NoteClearType.ClearedLate or NoteClearType.Failed)
            return new ParticleState(ParticleStateType.Failed);
        var isCleared = clear == NoteClearType.Cleared;
        // A drum hit is timed from its own tick, not from sustained ticks, and the 0 keeps a hit
        // before that tick from having a negative time. Other clear types give default, which is
        // Unprocessed.
        if (note.IsDrumHit) return clear switch
        {
            NoteClearType.Cleared => new ParticleState(ParticleStateType.EndSuccess),
            NoteClearType.ClearedInitialHit =>
                new ParticleState(ParticleStateType.StartSuccess,
                    Math.Max((playState.CurrentTrackTick - note.tick).ToSecondsFloat(), 0f)),
            _ => default,
        };
        if (note.IsColoredNote)
            return new ParticleState(isCleared ? ParticleStateType.EndSuccess : ParticleStateType.Unprocessed);
        // Of the notes left here only one that starts a section stands for it; the rest are
        // Invalid and set off nothing.
        if (!note.IsSectionStarter) return new ParticleState(ParticleStateType.Invalid);
        var held = score.GetTotalSustainedTicksForNoteAtTick(noteIndex, playState.CurrentTrackTick).ToSecondsFloat();
        return new ParticleState(
            isCleared ? ParticleStateType.EndSuccess
            : score.GetSustainState(noteIndex).HasEntered ? ParticleStateType.StartSuccess
            : ParticleStateType.Unprocessed,
            held);
    }

    /// <summary>The first at once, the others at even distances of the time that was held.</summary>
    public static int GetEmissionCountForContinuous(
        float oldTime, float newTime, bool startedThisFrame, float amountSpawnedPerSecond)
    {
        if (amountSpawnedPerSecond <= 0f || (!startedThisFrame && newTime <= oldTime)) return 0;
        // Moving time on by one interval makes the first particle due at 0 seconds. At 4 per
        // second it is 0.25: a start from 0 to 0.1 gives Count(0.35) - Count(0) = 1 - 0 = 1, and
        // going on from 0.1 to 0.3 gives Count(0.55) - Count(0.35) = 2 - 1 = 1.
        var first = 1f / amountSpawnedPerSecond;
        return Math.Max(Count(newTime + first) - Count(oldTime + (startedThisFrame ? 0f : first)), 0);

        int Count(float time) => float.IsInfinity(time) ? 0 : Math.Max((time * amountSpawnedPerSecond).FloorToInt(), 0);
    }

    /// <summary>
    /// How many notes of a kind began in a frame, and how long the last one that goes on was held before and after.
    /// </summary>
    public struct Events
    {
        public int hits, starts, ends;
        public float oldTime, newTime;
    }

    public struct NoteEvents
    {
        public Events blueNotes, redNotes, blueTaps, redTaps, leftSpins, rightSpins, beats, scratches;

        public void Add(Note note, ParticleState old, ParticleState state)
        {
            // The order decides where a note fits more than one test. Colours above 1 are dropped
            // only after spinners, drum hits and scratches, which count whatever their colorIndex.
            if (note.IsSpinner) Add(ref note.SpinDirection > 0 ? ref leftSpins : ref rightSpins, old, state);
            else if (note.IsDrumHit) Add(ref beats, old, state);
            else if (note.IsScratchSection) Add(ref scratches, old, state);
            else if (note.colorIndex > 1) return;
            else if (note.IsNormalNote) Add(ref note.colorIndex == 1 ? ref redNotes : ref blueNotes, old, state);
            else if (note.IsColoredNoteToHit || note.IsFreestyleSection)
                Add(ref note.colorIndex == 1 ? ref redTaps : ref blueTaps, old, state);
        }

        private static void Add(ref Events events, ParticleState old, ParticleState state)
        {
            // Only a note that was Unprocessed or StartSuccess can add something. Unprocessed to
            // StartSuccess gives a hit, a start and the times; StartSuccess to EndSuccess gives an
            // end alone; Unprocessed straight to EndSuccess gives a hit and an end, but no times,
            // so nothing streams for it.
            var wasOpen = old.ParticleStateType is ParticleStateType.Unprocessed or ParticleStateType.StartSuccess;
            var goesOn = wasOpen && state.ParticleStateType == ParticleStateType.StartSuccess;
            var hasStarted = old.ParticleStateType == ParticleStateType.Unprocessed &&
                state.ParticleStateType is ParticleStateType.StartSuccess or ParticleStateType.EndSuccess;
            if (hasStarted) events.hits++;
            if (hasStarted && goesOn) events.starts++;
            if (wasOpen && state.ParticleStateType == ParticleStateType.EndSuccess) events.ends++;
            if (goesOn) (events.oldTime, events.newTime) = (old.ParticleTime, state.ParticleTime);
        }
    }

    /// <summary>
    /// How many particles of a system come with each kind of note: at once, and in a second of holding.
    /// </summary>
    public sealed class SpawnSystemWithNoteType
    {
        public ParticleSystem? particleSystem;
        public IntRange spawnCountWithBlueNotes, spawnCountWithRedNotes, spawnCountWithBlueTaps, spawnCountWithRedTaps;
        public IntRange spawnCountWithLeftSpins, spawnCountWithRightSpins, spawnCountWithBeats,
            spawnCountWithScratchEnd;
        public float spawnWithBlueHoldPerSecond, spawnWithRedHoldPerSecond, spawnWithLeftSpinPerSecond;
        public float spawnWithRightSpinPerSecond, spawnWithBeatHoldPerSecond, spawnWithScratchPerSecond;
        public NoteColorType NoteColorType;
        public GameplayColorType ColorType;

        /// <summary>
        /// Taps, spins and beats burst when hit and stream while held. Normal notes only burst, and
        /// scratches stream and then burst at their end, not at their start.
        /// </summary>
        public int GetCount(in NoteEvents events) =>
            Stream(events.beats, spawnWithBeatHoldPerSecond) + Stream(events.scratches, spawnWithScratchPerSecond) +
            Stream(events.redTaps, spawnWithRedHoldPerSecond) + Stream(events.blueTaps, spawnWithBlueHoldPerSecond) +
            Stream(events.leftSpins, spawnWithLeftSpinPerSecond) +
            Stream(events.rightSpins, spawnWithRightSpinPerSecond) +
            Burst(events.redNotes.hits, spawnCountWithRedNotes) +
            Burst(events.blueNotes.hits, spawnCountWithBlueNotes) +
            Burst(events.redTaps.hits, spawnCountWithRedTaps) + Burst(events.blueTaps.hits, spawnCountWithBlueTaps) +
            Burst(events.leftSpins.hits, spawnCountWithLeftSpins) +
            Burst(events.rightSpins.hits, spawnCountWithRightSpins) +
            Burst(events.beats.hits, spawnCountWithBeats) + Burst(events.scratches.ends, spawnCountWithScratchEnd);

        private static int Stream(in Events events, float perSecond) =>
            GetEmissionCountForContinuous(events.oldTime, events.newTime, events.starts > 0, perSecond);

        /// <summary>
        /// One number is drawn for all notes of the frame, and max itself is never drawn: 2 notes
        /// with a range of 3 to 5 give 6 or 8. A range without length gives min.
        /// </summary>
        private static int Burst(int notes, IntRange range) =>
            notes == 0 ? 0 : notes * (range.Length > 0 ? Random.Shared.Next(range.min, range.max) : range.min);
    }
}
