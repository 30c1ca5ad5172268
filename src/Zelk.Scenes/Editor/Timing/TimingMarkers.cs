/*
 * Makes the markers for tempo, signature and named places, each a flag 16 high with a thin line
 * from its top left corner. Add builds what they have in common and returns the marker switched
 * off, so whoever takes it has to activate it. The public methods then put the texts on the flag
 * and hand them to the marker.
 */
namespace Zelk.Scenes;

/// <summary>Flags that stand at their time, with a line down through the sound.</summary>
internal static class TimingMarkers
{
    private const float Height = 16f;

    private static readonly Color Selected = new(1.3f, 1.3f, 1.3f), Resting = new(0.55f, 0.55f, 0.6f);

    public static BPMMarkerObject AddTempo(RectTransform parent)
    {
        var marker = Add<BPMMarkerObject>(parent, "Tempo", 36f, 400f, MenuColor.Accent);
        marker.bpmTextField = AddText(marker.RectTransform, "Value", 0f, 1f);
        return marker;
    }

    public static TimeSignatureObject AddTimeSignature(RectTransform parent)
    {
        var marker = Add<TimeSignatureObject>(parent, "Signature", 36f, 400f, MenuColor.Fresh);
        marker.ticksPerBarField = AddText(marker.RectTransform, "Beats", 0f, 0.45f);
        // The stroke stays the same, so the marker gets no reference to it. On a width of 36 it
        // reaches from 14.4 to 21.6 and overlaps its neighbours by 1.8 on either side.
        AddText(marker.RectTransform, "Stroke", 0.4f, 0.6f).Text = "/";
        marker.tickDivisorField = AddText(marker.RectTransform, "Value", 0.55f, 1f);
        return marker;
    }

    public static CuePointObject AddCuePoint(RectTransform parent, float lineHeight)
    {
        var marker = Add<CuePointObject>(parent, "Place", 74f, lineHeight, MenuColor.Warm);
        // Here this field holds the name of the place, not a tempo.
        marker.bpmTextField = AddText(marker.RectTransform, "Name", 0f, 1f);
        ((RectTransform)marker.bpmTextField.Transform).Shrink(12f);
        // Names are free text, so tags in them are shown as written.
        marker.bpmTextField.RichText = false;
        return marker;
    }

    private static T Add<T>(RectTransform parent, string name, float width, float lineHeight, float color) where T : ClipInfoTimelineObject, new()
    {
        var place = parent.Box(name, width, Height, anchor: At.Left);
        var line = place.Box("Line", 1.5f, lineHeight, anchor: At.TopLeft).Shape(color, 0f, 0f);
        line.RaycastTarget = false;
        var flag = place.Fill("Flag").Shape(color, 3f, 0f);
        var marker = place.SceneObject.Add<T>();
        // Line and flag are handed over together, so that one pair of colours serves both.
        marker.highlightImages = [line, flag];
        (marker.highlightedColor, marker.unhighlightedColor) = (Selected, Resting);
        place.SceneObject.SetActive(false);
        return marker;
    }

    private static CustomUIText AddText(RectTransform marker, string name, float from, float to) =>
        marker.Part(name, from, to).Text("", 12f, TextAlignment.Center, MenuColor.Deep);
}
