namespace GameSystems.TrackPlayback;

/// <summary>Adds the frames of a song to an output chunk, one to one.</summary>
internal struct SampleChunkSimpleJob : IJob
{
    public TrackOutputStream.OutputSlot Output;
    public SongView Song;

    /// <summary>The gain moves evenly from one end to the other.</summary>
    public FloatRange VolumeRange;
    public int SampleStart;

    public readonly void Run()
    {
        if (!Output.IsWanted) return;
        var output = Output.Floats;
        var total = output.Length / TrackPlaybackSystem.ChannelCount;
        for (var done = 0; done < total;)
        {
            var found = Song.Read((long)SampleStart + done, total - done, out var frames);
            var into = output[(done * TrackPlaybackSystem.ChannelCount)..];
            for (var i = 0; i < found.Length; i++)
            {
                var at = (done + i / TrackPlaybackSystem.ChannelCount) / (float)total;
                into[i] += found[i] * (VolumeRange.min + at * VolumeRange.Size).Clamp01();
            }
            done += frames;
        }
    }
}
