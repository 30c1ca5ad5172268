namespace GameSystems.TrackPlayback;

/// <summary>A one-shot sound and the output frame at which it begins.</summary>
public record struct PreloadedSampleRange(float volume, long startSample, AudioClip clip);
