namespace Zelk.Scenes;

/// <summary>The list that opens over the page of looks, with everything of one kind.</summary>
internal static class LookList
{
    private const float Height = 348f, Head = 34f, Foot = 8f;

    public static readonly string Guid = ContentGuid.Of("Look list");

    public static void Register() => ContentStore.AddTemplate("menus", "Look list", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Look list", typeof(RectTransform)) { Layer = Layers.UITop };
        var place = root.RectTransform!;
        place.Take(Area.Bottom(Height, -Height / 2f));
        place.OverPage();
        // Hardly slanted, or its rows would stand out of it.
        place.Panel(MenuColor.Accent, slant: 1f);
        root.Get<SlantedRectangle>()!.Color = Color.White;
        var popout = root.Add<ZuDropdownPopout>();
        var title = place.Fill("Title", Area.Top(Head, 0f, 30f, 18f));
        popout.title = title.Label("", 15f, color: MenuColor.Accent);

        var (_, display) = place.Fill("View", 10f, Foot, 10f, Head).ScrollingList(LookRow.Height);
        popout.listDisplay = display;
        var size = root.Add<FitsList>();
        size.display = display;
        (size.around, size.most) = (Head + Foot, Height);
        return root;
    }

    /// <summary>Draws a panel over all that its page holds.</summary>
    internal static void OverPage(this RectTransform panel)
    {
        var canvas = panel.SceneObject.Add<Canvas>();
        canvas.OverrideSorting = true;
        (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayers.UI, 1);
    }
}
