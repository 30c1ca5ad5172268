/*
 * Writes both numbers of a time signature onto its marker, each only where its text is alive.
 */
namespace Zelk.Editor;

public sealed class TimeSignatureObject : ClipInfoTimelineObject
{
    public SdfText? ticksPerBarField, tickDivisorField;

    public void Populate(ClipInfo.TimeSignatureMarker marker)
    {
        if (ticksPerBarField.IsAlive()) ticksPerBarField.Text = StringUtils.GetTextForNumberBelow1000(marker.ticksPerBar);
        if (tickDivisorField.IsAlive()) tickDivisorField.Text = StringUtils.GetTextForNumberBelow1000(marker.tickDivisor);
    }
}
