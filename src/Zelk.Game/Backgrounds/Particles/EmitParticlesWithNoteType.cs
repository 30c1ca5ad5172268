/*
 * Emits particles in each frame for what became of the notes near the current tick. OnUpdate finds
 * the play state and the window of notes, CollectEvents compares each note with its entry in
 * _states and gathers the changes, and each system then emits its scaled count. _states,
 * _forPlayState and _previousTick last from frame to frame; another play state or a tick that runs
 * back empties _states and starts afresh.
 */
namespace Zelk.Backgrounds;

/// <summary>Notes that are hit throw particles, and those that are held let them stream.</summary>
public sealed partial class EmitParticlesWithNoteType : BackgroundBehaviour
{
    private static readonly TrackTick Around = TrackTick.FromMilliseconds(500);

    public float overallEmissionScale = 1f;
    public SpawnSystemWithNoteType[] systems = [];

    /// <summary>Nothing comes by itself.</summary>
    public bool disableEmissionOnAwake = true;

    // By note, from the first that is still in play.
    private readonly GrowingList<ParticleState> _states = new();
    private PlayState? _forPlayState;
    private TrackTick _previousTick;

    protected override void OnCreated()
    {
        if (!disableEmissionOnAwake) return;
        foreach (var system in systems)
            if (system.particleSystem.IsAlive()) system.particleSystem.EmissionEnabled = false;
    }

    protected override void OnActivatingBackgroundAsset()
    {
        _states.Clear();
        // With no play state remembered, the next update that finds one counts as new.
        _forPlayState = null;
        foreach (var system in systems) system.particleSystem.Alive()?.Clear();
    }

    protected override void OnUpdate()
    {
        if (Track.IsEditing || Clock.TimeScale <= 0f) return;
        var playState = BackgroundLayer.IsAlive() ? PlayState : Gameplay.PlayState.Active;
        var isNew = playState != _forPlayState;
        _forPlayState = playState;
        if (playState is not { TrackData: { } track, NoteData: { } notes })
        {
            if (isNew) _states.Clear();
            return;
        }
        // After a jump back the remembered states would hide notes that are played again.
        isNew |= playState.CurrentTrackTick < _previousTick;
        _previousTick = playState.CurrentTrackTick;
        if (isNew) _states.Clear();

        var events = default(NoteEvents);
        var window = GetNoteWindow(track);
        if (window.Length > 0) CollectEvents(playState, notes, window, isNew, ref events);
        // Asked only after the notes were collected, so that those hit in the meantime do not
        // burst all at once later.
        if (!TrackGameplayLogic.GetAllowParticlesForPlayState(playState)) return;
        foreach (var system in systems)
        {
            var count = (system.GetCount(events) * overallEmissionScale).RoundToInt();
            if (count > 0) system.particleSystem.Alive()?.Emit(count);
        }
    }

    /// <summary>The notes that are played before this background.</summary>
    private IntRange GetNoteWindow(PlayableTrackData track)
    {
        if (BackgroundLayer.Alive() is not { } layer) return default;
        var shown = layer.LoadedBackground;
        return new IntRange(
            track.TrackDataSections.GetElementOrDefault(shown.startSection).firstNoteIndex,
            track.TrackDataSections.GetElementOrDefault(shown.endSection).onePastLastNoteIndex);
    }

    private void CollectEvents(
        PlayState playState, PlayableNoteData notes, IntRange window, bool isNew, ref NoteEvents events)
    {
        var now = playState.CurrentTrackTick;
        // A fresh start looks 500 ms back; otherwise the pass goes on from the first note still
        // open.
        var first = Math.Max(isNew ? notes.GetLastNoteIndexBeforeTick(now - Around) : GetFirstInPlay(), window.min);
        _states.RemoveBeforeIndex(first);
        for (var i = first; i < window.max; i++)
        {
            var note = notes.GetNote(i);
            // Stopping here relies on notes being in order of tick: at 10 s the first note after
            // 10.5 s ends the pass.
            if (note.tick > now + Around)
            {
                _states.RemoveAfterIndex(i);
                break;
            }
            // A note not seen before gives default, which is Unprocessed.
            var old = _states.GetElementOrDefault(i);
            var state = GetParticleStateForNote(playState, i);
            _states.SetActiveElement(i, state);
            events.Add(note, old, state);
        }
    }

    private int GetFirstInPlay()
    {
        foreach (var i in _states.ActiveRange)
            if (_states[i].ParticleStateType is ParticleStateType.Unprocessed or ParticleStateType.StartSuccess)
                return i;
        // With all notes finished the last one is looked at again: min 5 and max 8 give 7, whose
        // finished state sets off nothing. An empty range gives min.
        return Math.Max(_states.ActiveRange.max - 1, _states.ActiveRange.min);
    }
}
