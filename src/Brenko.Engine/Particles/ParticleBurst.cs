namespace Brenko.Engine;

/// <summary>Many particles at one moment of a system's round.</summary>
public struct ParticleBurst(float time, int min, int max)
{
    public float time = time;
    public int min = min;

    /// <summary>May be drawn too.</summary>
    public int max = max;
}
