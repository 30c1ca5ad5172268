/*
 * Builds two templates for showing the words of a song. Register makes the single line first,
 * through MakeLine, then the "Lyrics" template whose spawner is handed that line. Register returns
 * nothing; Reference stands for the result by its id.
 */
namespace Zelk.Scenes;

/// <summary>The words of a song, over the track.</summary>
internal static class LyricLines
{
    /// <summary>
    /// Computed from the fixed text alone, so it can be read before Register has run.
    /// </summary>
    public static SceneObjectAssetReference Reference { get; } = new() { Guid = ContentGuid.Of("world Lyrics") };

    public static void Register()
    {
        // Must come before the second template, whose function captures this reference for the
        // spawner.
        var line = WorldParts.Template("Lyric line", MakeLine);
        WorldParts.Template("Lyrics", () =>
        {
            var root = new SceneObject("Lyrics");
            var spawner = new SceneObject("Lines", root.Transform).Add<BackgroundLyricSpawner>();
            spawner.template = line;
            // The words say where lines are; a distance only says that there are any.
            spawner._distancePerInstance = 1f;
            return root;
        });
    }

    private static SceneObject MakeLine()
    {
        var root = new SceneObject("Lyric line");
        var line = new SceneObject("Line", root.Transform);
        var words = new SceneObject("Words", line.Transform, typeof(CustomText));
        words.RectTransform!.SizeDelta = new Vector2(6f, 1f);
        var text = words.Get<CustomText>()!;
        // Skies may be as bright as the letters.
        text.FontName = "Main_Outline";
        text.FontSize = 0.42f;
        text.Alignment = TextAlignment.Center;
        text.Wraps = false;

        // The display sits on "Line" and PlaceInView on its child "Words", so each has a transform
        // of its own to work on. Both need the text component, which is therefore made first.
        var display = line.Add<BackgroundLyricLineDisplay>();
        display.textRenderer = text;
        display.unspokenWordAlpha = 0.9f;
        display.unspokenWordTint = 0.55f;
        var place = words.Add<PlaceInView>();
        place.words = text;
        place.line = display;
        display.unspokenWordOffset = new Vector3(0f, -0.05f, 0f);
        display.unspokenWordMoveCurve = Curve.EaseInOut(0f, 1f, 1f, 0f);
        display.animTimingSettings = new BackgroundLyricLineDisplay.AnimTimingSettings
        {
            minLetterTime = 0.08f, proportionOfTrackToMoveAcross = 0.25f, proportionOfTrackOffset = 1.3f,
            blendInTime = 1.5f,
            defaultFadeInRange = new FloatRange(-0.4f, 0f), fadeUpToFullRange = new FloatRange(-0.1f, 0.2f),
            defaultFadeOutRange = new FloatRange(0.2f, 0.7f), preFadeInFullAlpha = 0.7f,
        };
        return root;
    }
}
