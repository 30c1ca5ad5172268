/*
 * Checks that the countdown ring appears when a pause is about to end, shrinks with the time left,
 * and goes away.
 */
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

public class PauseCountdownTests
{
    [Fact]
    public void A_ring_shows_how_long_a_pause_still_lasts()
    {
        using var host = new TestHost(graphics: true);
        GameTuning.Load();
        GameLook.Load();
        SceneObject.Instantiate(ContentStore.Load<SceneObject>("menus", "Play")!);
        host.Step();
        Assert.False(Track.Instance!.unpauseCountdownCircle!.Enabled);

        Track.unpauseAtTime = Clock.UnscaledTime + Track.UnpauseDuration;
        host.Step(seconds: 0.4);
        host.Step();
        Picture.Keep("countdown");
        // The fill is the share of time left, after 0.4 s and one more frame.
        Assert.InRange(Track.Instance.unpauseCountdownCircle.RadialFillAmount, 0.55f, 0.6f);
        host.Step(seconds: 0.7);
        Assert.False(Track.Instance.unpauseCountdownCircle.Enabled);
    }
}
