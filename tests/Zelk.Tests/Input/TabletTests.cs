/*
 * Feeds a touch with two states at once and checks that they come out one per frame, first Began
 * and then Moved, and that the touch is gone a step after stillActive is cleared.
 */
namespace Zelk.Tests.Input;

public class TabletTests
{
    [Fact]
    public void A_finger_that_came_and_moved_at_once_has_come_first()
    {
        using var host = new TestHost();
        var finger = WacomMultiTouch.AddActiveTouch(1, 1);
        finger.touchesStates.Add(new WacomMultiTouch.WMTU_TouchData { X = 0.5f, Y = 0.25f, TouchState = 1 });
        finger.touchesStates.Add(new WacomMultiTouch.WMTU_TouchData { X = 0.5f, Y = 0.25f, TouchState = 2 });
        host.Step();
        // y is turned over: 0.25 from the top gives (1 - 0.25) * 720 = 540.
        Assert.Equal((TouchPhase.Began, new Vector2(640f, 540f)), Only());
        Assert.Equal(TouchPhase.Began, Only().Phase);
        host.Step();
        Assert.Equal(TouchPhase.Moved, Only().Phase);
        finger.stillActive = false;
        host.Step();
        Assert.Empty(WacomMultiTouch.Touches);

        (TouchPhase Phase, Vector2) Only() => (WacomMultiTouch.Touches.Single().phase, WacomMultiTouch.Touches.Single().position);
    }
}
