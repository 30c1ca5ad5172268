/*
 * Adds the strip of the whole song with its FullTimelineUI, and two name boxes inside it that
 * start out empty. The component is given the transforms of the boxes, each with its text in a
 * child.
 */
namespace Zelk.Scenes;

/// <summary>The whole song, as wide as the screen, with the names of its places.</summary>
internal static class FullTimeline
{
    private const float Height = TimelineGround.SongHeight;

    public static void AddTo(RectTransform timelines)
    {
        var strip = timelines.Strip("Full timeline", TimelineGround.SongTop, Height);
        var timeline = strip.SceneObject.Add<FullTimelineUI>();
        timeline.Color = new Color(0.85f, 0.8f, 1f);
        timeline.selectedCueNameTransform = AddName(strip, "Chosen place", MenuColor.Fresh);
        timeline.highlightedCueNameTransform = AddName(strip, "Place at the pointer", MenuColor.White);
    }

    private static RectTransform AddName(RectTransform strip, string name, float color)
    {
        var place = strip.Box(name, 200f, Height, anchor: At.Left);
        var text = place.Fill("Text", left: 4f).Text("", 11f, color: color);
        // Names are shown as written, tags included, and stay on one line.
        text.RichText = text.Wraps = false;
        return place;
    }
}
