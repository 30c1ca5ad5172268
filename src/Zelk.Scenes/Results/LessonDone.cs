/*
 * Builds the view shown after a lesson: a panel with a title, and below it an area that
 * ResultsScreen fills with the next song and that the view holds as next.
 */
namespace Zelk.Scenes;

/// <summary>What stands in place of the results when a lesson is over.</summary>
internal static class LessonDone
{
    private const float Height = 190f, NextHeight = 66f;

    public static ZuSelectionListItemDisplay Build(Transform templates, ZuSelectionListItemDisplay nextSong)
    {
        var root = templates.Fill("Lesson done");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_LessonDone>();
        var panel = root.Fill("Panel", Area.Middle(Height));
        panel.Panel(MenuColor.Accent, 2f, slant: 12f);
        var title = panel.Fill("Title", 44f, 110f, 44f, 16f);
        title.Label("Results_LessonDone", 40f, TextAlignment.Center);
        title.Shrink(40f);
        var next = panel.Box("Next", 0f, 0f, anchor: At.Bottom);
        // Replaces the box's empty size: 66 high, 26 above the panel's lower edge, across the
        // middle 80 percent of its width.
        next.Take(Area.Bottom(NextHeight, 26f).Across(0.1f, 0.9f));
        view.next = next.SceneObject;
        ResultsScreen.ShowNextSong(next, nextSong);
        return view;
    }
}
