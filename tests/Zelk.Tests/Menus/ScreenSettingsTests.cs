/*
 * Compares the picture settings page with the window in both directions. Small tests check how
 * refresh rates are written and stored; the long one opens the page, chooses mode and size,
 * applies them, then changes the window from outside and sees the page follow. The apply button is
 * the sign of an unapplied choice and is looked at after each step.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>What the page of the picture says of the window is what the window does.</summary>
public sealed class ScreenSettingsTests
{
    /// <summary>
    /// A fraction is cut and not rounded, so 59.94 beside 60 reads 59. When 59 is there as well,
    /// that would give the same text twice, so the last row keeps the decimals.
    /// </summary>
    [Theory]
    [InlineData("59.94 60", "59 60")]
    [InlineData("60 59.94", "59 59.94")]
    [InlineData("144", "144")]
    [InlineData("59 59.94 60", "59 59.94 60")]
    public void Rates_can_be_told_from_each_other(string rates, string texts) => Assert.Equal(texts, string.Join(' ',
        GraphicsSettingsChangeHandler.GetRefreshRateTexts(
            [.. rates.Split(' ').Select(static rate => new RefreshRate((uint)(double.Parse(rate) * 100), 100))])));

    /// <summary>
    /// The first rate is 60000 / 1001, about 59.94. Stored as a whole 60 it would be off by 0.06,
    /// far more than the 0.001 allowed. The last row is a rate that is not known.
    /// </summary>
    [Theory]
    [InlineData(60_000, 1001)]
    [InlineData(60, 1)]
    [InlineData(0, 0)]
    public void A_rate_is_kept_as_exactly_as_the_screen_tells_it(int numerator, int denominator)
    {
        using var game = new WholeGame();
        var (store, rate) = (GraphicsSettingsDataStore.Instance!, new RefreshRate((uint)numerator, (uint)denominator));
        store.Resolution = new Resolution(1920, 1080, rate);
        Assert.Equal(rate.Hertz, store.Resolution.RefreshRate.Hertz, 0.001);
    }

    [Fact]
    public void Mode_and_size_are_applied_together_and_followed_when_the_window_changes_by_itself()
    {
        using var game = new WholeGame();
        game.Settle();
        // The picture page is looked up from the deepest active state, so its parent has to be
        // entered first.
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        GameStates.FindRelativeToDeepestState("CustomisePicture").BecomeActive();
        game.Settle();
        var screen = Scene.Find<GraphicsSettingsChangeHandler>()!;
        var apply = screen.applyResolutionButton!.SceneObject;
        Assert.False(apply.ActiveInHierarchy);

        // Index 2 is the windowed mode, as the check after applying shows. It is not applied until
        // the button is pressed, together with the size.
        screen.screenModeOption!.SetValueInstantly(2);
        Choose("960x540");
        Assert.True(apply.ActiveInHierarchy);
        screen.ApplyResolutionPressed();
        game.Host.Step(3);
        Assert.Equal((new Int2(960, 540), WindowMode.Windowed), (Window.Size, Window.Mode));
        Assert.False(apply.ActiveInHierarchy);

        // By hand, and back with the button: the stored size has been the same all the time.
        Window.SetMode(new Resolution(1001, 555, default), WindowMode.Windowed);
        game.Host.Step(3);
        // A size that no list would offer must still be shown once the window has it.
        Assert.Equal("1001x555", screen.screenSizeOption!.GetValueText(screen.screenSizeOption.TargetIndex));
        // The page has followed the window, so there is no difference left to apply.
        Assert.False(apply.ActiveInHierarchy);
        Choose("960x540");
        screen.ApplyResolutionPressed();
        // The size equals the one stored before. Applying has to reach the window even though the
        // stored value does not change.
        Assert.Equal(new Int2(960, 540), Window.Size);

        // Looks for the size by its text, as its index may shift when the window's own size joins
        // the list. If no text matches, nothing is chosen and the checks after it fail.
        void Choose(string size)
        {
            var sizes = screen.screenSizeOption!;
            for (var i = 0; i < sizes.ValueRange.Length; i++)
                if (sizes.GetValueText(i) == size) sizes.SetValueInstantly(i);
        }
    }
}
