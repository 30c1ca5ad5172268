/*
 * Registers the template of the tip under Guid, by which SettingParts.Tip loads it for each
 * control. Build makes an inset text on a translucent ground.
 */
namespace Zelk.Scenes;

/// <summary>What is said of the selected setting, at the foot of the screen.</summary>
internal static class SettingTip
{
    public static readonly string Guid = ContentGuid.Of("Setting tip");

    private const float Size = 13f;

    public static void Register() => ContentStore.AddTemplate("menus", "Setting tip", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Setting tip", typeof(RectTransform)) { Layer = Layers.UITop };
        var place = root.RectTransform!;
        // As high as the foot, 38, and moved by half of that, -19.
        place.Take(Area.Bottom(SettingsScreen.FootHeight, -SettingsScreen.FootHeight / 2f));
        // The ground takes no raycasts, so it does not catch clicks meant for what lies beneath.
        var ground = place.Shape(MenuColor.Deep, 6f);
        (ground.Color, ground.RaycastTarget) = (ground.Color.WithAlpha(0.8f), false);
        var words = place.Fill("Words", 16f, 2f, 16f, 2f);
        root.Add<ZuTooltipPopout>().text = words.Label("", Size, TextAlignment.Left, MenuColor.Soft);
        words.Wrap(Size);
        return root;
    }
}
