/*
 * Checks the window with and without real graphics, and the safe area with its override.
 */
namespace Zelk.Tests.Engine;

public class WindowTests
{
    [Fact]
    public void A_window_without_a_screen_draws_with_a_real_context_and_can_be_opened_again()
    {
        for (var i = 0; i < 2; i++)
        {
            // Disposed at the end of each round, so the second round opens a window after the
            // first was closed.
            using var host = new TestHost(graphics: true);
            host.Step();
            Assert.True(Window.CanDraw);
            Assert.Equal(new Int2(640, 360), Window.Size);
        }
        Assert.False(Window.CanDraw);
    }

    [Fact]
    public void The_safe_area_can_be_set_for_a_screen_that_is_not_at_hand()
    {
        using var host = new TestHost();
        Assert.Equal(new Rect(0, 0, 1280, 720), Window.SafeArea);
        Window.SafeAreaOverride = new Rect(40, 0, 1200, 720);
        // The override replaces the full window of 1280 by 720 that was reported before.
        Assert.Equal(40f, Window.SafeArea.x);
    }
}
