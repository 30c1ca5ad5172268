namespace GameSystems.TrackPlayback;

/// <summary>The form of a song file.</summary>
public struct AudioFileInfo
{
    public AudioFileType audioFileType;

    /// <summary>In Hz.</summary>
    public int sampleRate;

    /// <summary>Frames: samples of each channel.</summary>
    public long samples;

    public int channels;

    /// <summary>In seconds.</summary>
    public readonly double Length => sampleRate < 1 ? 0.0 : samples / (double)sampleRate;

    /// <summary>Chunks of the song at the rate of the cache; the last one may be silent.</summary>
    public readonly long TotalChunks => samples < 1 || sampleRate < 1
        ? 0
        : samples * TrackPlaybackSystem.OutputFrequency / ((long)sampleRate * TrackPlaybackSystem.ChunkSize) + 1;

    public static double GetTimeOfChunk(int chunk) =>
        chunk * (double)TrackPlaybackSystem.ChunkSize / TrackPlaybackSystem.OutputFrequency;

    /// <summary>As its name says. What it really holds, its decoder finds out.</summary>
    public static AudioFileType GetTypeOfFile(string path)
    {
        if (path.EndsWith("mp3", StringComparison.OrdinalIgnoreCase)) return AudioFileType.Mp3;
        return path.EndsWith("ogg", StringComparison.OrdinalIgnoreCase) ? AudioFileType.Ogg : AudioFileType.Unknown;
    }

    /// <summary>Where in the file a chunk begins, between frames as a rule.</summary>
    public readonly double GetSampleForChunk(int chunk) =>
        (GetTimeOfChunk(chunk) * sampleRate).Clamp(0.0, samples);
}
