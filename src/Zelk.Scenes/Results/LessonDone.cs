namespace Zelk.Scenes;

/// <summary>What stands in place of the results when a lesson is over.</summary>
internal static class LessonDone
{
    private const float Height = 190f, NextHeight = 66f;

    public static ZuSelectionListItemDisplay Build(Transform templates, ZuSelectionListItemDisplay nextSong)
    {
        var root = templates.Fill("Lesson done");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_LessonDone>();
        var panel = root.Box("Panel", 0f, Height);
        (panel.AnchorMin, panel.AnchorMax, panel.SizeDelta) = (new Vector2(0f, 0.5f), new Vector2(1f, 0.5f), new Vector2(0f, Height));
        panel.Panel(MenuColor.Accent, 2f, slant: 12f);
        panel.Fill("Title", 24f, 110f, 24f, 16f).Label("Results_LessonDone", 40f, TextAlignment.Center);
        var next = panel.Box("Next", 0f, NextHeight, 0f, 26f, At.Bottom);
        (next.AnchorMin, next.AnchorMax, next.SizeDelta) = (new Vector2(0.1f, 0f), new Vector2(0.9f, 0f), new Vector2(0f, NextHeight));
        view.next = next.SceneObject;
        ResultsScreen.ShowNextSong(next, nextSong);
        return view;
    }
}
