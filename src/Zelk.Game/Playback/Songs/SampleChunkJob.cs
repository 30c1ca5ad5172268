namespace GameSystems.TrackPlayback;

/// <summary>Adds frames of a song to an output chunk, stretched to its length.</summary>
internal struct SampleChunkJob : IJob
{
    public TrackOutputStream.OutputSlot Output;
    public SongView Song;
    public int ClipKey;

    /// <summary>The gain moves evenly from one end to the other.</summary>
    public FloatRange VolumeRange;
    public IntRange SampleRange;

    public readonly void Run()
    {
        if (!Output.IsWanted) return;
        StretchApi.StretchAudio(Song, ClipKey, SampleRange.min, SampleRange.Length, Output.Floats,
            VolumeRange.min.Clamp01(), VolumeRange.max.Clamp01());
    }
}
