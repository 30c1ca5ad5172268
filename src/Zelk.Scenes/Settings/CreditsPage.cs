/*
 * Prepares the credits page by giving a CreditsHandler the loaded CreditsConfig and three
 * templates: a title, a name and a button for the logs. Each template is made directly on the page
 * and switched off once it is complete, so it is not seen itself. Titles and names are both made
 * through AddLine, which lets navigation stop at them although they do nothing when pressed.
 */
namespace Zelk.Scenes;

/// <summary>Who and what the game is made of, with the licences.</summary>
internal static class CreditsPage
{
    private const float TextSize = 12f;

    public static void Build(RectTransform page)
    {
        var credits = page.SceneObject.Add<CreditsHandler>();
        credits.credits = ContentStore.Load<CreditsConfig>("settings", "Credits");
        credits.titleTemplate = AddTitle(page);
        credits.nameTemplate = AddName(page);
        credits.logsTemplate = AddLogs(page);
    }

    private static SceneObject AddTitle(RectTransform page)
    {
        var row = page.AddLine("Title", 28f);
        row.Fill("Text").Label("", 16f, color: MenuColor.Accent);
        row.SceneObject.SetActive(false);
        return row.SceneObject;
    }

    private static SceneObject AddName(RectTransform page)
    {
        var row = page.AddLine("Name", 13f);
        row.Label("", TextSize, color: MenuColor.Soft);
        // The row is 13 high for letters of 12, which is room for one line only, so a long name is
        // shrunk and not wrapped.
        row.Shrink(TextSize);
        row.SceneObject.SetActive(false);
        return row.SceneObject;
    }

    private static SceneObject AddLogs(RectTransform page)
    {
        var row = page.Box("Logs", 0f, 30f);
        row.Button("Settings_Logs", 14f).Does(GlobalUIMethods.ShowLogs);
        row.SceneObject.SetActive(false);
        return row.SceneObject;
    }

    /// <summary>Steps lead from line to line, and the page goes along.</summary>
    private static RectTransform AddLine(this RectTransform page, string name, float height)
    {
        var row = page.Box(name, 0f, height);
        // Without a transition the line can be selected but does not change its look as a button
        // would.
        row.SceneObject.Add<Selectable>().TransitionType = Selectable.Transition.None;
        row.SceneObject.Add<ZuNavigable>();
        return row;
    }
}
