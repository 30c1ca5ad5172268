namespace Zelk.Framework;

/// <summary>The decoded samples of a sound.</summary>
/// <param name="Data">The channels of each frame together.</param>
/// <param name="Samples">Frames: samples of one channel.</param>
public readonly record struct AudioData(bool IsLoaded, float[]? Data, int Frequency, int Channels, int Samples);
