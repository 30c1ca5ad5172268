namespace Zelk.UI;

/// <summary>Darkens the whole screen while it is enabled. Of several the darkest counts.</summary>
public sealed class ScreenDarkener : Component
{
    private static readonly List<ScreenDarkener> Darkeners = [];

    /// <summary>From 0 to 1.</summary>
    public float value;

    static ScreenDarkener() => StaticState.OnReset(Darkeners.Clear);

    public static float GlobalValue
    {
        get
        {
            var darkest = 0f;
            foreach (var darkener in Darkeners) darkest = MathF.Max(darkest, darkener.value);
            return darkest;
        }
    }

    protected override void OnEnable() => Darkeners.Add(this);

    protected override void OnDisable() => Darkeners.Remove(this);
}
