/*
 * Throws, holds and wheels a long song list with a simulated mouse and checks where it comes to
 * rest. The constructor runs before each test and leaves the list on item 100 with the pointer
 * over its column, so the expected numbers count from there. Drag leaves the button pressed, and
 * the test decides when to let go.
 */
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>A long list under the mouse.</summary>
public sealed class ListScrollTests : IDisposable
{
    private readonly MenuStage _stage = new();

    public ListScrollTests()
    {
        GameStates.LevelSelect.BecomeActive();
        _stage.Settle();
        List.SnapToIndex(100);
        Move(MenuPlayer.PlaceOf(_stage.Songs.Column.SceneObject));
    }

    private SelectionList List => _stage.Songs.ActiveList;

    private Mouse Mouse => _stage.Host.Mouse;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Thrown_it_lands_on_an_item_without_a_step_back()
    {
        Drag(10);
        Mouse.Buttons[0].Release();
        var (last, landed) = (Place, 0);
        for (var i = 0; i < 600; i++)
        {
            _stage.Host.Step();
            // A slip back of 0.002 is allowed for rounding. The upper bound of 999 is merely out
            // of reach.
            Assert.InRange(Place, last - 0.002f, 999f);
            // Keeps the last frame that still moved the list by more than 0.001, which is when it
            // landed.
            if (Place > last + 0.001f) landed = i;
            last = Place;
        }
        Assert.InRange(last, 102f, 130f);
        Assert.Equal(MathF.Round(last), last);
        Assert.InRange(landed, 10, 300);
    }

    [Fact]
    public void Held_still_before_it_is_let_go_it_stays()
    {
        Drag(10);
        // Three frames without movement use up the speed of the drag, so letting go must not throw
        // the list.
        _stage.Host.Step(3);
        var held = Place;
        Mouse.Buttons[0].Release();
        _stage.Host.Step(60);
        Assert.InRange(Place, held - 0.5f, held + 0.5f);
        Assert.True(List.IsAtRest);
    }

    [Fact]
    public void A_step_stops_a_throw()
    {
        Drag(10);
        Mouse.Buttons[0].Release();
        _stage.Host.Step(2);
        // Read before the step, since the step itself moves the target.
        var chosen = List.targetPosition.index + 1;
        List.HandleMove(Vector2.UnitY);
        _stage.Host.Step(60);
        Assert.InRange(Place, chosen - 1, chosen + 1);
        Assert.True(List.IsAtRest);
        Assert.Equal(0f, _stage.Songs.DragHandler.Velocity);
    }

    /// <summary>
    /// Turning the wheel towards the negative goes down the list: -3 leads from 100 to 103. Half a
    /// notch moves nothing, and 40 at once count as 5.
    /// </summary>
    [Theory]
    [InlineData(-3f, 103)]
    [InlineData(3f, 97)]
    [InlineData(-0.5f, 100)]
    [InlineData(-40f, 105)]
    public void The_wheel_moves_an_item_a_notch_and_never_runs_away(float notches, int expected)
    {
        Mouse.Wheel.Report(new Vector2(0f, notches));
        _stage.Host.Step(40);
        Assert.Equal(expected, List.targetPosition.index);
    }

    /// <summary>
    /// Index and offset make one number, so that item 102 with an offset of 0.25 is at 102.25 and
    /// movement can be compared across items.
    /// </summary>
    private float Place => List.currentPosition.index + List.currentPosition.offset;

    private void Drag(int frames)
    {
        Mouse.Buttons[0].Press();
        _stage.Host.Step(2);
        // Each frame moves the pointer 12 units up, so ten frames drag 120.
        for (var i = 0; i < frames; i++) Move(Mouse.Position + new Vector2(0f, 12f));
    }

    private void Move(Vector2 place)
    {
        // The difference is worked out before Report is entered, while Mouse.Position is still the
        // old place.
        Mouse.Report(place, place - Mouse.Position);
        _stage.Host.Step();
    }
}
