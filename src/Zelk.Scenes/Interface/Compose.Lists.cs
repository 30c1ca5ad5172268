using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>Things beside and below each other, as many as there are.</summary>
public static partial class Compose
{
    /// <summary>Lays out what is put into the rectangle from top to bottom. The things keep their own heights.</summary>
    public static VerticalLayoutGroup Column(this RectTransform rect, float spacing)
    {
        var column = rect.SceneObject.Add<VerticalLayoutGroup>();
        column.Spacing = spacing;
        (column.ControlHeight, column.ExpandWidth) = (false, true);
        return column;
    }

    /// <summary>Lays out what is put into the rectangle from left to right, as high as the rectangle.</summary>
    public static HorizontalLayoutGroup Row(this RectTransform rect, float spacing)
    {
        var row = rect.SceneObject.Add<HorizontalLayoutGroup>();
        row.Spacing = spacing;
        row.ControlWidth = row.ControlHeight = row.ExpandHeight = true;
        row.ExpandWidth = false;
        return row;
    }

    /// <summary>A thing in a row, which gets its share of the width that is left.</summary>
    public static RectTransform Share(this RectTransform row, string name, float share)
    {
        var part = row.Box(name, 0f, 0f);
        part.SceneObject.Add<LayoutElement>().FlexibleWidth = share;
        return part;
    }

    /// <summary>Lets a column of any length scroll in the rectangle, fading at both ends. Put things into its content.</summary>
    public static CustomScrollRect ScrollingColumn(this RectTransform rect, float spacing)
    {
        const float fade = 14f;
        rect.SceneObject.Add<NonDrawingGraphic>();
        rect.SceneObject.Add<RectMask>().Softness = new Vector2(0f, fade);
        var content = rect.Box("Content", 0f, 0f, anchor: At.Top);
        content.Take(Area.Top(0f));
        content.Column(spacing).Padding = new Margins(0, 0, (int)fade, (int)fade);
        content.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        var view = rect.SceneObject.Add<CustomScrollRect>();
        view.content = content;
        (view.horizontal, view.scrollSensitivity) = (false, 30f);
        return view;
    }

    /// <summary>A thin bar on the right edge, as long as there is more than the list shows.</summary>
    public static void WithScrollbar(this CustomScrollRect list)
    {
        const float width = 4f, end = 8f;
        var rect = list.SceneObject.RectTransform!;
        var track = ((RectTransform)rect.Parent!).Fill("Scrollbar", Area.Right(width, 11f, rect.OffsetMin.Y + end, end));
        track.Shape(MenuColor.Edge, 2f, 0f).Color = Color.White.WithAlpha(0.3f);
        var handle = track.Fill("Handle");
        handle.Shape(MenuColor.White, 2f, 0f);
        var bar = track.SceneObject.Add<Scrollbar>();
        (bar.TransitionType, bar.Direction, bar.Handle) = (Selectable.Transition.None, SlideDirection.BottomToTop, handle);
        (list.VerticalScrollbar, list.VerticalScrollbarVisibility) = (bar, CustomScrollRect.ScrollbarVisibility.AutoHide);
    }

    /// <summary>Lets a long list scroll in the rectangle. It builds only the rows that are seen.</summary>
    public static (CustomScrollRect Scroll, ZuSelectionListDisplay Rows) ScrollingList(this RectTransform rect, float rowHeight)
    {
        rect.SceneObject.Add<NonDrawingGraphic>();
        rect.SceneObject.Add<RectMask>().Softness = new Vector2(0f, 8f);
        var items = rect.Box("Items", 0f, 0f, anchor: At.TopLeft);
        items.Take(Area.Top(0f));
        var scroll = rect.SceneObject.Add<CustomScrollRect>();
        scroll.content = items;
        (scroll.horizontal, scroll.scrollSensitivity) = (false, 30f);
        var rows = items.SceneObject.Add<ZuSelectionListDisplay>();
        (rows.displayType, rows.defaultHeight) = (ZuSelectionListDisplay.DisplayType.FillVisibleDown, rowHeight);
        // Steps lead only to what is there.
        (rows.container, rows.ViewportTransform) = (items, rect);
        rows.extendRange = new IntRange(-1, 1);
        return (scroll, rows);
    }
}
