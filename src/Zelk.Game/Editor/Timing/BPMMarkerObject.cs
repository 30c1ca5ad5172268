/*
 * Labels a marker on the timeline with its tempo as a whole number: 127.8 reads 128.
 */
namespace Zelk.Editor;

public sealed class BPMMarkerObject : ClipInfoTimelineObject
{
    public SdfText? bpmTextField;

    public void Populate(ClipInfo.BPMMarker marker)
    {
        if (bpmTextField.IsAlive()) bpmTextField.Text = StringUtils.GetTextForNumberBelow1000(marker.BPM.RoundToInt());
    }
}
