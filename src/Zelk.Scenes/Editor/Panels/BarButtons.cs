/*
 * Builds a small strip with a minus button, a name and a plus button, and hands the strip and both
 * buttons to the timeline, which has to do the rest: no handler is attached here.
 */
namespace Zelk.Scenes;

/// <summary>They add bars of the audio at the nearer end of the song, and take them away.</summary>
internal static class BarButtons
{
    private const float Height = 15f, ButtonWidth = 17f, NameWidth = 60f, Gap = 2f;

    public static void AddTo(RectTransform strip, DetailedTimelineUI timeline)
    {
        // The width is 2 * 17 + 60 + 2 * 2 = 98. The name leaves out 17 + 2 at each side, which
        // gives it exactly its 60.
        var place = strip.Box("Bars", 2f * ButtonWidth + NameWidth + 2f * Gap, Height, 0f, 3f, At.BottomLeft);
        place.Shape(MenuColor.Deep, 3f, 0f).Color = Color.White.WithAlpha(0.8f);
        var name = place.Fill("Name", ButtonWidth + Gap, 0f, ButtonWidth + Gap);
        name.Label("TrackEditor_Bar", 11f, TextAlignment.Center, MenuColor.Soft);
        name.Shrink(11f);
        timeline.clipDataButtons = place;
        timeline.clipDataLeftButton = AddButton(place, "Less", "–", 0f);
        timeline.clipDataRightButton = AddButton(place, "More", "+", 1f);
    }

    /// <summary>
    /// The side is 0 for the left edge of the strip and 1 for the right one.
    /// </summary>
    private static Button AddButton(RectTransform place, string name, string sign, float side)
    {
        var rect = place.Box(name, ButtonWidth, Height, anchor: new Vector2(side, 0.5f));
        var button = rect.SmallGround(0f);
        rect.Fill("Sign").Text(sign, 13f, TextAlignment.Center);
        return button;
    }
}
