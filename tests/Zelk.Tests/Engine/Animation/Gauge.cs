/*
 * Gives the animation tests plain values to write and read back, and counts in told how often
 * OnAnimated is called.
 */
namespace Zelk.Tests.Engine.Animation;

/// <summary>A component whose fields are animated.</summary>
public sealed class Gauge : Behaviour
{
    public float amount = 5f;
    public int state;
    public int told;

    public static readonly Action<Gauge, float> SetAmount = static (g, x) => g.amount = x;
    public static readonly Func<Gauge, float> GetAmount = static g => g.amount;

    protected override void OnAnimated() => told++;
}
