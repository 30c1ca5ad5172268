namespace Zelk.Tests.Engine;

public class WindowTests
{
    [Fact]
    public void A_window_without_a_screen_draws_with_a_real_context_and_can_be_opened_again()
    {
        for (var i = 0; i < 2; i++)
        {
            using var host = new TestHost(graphics: true);
            host.Step();
            Assert.True(Window.CanDraw);
            Assert.Equal(new Int2(640, 360), Window.Size);
        }
        Assert.False(Window.CanDraw);
    }
}
