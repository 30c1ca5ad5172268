namespace Zelk.Rendering;

/// <summary>What lies below it is no part of the world: it is drawn once into the pattern that panels show behind them.</summary>
public sealed class RenderToScrollingBack : Behaviour
{
    private static readonly List<RenderToScrollingBack> Active = [];

    /// <summary>How much of the world around the origin the pattern needs to see.</summary>
    public Vector2 viewportSize;

    static RenderToScrollingBack() => StaticState.OnReset(static () =>
    {
        Active.Clear();
        ChangeCount = 1;
    });

    public static IReadOnlyList<RenderToScrollingBack> ActiveObjects => Active;

    /// <summary>Moves when one comes or goes.</summary>
    public static int ChangeCount { get; private set; } = 1;

    protected override void OnEnable()
    {
        Active.Add(this);
        ChangeCount++;
    }

    protected override void OnDisable()
    {
        Active.Remove(this);
        ChangeCount++;
    }
}
