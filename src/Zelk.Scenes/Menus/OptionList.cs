namespace Zelk.Scenes;

/// <summary>The list of values that opens over a setting.</summary>
internal static class OptionList
{
    private const float Width = 230f, RowHeight = 32f, Everywhere = 4000f;
    private const int MostRows = 9;

    /// <summary>Above and below the rows, where arrows tell that there are more.</summary>
    private const float Ends = 14f;

    public static readonly string Guid = ContentGuid.Of("Option list");

    public static void Register() => ContentStore.AddTemplate("menus", "Option list", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Option list", typeof(RectTransform));
        root.Layer = Layers.UITop;
        var list = root.RectTransform!;
        list.Pivot = At.Top;
        list.SizeDelta = new Vector2(Width, RowHeight);
        // Over the value, so that the name stays in sight.
        list.AnchorMin = list.AnchorMax = At.Right;
        list.AnchoredPosition = new Vector2(-Width / 2f - 8f, 0f);
        var canvas = root.Add<Canvas>();
        // Over the menu, which lies in the same plane.
        canvas.OverrideSorting = true;
        (canvas.SortingLayer, canvas.SortingOrder) = (SortingLayers.UITop, 1);
        var popout = root.Add<ZuNavigableOptionPopout>();
        (popout.offsetPerItemDefault, popout.offsetPerItemScaled) = (RowHeight, RowHeight * 1.4f);
        popout.maxVisibleCount = MostRows;

        var around = list.Box("Around", Everywhere, Everywhere);
        around.SceneObject.Add<NonDrawingGraphic>();
        around.SceneObject.Tag = Tags.InvisibleBacking;
        var ground = list.Fill("Ground", -6f, -Ends, -6f, -Ends).Panel(MenuColor.Accent, 2f, slant: 3f);
        ground.SceneObject.Get<SlantedRectangle>()!.Color = Color.White;

        popout.moreAbove = AddHint(list, "More above", 1f, 0f);
        popout.moreBelow = AddHint(list, "More below", 0f, 180f);
        var rows = list.Fill("Rows");
        rows.Pivot = At.Top;
        var chosen = AddRow(rows, "Chosen");
        var light = chosen.Shape(MenuColor.Accent, glow: 1.2f);
        light.RaycastTarget = false;
        popout.selectedItemBacking = chosen;
        AddRow(rows, "Value").Label("", 16f, TextAlignment.Center);
        return root;
    }

    /// <summary>A small arrow between the last row that is shown and the edge of the list.</summary>
    private static SceneObject AddHint(RectTransform list, string name, float edge, float angle)
    {
        const float size = 8f, past = Ends / 2f;
        return list.Arrow(name, size, angle, 0f, edge * 2f * past - past, new Vector2(0.5f, edge)).SceneObject;
    }

    private static RectTransform AddRow(RectTransform rows, string name) => rows.Fill(name, Area.Top(RowHeight, -RowHeight / 2f));
}
