namespace Zelk.Rendering;

/// <summary>Where spins and scratches stand on the track, and how fast the arrows of a spin run.</summary>
public sealed class SpinMeshSettings
{
    /// <summary>In seconds of the path.</summary>
    public float scratchOffset = 0.1f;
    public float offset = 0.1f;

    /// <summary>More, when a beat stands at the same time.</summary>
    public float offsetFromBeats = 0.02f;
    public float trackSpeed = 4f;
    public float trackSpeedStart = 2f;
    public float trackSpeedStartFalloff = 0.01f;

    public static SpinMeshSettings? Settings => ColorSystem.Settings?.spinMeshSettings;
}
