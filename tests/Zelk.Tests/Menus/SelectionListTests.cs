/*
 * Checks the scrolling list in two layers: SelectionList, which holds items, a target and a
 * current position, and ZuSelectionListDisplay, which turns that position into views made from
 * templates. The list tests step the host and call Update by hand; the display tests set a
 * position and call UpdateList, then look at the active views. Display builds a view of 300 by 400
 * with two templates of height 100, and Row decides which items a template fits and counts setups.
 */
using Zelk.UI;

namespace Zelk.Tests.Menus;

public sealed class SelectionListTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly SelectionList _list = new();

    public SelectionListTests()
    {
        // Numbers equal indices, so a test can tell from an item where it stands.
        for (var i = 0; i < 10; i++) _list.items.Add(new Item(i));
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_step_at_the_end_counts_only_while_the_list_catches_up()
    {
        _list.SnapToIndex(8);
        // This step goes from 8 to 9, the last item. The next one finds no item, but is still
        // accepted because the list is moving.
        Assert.True(_list.HandleMove(Vector2.UnitY));
        Assert.True(_list.HandleMove(Vector2.UnitY));
        while (!_list.IsAtRest)
        {
            _host.Step();
            _list.Update(Clock.UnscaledDelta);
        }
        Assert.False(_list.HandleMove(Vector2.UnitY));
        // A move this small does not count as a step.
        Assert.False(_list.HandleMove(new Vector2(0f, 0.0005f)));
        // Items 5 to 9 go while the target is 9. The next update has to pull the target back to 4,
        // the last one left.
        _list.items.RemoveRange(5, 5);
        _host.Step();
        _list.Update(Clock.UnscaledDelta);
        Assert.Equal(4, _list.targetPosition.index);
    }

    /// <summary>
    /// At 4.0 one item fills the view. At 4.3 items 4 and 5 share it, and at 3.7 items 3 and 4.
    /// </summary>
    [Theory]
    [InlineData(0.0, 1)]
    [InlineData(4.0, 1)]
    [InlineData(4.3, 2)]
    [InlineData(3.7, 2)]
    public void One_view_at_rest_and_two_on_the_way(double position, int views)
    {
        var display = Display(ZuSelectionListDisplay.DisplayType.FullRectSmoothTransition);
        _list.currentPosition = position;
        display.UpdateList(_list);
        Assert.Equal(views, display.ActiveItems.Count);
    }

    [Fact]
    public void A_thousand_items_need_as_many_views_as_fit()
    {
        for (var i = 10; i < 1000; i++) _list.items.Add(new Item(i));
        var display = Display(ZuSelectionListDisplay.DisplayType.FillViewportDown);
        // Each position is drawn in turn, so views that were not used again would pile up by the
        // hundreds.
        for (var i = 0; i < 990; i++)
        {
            _list.SnapToIndex(i);
            display.UpdateList(_list);
            Assert.Equal(i, ((Item)display.ActiveDisplayItem!.Item.item!).Number);
        }
        // 400 high, 100 each, and one more for the way from one to the next.
        Assert.InRange(display.Transform.ChildCount - 1, 4, 5);
    }

    [Fact]
    public void An_item_keeps_its_view_and_the_last_template_that_fits_shows_it()
    {
        var display = Display(ZuSelectionListDisplay.DisplayType.FillViewportDown);
        display.UpdateList(_list);
        // The counter is static and runs on through other tests, so only its growth from here is
        // compared.
        var (second, setups) = (display.ActiveItems[1], Row.Setups);
        _list.SnapToIndex(1);
        display.UpdateList(_list);
        // The lookup goes by the item: the wrapper passed in is a new one, and the view is found
        // all the same.
        Assert.Same(second, display.GetActiveItemDisplay(new ItemWithContext(_list.items[1])));
        // Moving down by one brings in one new item, so there is one setup; the views that stay
        // are not set up again.
        Assert.Equal(setups + 1, Row.Setups);

        // Both templates now fit item 2, and the later one wins. Until here special fitted no
        // item.
        display.templates[1].Get<Row>()!.IsFor = 2;
        display.UpdateList(_list);
        Assert.Equal("special", display.GetActiveItemDisplay(new ItemWithContext(_list.items[2]))!.Name);
        _list.UserControlEnabled = false;
        // Without this flag a list that takes no input would still be shown.
        display.displayNothingIfUserInputIsDisabled = true;
        display.UpdateList(_list);
        Assert.Empty(display.ActiveItems);
    }

    [Fact]
    public void The_next_item_fades_in_over_the_last()
    {
        var display = Display(ZuSelectionListDisplay.DisplayType.FullRectAlphaTransition);
        display.UpdateList(_list);
        // The first item has nothing to fade over and is there at once.
        Assert.Equal(1f, display.ActiveDisplayItem!.Group.Alpha);
        _list.SnapToIndex(5);
        Next();
        Assert.Equal(2, display.ActiveItems.Count);
        // With the step above this makes 13, after which the old view must be gone.
        for (var i = 0; i < 12; i++) Next();
        Assert.Single(display.ActiveItems);

        void Next()
        {
            _host.Step();
            display.UpdateList(_list);
        }
    }

    [Fact]
    public void Longer_items_push_the_others_on()
    {
        List<ZuSelectionListDisplay.ItemSizeOverride> longer = [new(2, 250f), new(5, 50f)];
        Assert.Equal(200f, ZuSelectionListDisplay.GetPositionForIndex(2, 100f, longer, out var size));
        Assert.Equal(250f, size);
        // Six items of 100 make 600. Item 2 adds 150 and item 5 takes away 50, so item 6 begins at
        // 700.
        Assert.Equal(700f, ZuSelectionListDisplay.GetPositionForIndex(6, 100f, longer, out _));
        // Places just before and after the borders: item 2 reaches from 200 to 450 and item 5 from
        // 650 to 700. A place on a border belongs to the item that begins there.
        float[] places = [0f, 199f, 201f, 449f, 451f, 650f, 700f];
        Assert.Equal([0, 1, 2, 2, 3, 5, 6], places.Select(place => ZuSelectionListDisplay.GetIndexForPosition(place, 100f, longer)));
    }

    [Fact]
    public void A_name_leads_everybody_to_the_same_list_which_moves_once_a_frame()
    {
        var (a, b) = (new SceneObject("a").Add<ZuSelectionListOverride>(), new SceneObject("b").Add<ZuSelectionListOverride>());
        a.listName = b.listName = "Suggestions";
        a.ActiveList.items.AddRange(_list.items);
        var display = Display(ZuSelectionListDisplay.DisplayType.FullRectSingle);
        display.ListOverride = a;
        a.ActiveList.targetPosition = 5;
        // Two components hold the same list in this frame. If each moved it, it would go twice as
        // far.
        _host.Step();
        var one = a.ActiveList.currentPosition;
        Assert.Same(a.ActiveList, b.ActiveList);
        Assert.Same(a.ActiveList, display.CurrentList);
        // The override keeps its place even when another list is passed in.
        display.UpdateList(_list);
        Assert.Same(a.ActiveList, display.CurrentList);

        // The measure for a single move: the same target and items, updated once with the same
        // time step.
        var alone = new SelectionList { targetPosition = 5 };
        alone.items.AddRange(_list.items);
        alone.Update(Clock.UnscaledDelta);
        Assert.Equal(alone.currentPosition, one);
        Assert.Null(ZuSelectionListOverride.GetOrCreateList(""));
    }

    /// <summary>
    /// The order of the templates matters, as the last that fits is taken: usual fits everything
    /// and special, with -1, nothing until a test changes it. They are switched off because they
    /// are only patterns for the views.
    /// </summary>
    private static ZuSelectionListDisplay Display(ZuSelectionListDisplay.DisplayType type)
    {
        var display = UiBuilder.Canvas().Add<ZuSelectionListDisplay>("list", 0f, 0f, 300f, 400f);
        display.displayType = type;
        display.templates = [.. new[] { "usual", "special" }.Select(name =>
        {
            var template = display.Add<Row>(name, 0f, 0f, 300f, 100f);
            template.IsFor = name == "usual" ? null : -1;
            template.SceneObject.SetActive(false);
            return template;
        })];
        return display;
    }

    private sealed record Item(int Number) : ISelectionListItem
    {
        public string Title => $"{Number}";
        public Texture2DAssetReference? DisplayTexture => null;
    }

    private sealed class Row : ZuSelectionListItemDisplay
    {
        public int? IsFor;

        public static int Setups { get; private set; }

        /// <summary>
        /// Without IsFor the item is compared with its own number and so fits. With 2, item 2 fits
        /// and item 3 does not.
        /// </summary>
        public override bool TemplateValidForItem(ItemWithContext item) => item.item is Item { Number: var number } && (IsFor ?? number) == number;

        /// <summary>
        /// A setup without an item is not counted, so emptying a view does not disturb the numbers.
        /// </summary>
        public override void Setup() => Setups += Item.item == null ? 0 : 1;
    }
}
