/*
 * Lays out buttons by hand on a canvas and checks which one a directional step, or the opening of
 * a group, leads to. The constructor makes one menu of 1000 by 1000; Group hangs groups on it and
 * Thing hangs navigable buttons in a group, so a test is mostly a list of places. Most tests ask
 * FindNavigable or GetDefaultNavigable directly, while the last one sends a real move event
 * through UiEvents. The host comes first and is disposed after the test, as the scene objects live
 * in it.
 */
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Where steps lead between things on a screen.</summary>
public sealed class NavigationTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly ZelkMenu _menu;
    /// <summary>
    /// Serves only as the source that the submit and move events must name. Field initialisers run
    /// from top to bottom, so the host already stands when this scene object is made.
    /// </summary>
    private readonly EventSystem _system = new SceneObject("events", typeof(EventSystem)).Get<EventSystem>()!;

    public NavigationTests() => _menu = UiBuilder.Canvas().Add<ZelkMenu>("Menu", 0f, 0f, 1000f, 1000f);

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The first thing in a row is where the step starts, and the numbers are x and y of squares of
    /// 100. In the first row b begins at 230 and a ends at 200, so b shares no column with a and
    /// loses to c, though both are 110 below. In the ties both candidates are equally far aside: 40
    /// for high and low, 60 for left and right.
    /// </summary>
    [Theory]
    // A column, with something beside it that is nearer but not in line.
    [InlineData(MoveDirection.Down, "c", "a 100 220", "b 230 110", "c 100 110", "d 100 0")]
    [InlineData(MoveDirection.Up, null, "a 100 220", "c 100 110")]
    [InlineData(MoveDirection.Right, "near", "a 0 100", "far 400 100", "near 200 100")]
    // Equally good: the higher one to the sides, the left one up and down.
    [InlineData(MoveDirection.Right, "high", "a 0 100", "low 200 60", "high 200 140")]
    [InlineData(MoveDirection.Up, "left", "a 200 0", "right 260 200", "left 140 200")]
    // Nothing in line: what is near and least aside.
    [InlineData(MoveDirection.Right, "b", "a 0 0", "b 200 150", "c 200 500")]
    public void Steps_lead_to_what_lies_in_the_direction(MoveDirection direction, string? expected, params string[] things)
    {
        // One group holds them all, so that only place and direction decide and no preference
        // between groups comes in.
        var group = Group(0);
        var made = things.Select(thing => thing.Split(' ')).Select(t => Thing(group, t[0], int.Parse(t[1]), int.Parse(t[2]))).ToArray();
        Assert.Equal(expected, made[0].FindNavigable(direction)?.Name);
    }

    [Fact]
    public void Groups_can_be_preferred_and_closed()
    {
        // The argument becomes the Order of the group, and this is the number by which Prefer
        // below names a group.
        var (left, middle, right) = (Group(0), Group(1), Group(2));
        var start = Thing(left, "start", 0, 100);
        var near = Thing(middle, "near", 200, 100);
        var far = Thing(right, "far", 400, 300);
        Assert.Same(near, start.FindNavigable(MoveDirection.Right));
        // A step from another group must now pass over near, so the farther and higher button wins
        // although near is exactly in line.
        near.disableHorizontalNavigabilityFromDifferentGroup = true;
        Assert.Same(far, start.FindNavigable(MoveDirection.Right));
        near.disableHorizontalNavigabilityFromDifferentGroup = false;

        // The 2 is the Order of the group on the right. The preference outweighs both distance and
        // line.
        start.Group!.Prefer(MoveDirection.Right, 2);
        Assert.Same(far, start.FindNavigable(MoveDirection.Right));
        // A preferred group with nothing visible in it does not block the way: the search falls
        // back to the other groups.
        far.Visible = false;
        Assert.Same(near, start.FindNavigable(MoveDirection.Right));
        // Now the fallback is forbidden. The preference for group 2 has only a hidden button to
        // offer, so the step leads nowhere, though near is still visible.
        start.Group.Prefer(MoveDirection.Right, ZuNavigableGroup.OnlyPreferredGroups);
        Assert.Null(start.FindNavigable(MoveDirection.Right));
    }

    [Fact]
    public void A_group_begins_where_the_player_was_or_at_what_stands_out_or_at_the_top()
    {
        var group = Group(0);
        var (low, high) = (Thing(group, "low", 0, 0), Thing(group, "high", 0, 200));
        var record = group.group!;
        // Nothing has been selected and nothing stands out yet, so height decides: 200 against 0.
        Assert.Same(high, record.GetDefaultNavigable());
        low.forceExpanded = true;
        Assert.Same(low, record.GetDefaultNavigable());
        // The last selection outranks forceExpanded, which low still has.
        high.BecomeSelectedImmediate();
        Assert.Same(high, record.GetDefaultNavigable());
        // A remembered button that can not be used is passed over, and the next rule, what stands
        // out, decides again.
        high.Selectable!.Interactable = false;
        Assert.Same(low, record.GetDefaultNavigable());
    }

    [Fact]
    public void The_button_that_led_away_is_where_one_comes_back_to()
    {
        var group = Group(0);
        var (low, high) = (Thing(group, "low", 0, 0), Thing(group, "high", 0, 200));
        // This component is what makes the submit count as leading away. The second button has
        // none.
        low.SceneObject.Add<GameStateButton>();
        ((Button)low.Selectable!).OnSubmit(new BaseEventData(_system));
        Assert.Same(low, Reopened());
        // The memory serves for one return. At the second opening the group begins at the top
        // again.
        Assert.Same(high, Reopened());

        ZuNavigable? Reopened()
        {
            // Switching the menu off and on stands for leaving the screen and coming back.
            _menu.SceneObject.SetActive(false);
            _menu.SceneObject.SetActive(true);
            return group.group!.GetDefaultNavigable();
        }
    }

    [Fact]
    public void Whoever_wants_a_step_takes_it_but_not_from_above_the_group()
    {
        var above = new SceneObject("above", _menu.Transform, typeof(RectTransform)).Add<Taker>();
        var group = Group(0);
        // The taker is now an ancestor of the group, and thus also of both buttons. A search for
        // handlers that did not stop at the group would find it, and b would not be selected.
        group.Transform.SetParent(above.Transform);
        var (a, b) = (Thing(group, "a", 0, 0), Thing(group, "b", 200, 0));
        Move(a);
        Assert.True(b.IsSelected);

        // The same handler on the button itself gets the step first and uses it up, so the
        // selection stays.
        a.SceneObject.Add<Taker>();
        Move(a);
        Assert.True(a.IsSelected);

        void Move(ZuNavigable from)
        {
            // Each move starts from a fresh selection, as the move before may have gone to b.
            from.BecomeSelectedImmediate();
            UiEvents.Execute(from.SceneObject, new AxisEventData(_system) { MoveDirection = MoveDirection.Right }, UiEvents.Move);
        }
    }

    private ZuNavigableGroup Group(int order)
    {
        var group = _menu.Add<ZuNavigableGroup>($"group {order}", 0f, 0f, 1000f, 1000f);
        group.Order = order;
        return group;
    }

    private static ZuNavigable Thing(ZuNavigableGroup group, string name, float x, float y)
    {
        var thing = group.Add<ZuNavigableButton>(name, x, y, 100f, 100f);
        return thing.SceneObject.Add<ZuNavigable>();
    }

    private sealed class Taker : Component, INavigableMoveHandler
    {
        /// <summary>
        /// Using the event without selecting anything makes a taken step visible as a selection
        /// that has not moved.
        /// </summary>
        public void OnNavigableMove(ZuNavigable navigable, AxisEventData eventData) => eventData.Use();
    }
}
