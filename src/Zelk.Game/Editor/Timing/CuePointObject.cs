/*
 * Labels the marker of a cue point with its name, or with a translated word when it has none.
 */
namespace Zelk.Editor;

public sealed class CuePointObject : ClipInfoTimelineObject
{
    public SdfText? bpmTextField;

    public void Populate(CuePoint cuePoint)
    {
        if (!bpmTextField.IsAlive()) return;
        bpmTextField.Text = cuePoint.name.IsNullOrEmpty() ? Strings.TrackEditor_CuePoint.Translation : cuePoint.name;
    }
}
