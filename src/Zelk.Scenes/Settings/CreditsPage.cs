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
    }

    /// <summary>Steps lead from title to title, and the page goes along.</summary>
    private static SceneObject AddTitle(RectTransform page)
    {
        var row = page.Box("Title", 0f, 28f);
        row.SceneObject.Add<Selectable>().TransitionType = Selectable.Transition.None;
        row.SceneObject.Add<ZuNavigable>();
        row.Fill("Text").Label("", 16f, color: MenuColor.Accent);
        row.SceneObject.SetActive(false);
        return row.SceneObject;
    }

    private static SceneObject AddName(RectTransform page)
    {
        var row = page.Box("Name", 0f, 18f);
        row.Label("", TextSize, TextAlignment.TopLeft, MenuColor.Soft);
        var text = row.SceneObject.Get<CustomUIText>()!;
        text.Wraps = true;
        row.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        row.SceneObject.SetActive(false);
        return row.SceneObject;
    }
}
