namespace GameSystems.TrackPlayback;

/// <summary>One frame of the hit effect.</summary>
/// <param name="time">From the start of the effect to the music that plays instead.</param>
/// <param name="volume">How much of it.</param>
public readonly record struct HitEffectResampleFrame(DspTime time, float volume);
