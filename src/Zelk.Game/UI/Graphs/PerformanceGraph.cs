namespace Zelk.UI;

/// <summary>Shows how well each section of a play went.</summary>
public partial class PerformanceGraph : Behaviour
{
    /// <param name="playState">None for a record of an earlier play.</param>
    public void SetupPerformanceGraph(PlayState? playState, PlayStateStats performanceStats, float animationDuration)
    {
    }
}
