/*
 * Checks parts of screens on a bare TestHost, with scene objects built by hand.
 * OrientationSwitcher must leave exactly one layout active for the window's shape and set the
 * canvas scaler to suit. UIFader and UIObjectMover must begin at their starting values when their
 * object is activated and end exactly on their targets.
 */
using Zelk.Services;
using Zelk.UI;

namespace Zelk.Tests.Online;

/// <summary>What the publisher's screens are made of.</summary>
public sealed class ScreenPartsTests
{
    /// <summary>
    /// A 4:3 window gets the tablet layout only if the screen has one, and otherwise the landscape
    /// one. A square counts as landscape, and an upright tablet uses the portrait layout.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, true, "Landscape", 0.2f)]
    [InlineData(1080, 2400, true, "Portrait", 0.8f)]
    [InlineData(2048, 1536, true, "LandscapeTablet", 0.2f)]
    [InlineData(2048, 1536, false, "Landscape", 0.2f)]
    [InlineData(900, 900, false, "Landscape", 0.2f)]
    [InlineData(1536, 2048, true, "Portrait", 0.8f)]
    public void One_layout_is_shown_for_each_shape_of_window(int width, int height, bool hasTablet, string shown, float match)
    {
        using var host = new TestHost();
        var screen = new SceneObject("Screen", typeof(RectTransform), typeof(CanvasScaler));
        string[] names = ["Landscape", "Portrait", .. hasTablet ? ["LandscapeTablet"] : Array.Empty<string>()];
        foreach (var name in names) _ = new SceneObject(name, screen.Transform, typeof(RectTransform));
        var switcher = screen.Add<OrientationSwitcher>();
        // The size changes after the switcher was added, so the switcher has to follow the change.
        screen.RectTransform!.SizeDelta = new Vector2(width, height);
        Assert.Equal([shown], names.Where(name => screen.Transform.FindChild(name)!.SceneObject.ActiveSelf));
        Assert.Equal((match, match > 0.5f ? switcher.portraitRR : switcher.landscapeRR),
            (switcher.canvasScalar!.MatchWidthOrHeight, switcher.canvasScalar.ReferenceResolution));
    }

    [Fact]
    public void Parts_come_in_softly_and_arrive_exactly()
    {
        using var host = new TestHost();
        var part = new SceneObject("Part", typeof(CanvasGroup));
        // Inactive while the fields are filled, so that both components see their settings when
        // they are activated.
        part.SetActive(false);
        var (fader, mover) = (part.Add<UIFader>(), part.Add<UIObjectMover>());
        (fader._canvasGroup, fader._delayBeforeStart) = (part.Get<CanvasGroup>(), 0.5f);
        (mover._startPoint, mover._endPoint, mover._movementDuration) = (new Vector3(8f, 0f, 0f), Vector3.Zero, 1f);
        part.SetActive(true);
        Assert.Equal((0f, 8f), (fader._canvasGroup!.Alpha, part.Transform.LocalPosition.X));
        // After 0.5 s the fader has just finished its delay, while the mover has gone about 6 of
        // its 8 units in half its time: it slows down towards the end.
        host.Step(4, seconds: 0.125);
        Assert.Equal((0f, 2f), (fader._canvasGroup.Alpha, part.Transform.LocalPosition.X), Nearly);
        // Now 2 s have passed and both are done, so the comparison allows no tolerance.
        host.Step(12, seconds: 0.125);
        Assert.Equal((1f, 0f), (fader._canvasGroup.Alpha, part.Transform.LocalPosition.X));
    }

    private static bool Nearly((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < 0.2f && MathF.Abs(a.Item2 - b.Item2) < 0.7f;
}
