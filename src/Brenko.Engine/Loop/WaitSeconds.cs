namespace Brenko.Engine;

/// <summary>Yielded by a routine that goes on after so many seconds of scaled time.</summary>
public sealed record WaitSeconds(float Seconds);
