/*
 * Writes the anchors and offsets of fromTransform onto its own rectangle in both the update and
 * the late update, so a source that moves between the two is still matched in that frame.
 */
namespace Zelk.UI;

/// <summary>Stands in its parent as another element stands in its own.</summary>
public class CopyRectTransform : UIBehaviour
{
    public RectTransform? fromTransform;

    protected override void OnUpdate() => Copy();

    protected override void OnLateUpdate() => Copy();

    private void Copy()
    {
        if (!fromTransform.IsAlive())
            return;
        var own = RectTransform;
        // Without a difference nothing is written, so a resting source causes no changes here.
        if (own.AnchorMin == fromTransform.AnchorMin && own.AnchorMax == fromTransform.AnchorMax
            && own.OffsetMin == fromTransform.OffsetMin && own.OffsetMax == fromTransform.OffsetMax)
            return;
        own.AnchorMin = fromTransform.AnchorMin;
        own.AnchorMax = fromTransform.AnchorMax;
        own.OffsetMin = fromTransform.OffsetMin;
        own.OffsetMax = fromTransform.OffsetMax;
    }
}
