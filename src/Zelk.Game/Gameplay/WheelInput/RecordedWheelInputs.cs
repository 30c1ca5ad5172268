namespace Zelk.Gameplay;

/// <summary>
/// For who looks for a fault: while <see cref="DebugOptions.RecordInput"/> is on, what the first player does is kept, and when
/// it is off again, the same track plays it back. Until the program ends.
/// </summary>
public static class RecordedWheelInputs
{
    private static readonly List<Recording> Recordings = [];

    static RecordedWheelInputs() => StaticState.OnReset(Recordings.Clear);

    public static IRecordedInputFile? GetRecordingForTrack(PlayableTrackData? track)
    {
        foreach (var known in Recordings)
            if (PlayableTrackDataSetup.SetupsMatch(known.Setup, track?.Setup)) return known;
        return null;
    }

    public static bool HasRecordingForPlayState(PlayState playState) => playState.playerIndex == 0 && GetRecordingForTrack(playState.TrackData) != null;

    public static void AddRecordedState(PlayState playState, in WheelInputFrameState state)
    {
        if (playState is not { playerIndex: 0, TrackData: { Setup: { } setup } track }) return;
        var inputs = GetRecordingForTrack(track)?.RecordedInputs;
        if (inputs == null) Recordings.Add(new Recording(setup, inputs = []));
        // The track was started again.
        if (inputs.Count > 0 && inputs[^1].time > state.time) inputs.Clear();
        inputs.Add(state);
    }

    private sealed record Recording(PlayableTrackDataSetup Setup, List<WheelInputFrameState> RecordedInputs) : IRecordedInputFile;
}
