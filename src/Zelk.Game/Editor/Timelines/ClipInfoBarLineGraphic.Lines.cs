namespace Zelk.Editor;

public sealed partial class ClipInfoBarLineGraphic
{
    private const float SmallestGap = 2f;

    /// <summary>As often as a step can double before its fraction leaves the range of whole numbers.</summary>
    private const int MostDoublings = 16;

    private void AddBarsForClip()
    {
        if (state.clipInfo.Alive() is not { } clip || !(state.drawUntilClipTime > state.drawFromClipTime)) return;
        var step = GetStep();
        var gap = SmallestGap * (state.drawUntilClipTime - state.drawFromClipTime) / graphicWidth * pixelWidth;
        var tick = new Rational(clip.GetTickAtTime(state.drawFromClipTime).FloorToInt());
        var last = new Rational(clip.GetTickAtTime(state.drawUntilClipTime).FloorToInt() + 1);
        while (tick <= last)
        {
            var (time, bar) = clip.GetTimeAndBarAtTick(tick);
            AddLine(time, bar.IsInteger ? barLineSettings : tick.IsInteger ? tickLineSettings : defaultLineSettings);
            // Lines that would touch are left out, and so are all that are as fine from there on.
            for (var i = 0; i < MostDoublings && clip.GetTimeAndBarAtTick(tick + step).time - time < gap; i++) step *= 2;
            tick += step;
        }
    }

    /// <summary>In ticks of a time signature that counts quarters.</summary>
    private Rational GetStep()
    {
        var division = Math.Max(subDivisions, SmallestSubDivision);
        return division >= 1f
            ? new Rational(4 * division.RoundToInt())
            : new Rational(4, (1f / division).RoundToInt());
    }

    private void AddLine(double time, in LineSettings line)
    {
        var place = GetDrawT(time);
        if (place is < 0f or > 1f) return;
        var x = graphicPosition.X + graphicWidth * place;
        var half = line.width * pixelWidth * 0.5f;
        var height = line.percentageHeight * graphicHeight;
        var bottom = graphicPosition.Y + (graphicHeight - height) * lineAlignment switch
        {
            LineAlignment.Top => 1f,
            LineAlignment.Mid => 0.5f,
            _ => 0f,
        };
        AddQuad(x - half, x + half, bottom, bottom + height, line.color);
    }
}
