namespace Zelk.Editor;

/// <summary>The bars and ticks of an audio clip as lines, in the clip's own time, with the numbers of the bars.</summary>
public sealed partial class ClipInfoBarLineGraphic : CodeControlledMaskableGraphic
{
    /// <summary>Finer lines than these help nobody.</summary>
    private const float SmallestSubDivision = 0.0078125f;

    public LineSettings defaultLineSettings, barLineSettings, tickLineSettings;
    public LineAlignment lineAlignment;
    public DetailedTimelineTextBar? detailedTimelineTextBar;

    /// <summary>From line to line, in whole notes.</summary>
    public float subDivisions = 0.25f;

    [NotStored] public State state;

    public enum LineAlignment
    {
        Top = 0,
        Bottom = 1,
        Mid = 2,
    }

    /// <summary>Says what to show, and places the numbers. The lines follow with the next rebuild.</summary>
    public void UpdateState(ClipInfo? clipInfo, double drawFromClipTime, double drawUntilClipTime)
    {
        state = new State { clipInfo = clipInfo, drawFromClipTime = drawFromClipTime, drawUntilClipTime = drawUntilClipTime };
        AddBarText();
    }

    /// <summary>0 at the left edge, 1 at the right one.</summary>
    public float GetDrawT(double time) =>
        (float)((time - state.drawFromClipTime) / (state.drawUntilClipTime - state.drawFromClipTime));

    protected override void OnRebuild() => AddBarsForClip();

    public struct State
    {
        public ClipInfo? clipInfo;
        public double drawFromClipTime, drawUntilClipTime;
    }

    public struct LineSettings
    {
        public Color color;

        /// <summary>In pixels.</summary>
        public float width;

        /// <summary>Of the strip.</summary>
        public float percentageHeight;
    }
}
