/*
 * Walks the small MenuStage and checks what a player would notice: where each device leads, what
 * is selected when keys and mouse take turns, and how the screens look. The walks go through a
 * MenuPlayer, while the tests of selection report keys and mouse positions themselves to control
 * single frames. The tests that look at pictures need a stage that is drawn, and compare the
 * brightness of chosen places.
 */
using Zelk.States;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>A small tree of menus, walked with one kind of device at a time.</summary>
public class MenuWalkTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    [InlineData(Device.Touch)]
    public void Every_device_opens_scrolls_asks_and_goes_back(MenuPlayer.Device device)
    {
        using var stage = new MenuStage();
        var player = MenuPlayer.With(device, stage);

        player.Use(stage.Main, "Options");
        Assert.Same(stage.Options, GameStateManager.Instance!.CurrentMenu);
        player.Back(stage.Options);
        Assert.Same(stage.Main, GameStateManager.Instance.CurrentMenu);

        player.Use(stage.Main, "Exit");
        player.Use(ModalMessageDialog.Instance!, "Cancel");
        // Asked a second time, so that the count still being 0 shows that Cancel did not answer
        // yes, and that the question can come back.
        player.Use(stage.Main, "Exit");
        Assert.Equal(0, stage.Answers);
        player.Use(ModalMessageDialog.Instance!, "Affirmative");
        Assert.Equal(1, stage.Answers);

        player.Use(stage.Main, "Play");
        player.ScrollDown(stage.Songs.Column);
        // A drag or the wheel can leave the list gliding, so its index is read once both the list
        // and the drag have stopped.
        stage.Host.StepUntil(() => stage.Songs is { ActiveList.IsAtRest: true, DragHandler.Velocity: 0f }, 1000);
        // The range is wide because the devices scroll by different amounts: five steps, five
        // notches or one drag.
        Assert.InRange(stage.Songs.ActiveList.targetPosition.index, 2, 60);
        player.Back(stage.Songs);
        Assert.Same(stage.Main, GameStateManager.Instance.CurrentMenu);
    }

    /// <summary>
    /// Ten reports carry the mouse 18 to the side at the slow speed and 540 at the fast one. Both
    /// must clear the selection.
    /// </summary>
    [Theory]
    [InlineData(2f)]
    [InlineData(60f)]
    public void Who_takes_the_mouse_needs_no_selection_and_with_keys_one_goes_on_where_one_was(float speed)
    {
        using var stage = new MenuStage();
        stage.Input.Press(KeyCode.DownArrow);
        stage.Host.Step();
        stage.Input.Release(KeyCode.DownArrow);
        Assert.Equal("Options", MenuStage.Selected!.Name);
        for (var i = 0; i < 10; i++)
        {
            stage.Host.Mouse.Report(new Vector2(600f + i * speed, 100f), new Vector2(speed, 0f));
            stage.Host.Step();
        }
        Assert.Null(MenuStage.Selected);
        Assert.True(ZuInputModule.IsPointerNavigation);
        // Were this an ordinary step up, it would leave Options. The first key after the mouse
        // just brings the old selection back.
        stage.Input.Press(KeyCode.UpArrow);
        stage.Host.Step(2);
        Assert.Equal("Options", MenuStage.Selected!.Name);
    }

    [Fact]
    public void What_the_mouse_meets_first_is_selected_at_once()
    {
        using var stage = new MenuStage();
        // No frame lies between press and release, nor before the mouse report, so key and mouse
        // are handled in the same steps and the mouse has to win.
        stage.Input.Press(KeyCode.DownArrow);
        stage.Input.Release(KeyCode.DownArrow);
        var place = MenuPlayer.PlaceOf(MenuPlayer.Find(stage.Main, "Exit"));
        stage.Host.Mouse.Report(place, new Vector2(200f, 0f));
        stage.Host.Step(3);
        Assert.Equal("Exit", MenuStage.Selected?.Name);
    }

    [Fact]
    public void Menus_and_questions_look_like_the_game()
    {
        using var stage = new MenuStage(isSeen: true);
        Take(stage, "menu-main");
        GameStates.Options.BecomeActive();
        Take(stage, "menu-options");
        GameStates.LevelSelect.BecomeActive();
        Take(stage, "menu-songs");
        MenuStage.Ask(static () => { });
        var picture = Take(stage, "menu-dialog");
        // The box is bright, and what lies behind it has gone dark.
        Assert.True(picture.LitIn(540, 300, 200, 100) > 0.5f);
    }

    [Fact]
    public void A_cover_hides_the_change_of_screens_and_the_cursor_lies_over_it()
    {
        using var stage = new MenuStage(isSeen: true);
        GlyphAtlas.FinishNow();
        stage.Host.Step(20);
        // A point on a bright button. The same point is read again under the cover, so it has to
        // be bright now for the later check to mean anything.
        Assert.True(new Picture()[300, 545].b > 200);
        var cover = GameStateManager.Instance!.ScreenTransitioner;
        cover.TransitionInAndOut(ScreenTransitioner.ScreenInType.BottomRight, ScreenTransitioner.ScreenOutType.TopLeft);
        stage.Host.Step(10);
        Picture.Keep("cover-in");
        stage.Host.Step(12);
        var covered = new Picture().Save("cover-full");
        // The bright button is behind it.
        Assert.True(new Picture()[300, 545].b < 130, $"{covered[300, 545]}");
        // Waits for the amount and not for a number of frames, so the picture shows the cover
        // partly gone.
        stage.Host.StepUntil(() => cover.ScreenOutAmount > 0.4f);
        Picture.Keep("cover-out");
        stage.Settle();

        for (var i = 0; i < 8; i++)
        {
            var place = new Vector2(700f + i * 10f, 400f);
            stage.Host.Mouse.Report(place, new Vector2(10f, 0f));
            stage.Host.Step();
        }
        Assert.Equal(ZuInputModule.NavigationMode.Mouse, ZuInputModule.Instance!.NavigationModeThisFrame);
        var picture = new Picture().Save("cursor");
        // The last report put the mouse at (770, 400), and this small area lies right beside that
        // point, where the cursor is drawn.
        Assert.True(picture.LitIn(770, 380, 12, 18) > 0.5f);
    }

    /// <summary>
    /// Settles first, so that no transition is in the picture, then finishes the glyphs and draws
    /// twenty more frames before it is taken. The stage must have been made to be seen.
    /// </summary>
    private static Picture Take(MenuStage stage, string name)
    {
        stage.Settle();
        GlyphAtlas.FinishNow();
        stage.Host.Step(20);
        return new Picture().Save(name);
    }
}
