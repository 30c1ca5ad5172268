/*
 * Fills the panel with the level number, the experience bar and the award text, and hands each to
 * the UnlockProgressionDisplay or LevelUpLight on the panel's own object, which hold them for use
 * at run time.
 */
namespace Zelk.Scenes;

/// <summary>The player's level, and the bar into which claimed experience is counted.</summary>
internal static class LevelPanel
{
    private const float Side = 22f;

    public static void Add(RectTransform panel)
    {
        var display = panel.SceneObject.Add<UnlockProgressionDisplay>();
        var number = Line("Number", 14f, 34f);
        var level = number.Label("Results_Level", 28f);
        level.ParameterType = TranslatedText.ParamType.Int;
        display.levelTexts = [level];
        KeyCount.Add(panel, display, Vector2.One, new Vector2(-Side - 20f, -31f));
        var rise = panel.SceneObject.Add<LevelUpLight>();
        (rise.number, rise.light) = (number, panel.Edge(MenuColor.Fresh, slant: 3f));
        // Alpha zero hides the edge until something raises it through the reference kept in
        // LevelUpLight.
        rise.light.Color = rise.light.Color.WithAlpha(0f);

        var bar = Line("Bar", 56f, 12f);
        bar.Trough();
        display.filledBar = bar.Fill("Filled");
        display.filledBar.Shape(MenuColor.Accent, 5f, 5f, glow: 1.5f).RaycastTarget = false;
        display.progressNumbersText = Line("Progress", 72f, 20f).Label("Results_Progress", 13f, color: MenuColor.Soft);
        // It lies on the same strip as the progress numbers, 72 down and 20 high. The group sits
        // on the parent of the label, so its alpha fades the award alone.
        var award = Line("Award", 72f, 20f);
        display.awardSectionCanvasGroup = award.SceneObject.Add<CanvasGroup>();
        display.expAwarded = award.Fill("Experience").Label("Results_Award", 17f, TextAlignment.CaplineRight, MenuColor.Fresh);

        RectTransform Line(string name, float top, float height) => panel.Fill(name, Area.Top(height, top, Side, Side));
    }
}
