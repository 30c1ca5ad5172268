/*
 * Lays a flash, a ring of light and a line of words over a row, and gives them to a
 * ZuShowUnlockSequence together with the timeline that moves them. Add builds the parts, and the
 * clip from MakeTimeline reaches them by their names. Nothing plays on enabling; whoever holds the
 * returned sequence starts it.
 */
namespace Zelk.Scenes;

/// <summary>A new song in the list: light runs over its row, and it says so.</summary>
internal static class SongCelebration
{
    /// <summary>
    /// The last key of each curve. It must stay above 1.2, the latest fixed key before it.
    /// </summary>
    private const float Seconds = 1.6f;

    public static ZuShowUnlockSequence Add(RectTransform frame)
    {
        var root = frame.Fill("Celebration");
        var show = root.Fill("Show");
        show.OverPage();
        var flash = show.Fill("Flash").Shape(MenuColor.Fresh, 6f, 9f);
        flash.RaycastTarget = false;
        var ring = show.Fill("Ring").Edge(MenuColor.White, 6f, 9f, 2.4f);
        // Renames the child that Edge made. Its parent stays "Ring", the name that the clip and
        // the search below use.
        ring.SceneObject.Name = "Light";
        var words = show.Fill("Words", 20f, 0f, 20f);
        words.Label("UnlockedNewTrack", 20f, TextAlignment.Center, MenuColor.Deep);
        words.Shrink(20f);
        // A banner, a little bent.
        words.SceneObject.Add<CircleWrapMeshEffect>().Radius = 900f;
        // The clip fades these through a CanvasGroup, so each needs one.
        foreach (var part in new[] { flash.RectTransform, show.FindChild("Ring")!, words }) part.SceneObject.Add<CanvasGroup>();

        var director = show.SceneObject.Add<TimelinePlayer>();
        (director.Asset, director.PlayOnEnable) = (MakeTimeline(), false);
        var celebration = root.SceneObject.Add<ZuShowUnlockSequence>();
        celebration.director = director;
        return celebration;
    }

    private static Timeline MakeTimeline()
    {
        var timeline = new Timeline("Celebration");
        // The ring's height grows four times as much as its width: at 1.16 it is 1 + 0.16 * 4 =
        // 1.64. It has faded out by 0.7 s, when the growth ends.
        timeline.Clips().Add(new Clip("New song")
            .Curve<CanvasGroup>("Flash", Fade, new Curve(new(0f, 0f), new(0.12f, 0.95f), new(1.2f, 0.9f), new(Seconds, 0f)))
            .Curve<CanvasGroup>("Words", Fade, new Curve(new(0.1f, 0f), new(0.3f, 1f), new(1.2f, 1f), new(Seconds, 0f)))
            .Curve<CanvasGroup>("Ring", Fade, new Curve(new(0f, 1f), new(0.7f, 0f), new(Seconds, 0f)))
            .Curve<Transform>("Ring", static (ring, x) => ring.LocalScale = new Vector3(x, 1f + (x - 1f) * 4f, 1f),
                new Curve(new(0f, 1f), new(0.7f, 1.16f), new(Seconds, 1.16f))));
        return timeline;

        static void Fade(CanvasGroup group, float alpha) => group.Alpha = alpha;
    }
}
