/*
 * Checks the scrolling list: flings, drags past the edge, nested lists, following the selection,
 * scrollbar room and scrolling to a target. MakeList builds a vertical list with a view of 200 by
 * 200, whose content hangs from its top left corner, so the content's Y is the distance scrolled
 * down. AddRow places rows in the same coordinates, and Drag plays the pointer callbacks in their
 * proper order. A row or target is centred by scrolling to its middle minus 100, half the view.
 */
using Zelk.UI;

namespace Zelk.Tests.UI;

public class ScrollViewTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly EventSystem _events = UiBuilder.EventSystem();
    private readonly Canvas _canvas = UiBuilder.Canvas();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Speed falls to 0.135 of itself per second, so the whole way is 1000 / -ln(0.135), about 499.
    /// Even at 144 frames per second, 600 frames last over 4 seconds, which leaves far less than
    /// the tolerance of 1.
    /// </summary>
    [Theory]
    [InlineData(30.0)]
    [InlineData(144.0)]
    public void A_fling_ends_at_the_same_place_at_any_frame_rate(double framesPerSecond)
    {
        var list = MakeList(_canvas, contentHeight: 5000f);
        list.SetContentAnchoredPosition(new Vector2(0f, 1000f));
        list.Velocity = new Vector2(0f, 1000f);
        _host.Step(600, 1.0 / framesPerSecond);
        Assert.Equal(1000f + 1000f / -MathF.Log(0.135f), list.content!.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void Pulled_past_its_edge_it_follows_less_and_springs_back()
    {
        var list = MakeList(_canvas, contentHeight: 1000f);
        var drag = Drag(list, new Vector2(0f, -100f));
        var pulled = list.content!.AnchoredPosition.Y;
        // The pointer moved 100 units past the top, but the content may follow by 30 to 60 at
        // most.
        Assert.InRange(pulled, -60f, -30f);
        Assert.False(drag.EligibleForClick);

        list.OnEndDrag(drag);
        _host.Step(120);
        Assert.Equal(0f, list.content.AnchoredPosition.Y, 0.01f);
        Assert.True(float.IsFinite(list.VerticalNormalizedPosition));
    }

    /// <summary>
    /// The pager takes the drag when it goes further sideways than up or down. A tie stays with the
    /// inner list.
    /// </summary>
    [Theory]
    [InlineData(20f, 10f, true)]
    [InlineData(10f, 20f, false)]
    [InlineData(15f, 15f, false)]
    public void A_drag_across_the_list_moves_the_pager_around_it(float x, float y, bool movesPager)
    {
        var pager = MakeList(_canvas, contentHeight: 200f);
        (pager.horizontal, pager.vertical) = (true, false);
        pager.content!.SizeDelta = new Vector2(2000f, 200f);
        // Both contents start away from their edges, so a drag in either direction has room to
        // move them.
        pager.SetContentAnchoredPosition(new Vector2(-500f, 0f));
        var list = MakeList(pager.content, contentHeight: 1000f);
        list.SetContentAnchoredPosition(new Vector2(0f, 300f));
        Drag(list, new Vector2(x, y));
        Assert.Equal(movesPager, pager.content.AnchoredPosition.X != -500f);
        Assert.Equal(movesPager, list.content!.AnchoredPosition.Y == 300f);
    }

    [Fact]
    public void What_was_stepped_to_stays_in_the_middle_until_the_wheel_turns()
    {
        var list = MakeList(_canvas, contentHeight: 1000f);
        var row = AddRow(list, 500f);
        _events.SetSelectedObject(row.SceneObject);
        _host.Step(120);
        // The row starts at 500 and is 30 high, so its middle is at 515 and the list rests at 415.
        Assert.Equal(500f + 15f - 100f, list.content!.AnchoredPosition.Y, 0.2f);

        list.OnScroll(new PointerEventData(_events) { ScrollDelta = new Vector2(0f, 1f) });
        // Turning the wheel clears the selection, which would otherwise pull the list back to the
        // row.
        Assert.Null(_events.SelectedObject);
        Assert.Equal(Clock.Frame, CustomScrollRect.LastUsedScrollOnFrame);
    }

    [Theory]
    [InlineData(true, 515f - 100f)]
    [InlineData(false, 0f)]
    public void It_begins_at_the_selection_or_at_the_top(bool selects, float expected)
    {
        var list = MakeList(_canvas, contentHeight: 1000f);
        // The list is prepared while inactive, since both the jump to the top and the one to the
        // selection belong to enabling. One step later it must already be there, without gliding.
        list.SceneObject.SetActive(false);
        list.snapToTopOnEnable = true;
        list.content!.AnchoredPosition = new Vector2(0f, 700f);
        if (selects) _events.SetSelectedObject(AddRow(list, 500f).SceneObject);
        list.SceneObject.SetActive(true);
        _host.Step();
        Assert.Equal(expected, list.content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>
    /// Content 15 units taller than the view does not yet bring up the bar. At 400 it does, and the
    /// view gives up the bar's 10 units and the spacing of 5, leaving 185.
    /// </summary>
    [Theory]
    [InlineData(215f, false, 200f)]
    [InlineData(400f, true, 185f)]
    public void A_scrollbar_that_is_not_needed_gives_its_room_back(float contentHeight, bool shown, float viewWidth)
    {
        var list = MakeList(_canvas, contentHeight);
        list.Viewport = list.Add<RectTransform>("viewport", 0f, 0f, 200f, 200f);
        list.content!.SetParent(list.Viewport);
        var bar = list.Add<Scrollbar>("bar", 190f, 0f, 10f, 200f);
        list.VerticalScrollbar = bar;
        list.VerticalScrollbarVisibility = CustomScrollRect.ScrollbarVisibility.AutoHideAndExpandViewport;
        list.VerticalScrollbarSpacing = 5f;
        _host.Step(3);
        Assert.Equal(shown, bar.SceneObject.ActiveSelf);
        Assert.Equal(viewWidth, list.Viewport.Rect.width);
    }

    [Fact]
    public void It_glides_to_a_target_and_forgets_it()
    {
        var list = MakeList(_canvas, contentHeight: 1000f);
        // The rectangle reaches from -630 to -600, so its middle lies 615 below the top and the
        // list ends at 515. The target is cleared on arrival, or it would hold the list there.
        list.TargetContentRect = new Rect(0f, -630f, 200f, 30f);
        _host.Step(120);
        Assert.Equal(615f - 100f, list.content!.AnchoredPosition.Y, 0.2f);
        Assert.Null(list.TargetContentRect);

        // Axis 1 is the vertical one.
        list.SnapToPosition(1, 300f);
        _host.Step(300);
        Assert.Equal(300f, list.content.AnchoredPosition.Y, 2f);
    }

    [Fact]
    public void A_list_can_be_scrolled_to_its_end_as_soon_as_it_is_filled()
    {
        var list = MakeList(_canvas, contentHeight: 0f);
        // The group places the rows but leaves their height of 30 alone, which makes the total 20
        // * 30 = 600.
        list.content!.SceneObject.Add<VerticalLayoutGroup>().ControlHeight = false;
        list.content.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        for (var i = 0; i < 20; i++) AddRow(list, 0f);
        // No frame has passed since the rows were added, so the setter has to work with the new
        // height of 600 and not the initial 0. The end then lies at 600 - 200 = 400.
        list.VerticalNormalizedPosition = 0f;
        Assert.Equal(20f * 30f - 200f, list.content.AnchoredPosition.Y, 0.1f);
    }

    private static CustomScrollRect MakeList(Component parent, float contentHeight)
    {
        var list = parent.Add<CustomScrollRect>("list", 100f, 100f, 200f, 200f);
        list.horizontal = false;
        list.content = list.Add<RectTransform>("content", 0f, 0f, 200f, contentHeight);
        list.content.AnchorMin = list.content.AnchorMax = list.content.Pivot = new Vector2(0f, 1f);
        // Set after the anchors and pivot, because the position is measured from them.
        list.content.AnchoredPosition = Vector2.Zero;
        return list;
    }

    private static Selectable AddRow(CustomScrollRect list, float fromTop)
    {
        var row = list.content!.Add<Selectable>("row", 0f, 0f, 200f, 30f);
        row.RectTransform.AnchorMin = row.RectTransform.AnchorMax = row.RectTransform.Pivot = new Vector2(0f, 1f);
        row.RectTransform.AnchoredPosition = new Vector2(0f, -fromTop);
        return row;
    }

    private PointerEventData Drag(CustomScrollRect list, Vector2 by)
    {
        // A step first lets the layout settle before the drag measures the content.
        _host.Step();
        var start = new Vector2(150f, 150f);
        var drag = new PointerEventData(_events) { Position = start, Delta = by, EligibleForClick = true };
        list.OnPotentialDrag(drag);
        list.OnBeginDrag(drag);
        // The position changes between OnBeginDrag and OnDrag, so the list sees the whole way as
        // movement. The drag is left open, and callers that want the release call OnEndDrag
        // themselves.
        drag.Position = start + by;
        list.OnDrag(drag);
        return drag;
    }
}
