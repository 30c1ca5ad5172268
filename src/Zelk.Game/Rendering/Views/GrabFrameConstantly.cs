namespace Zelk.Rendering;

/// <summary>While one of these is enabled, a soft copy of the picture is there for the interface.</summary>
public sealed class GrabFrameConstantly : Component
{
    static GrabFrameConstantly() => StaticState.OnReset(static () => NumActive = 0);

    public static int NumActive { get; private set; }

    protected override void OnEnable() => NumActive++;

    protected override void OnDisable() => NumActive--;
}
