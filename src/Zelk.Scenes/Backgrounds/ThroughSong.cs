namespace Zelk.Scenes;

/// <summary>Shows a clip of one second as far as the song has come, or its piece in endless play.</summary>
internal sealed class ThroughSong : BackgroundBehaviour
{
    public Clip? clip;

    private ClipPlayer? _player;

    protected override void OnCreated() => _player = SceneObject.GetOrAdd<ClipPlayer>();

    protected override void OnUpdate()
    {
        if (clip != null) _player!.Sample(clip, GetShare());
    }

    private float GetShare()
    {
        if (PlayState?.TrackData is not { TrackDataSections: { Count: > 0 } sections } track) return 0.5f;
        var now = PlayState.CurrentTrackTick;
        var song = sections.GetElementOrDefault(track.GetTrackDataSectionIndexForTick(now)).tickRange;
        return now.LinearMap(song.min, song.max).Clamp01();
    }
}
