namespace Zelk.Gameplay;

public static partial class PlayStateExtensions
{
    /// <summary>The pose of the track at a tick.</summary>
    public static OrientedPoint GetSplinePoint(this PlayState? playState, TrackTick tick) =>
        (playState?.TrackData?.Spline).GetPoint(tick.ToSeconds(), playState);

    /// <summary>Where a note stands in the world.</summary>
    /// <param name="noteTickOverride">Puts it where a note of that tick would be; 0 for its own.</param>
    public static Mat4 GetNoteTransformForSpline(
        this PlayState? playState, int noteIndex, TrackTick noteTickOverride = default)
    {
        if (playState is not { TrackData.Spline: { Simulator: { } simulator } spline, NoteData: { } noteData })
            return Mat4.Identity;
        if (noteTickOverride != 0 || !simulator.AllowTransformCache || playState.AllowSplineRealignment)
            return playState.GetTransformForNote(spline, noteData, noteIndex, noteTickOverride);
        ref var transform = ref playState.GetOrCreateCache(noteIndex, out var isNew);
        if (isNew) transform = playState.GetTransformForNote(spline, noteData, noteIndex, default);
        return transform;
    }

    public static Mat4 GetTransformForNote(
        this PlayState playState, SplineTrackData spline, PlayableNoteData noteData, int noteIndex,
        TrackTick noteTickOverride)
    {
        var note = noteData.GetNote(noteIndex);
        double time = (noteTickOverride != 0 ? noteTickOverride : note.tick).ToSeconds();
        if ((note.IsScratchSection || note.IsSpinner) && SpinMeshSettings.Settings is { } settings)
        {
            // Their shapes lie a little behind what stands at the same time, so that both are seen.
            var offset = note.IsScratchSection ? settings.scratchOffset : settings.offset;
            if (note.IsSpinner && noteData.GetDrumNoteAtExactTick(note.tick) >= 0) offset += settings.offsetFromBeats;
            time = spline.GetTimeForTraveledDistance(spline.GetTraveledDistanceForTime(time) + offset);
        }
        return spline.GetPoint(time, playState).Transform;
    }
}
