/*
 * Drives the settings menu the way a player does, through MenuPlayer, and checks both what is
 * stored and what is seen. The long test runs WalkThroughPages twice, once from the first menu and
 * once from a paused song, and resets the changed settings in between because the walk expects
 * fixed numbers. The other tests look at single behaviours: the light behind the selected group,
 * the hold of a finger on the preview, the track under a colour being tried, and an object that
 * two tabs share. Each of them lets the game settle or waits for a state before it acts.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>Through all settings and back, with one kind of device: from the first menu, and from the pause of a play.</summary>
public sealed class SettingsWayTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Settings_change_in_the_menu_and_in_a_pause(Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        var settings = ZuCustomiseMenu.Instance!;
        var stored = PlayerSettingsData.Instance!;

        player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        WalkThroughPages(game, player, device);
        // The trial hands the preview to the player, so there has to be a play first.
        game.StepUntil(() => settings.ActivePlayState != null);
        player.Use(settings, "Try", staysInMenus: false);
        game.Host.Step(30);
        Assert.True(settings.PreviewHasUserControl);
        AssertTellsWhatEndsTheTrial(settings, device switch
        {
            Device.Gamepad => ["pad_"],
            Device.Mouse => ["Esc", "mouse_2"],
            _ => ["Esc"],
        });
        // The pause ends only the trial. The player is still in the settings afterwards and needs
        // one more step back to reach the main menu.
        player.Pause();
        game.Settle();
        Assert.False(settings.PreviewHasUserControl);
        player.Back(settings);
        Assert.True(GameStates.MainMenu.IsActive());

        player.Use(GameStateManager.Instance.CurrentMenu!, "Play", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        player.Pause();
        game.Settle();
        // The second walk makes the same changes and expects the same values. Without the reset
        // PauseOnLostFocus, for one, would start from the 0 that the first walk left.
        stored.MenuMusicStyle!.ResetData();
        stored.PauseOnLostFocus!.ResetData();
        stored.MasterVolume!.ResetData();
        player.Use(ZuSelectionListMenu.Instance!, "Settings");
        // The settings lie over the pause: the song's paused state stays active below them, which
        // is why Continue can be used after the way back.
        Assert.True(GameStates.PausedTrack.IsActive());
        WalkThroughPages(game, player, device);
        player.Back(settings);
        player.Use(ZuSelectionListMenu.Instance!, "Continue", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var time = PlayState.Active!.GetMusicTime();
        // The playing state alone is not enough: the music itself has to move on by more than half
        // a second.
        game.StepUntil(() => PlayState.Active!.GetMusicTime() > time + 0.5);
    }

    [Fact]
    public void Light_stands_behind_the_page_while_the_player_is_on_it()
    {
        using var game = new WholeGame();
        game.Settle();
        MenuPlayer.With(Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        game.Settle();
        var menu = ZuCustomiseMenu.Instance!;
        var (light, gradient) = (menu.navigableGroupHighlights[0].mainTransform!, menu.navigableGroupHighlights[0].gradientEffect!);
        // Group 1 comes twice, so the light has to return after it went out and not only come on
        // the first time.
        foreach (var (group, alpha) in new[] { (1, 1f), (0, 0f), (1, 1f) })
        {
            menu.GetGroupForId(group, createIfNotThere: false)!.GetDefaultNavigable()!.BecomeSelected();
            game.Host.Step(90);
            Assert.Equal(alpha, light.SceneObject.Get<CanvasGroup>()!.Alpha);
        }
        var page = ((RectTransform)light.Parent!).Rect.width;
        // The visible part of the light is its width times the distance between the two gradient
        // points, and has to match the page to within 1. With points at 0.25 and 0.75, a page of
        // 500 would need a light of 1000.
        Assert.Equal(page, light.SizeDelta.X * (gradient.Point2.position - gradient.Point1.position), 1f);
    }

    [Fact]
    public void A_finger_has_the_preview_until_it_is_lifted()
    {
        using var game = new WholeGame();
        var settings = ZuCustomiseMenu.Instance!;
        game.Settle();
        MenuPlayer.With(Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        game.StepUntil(() => settings.ActivePlayState != null);
        var place = MenuPlayer.PlaceOf(settings.Transform.FindChildInHierarchyWithName("Touch")!.SceneObject);
        game.Host.TouchScreen.Begin(1, place);
        game.Host.Step(200);
        Assert.True(settings.PreviewHasUserControl);
        game.Host.TouchScreen.End(1, place);
        // Control outlasts the finger for a while: it is still there 20 steps after the lift and
        // gone after 40.
        game.Host.Step(20);
        Assert.True(settings.PreviewHasUserControl);
        game.Host.Step(20);
        Assert.False(settings.PreviewHasUserControl);
    }

    [Fact]
    public void Who_tries_a_colour_keeps_the_track_that_shows_it()
    {
        using var game = new WholeGame();
        var settings = ZuCustomiseMenu.Instance!;
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        game.Settle();
        MenuPlayer.Find(settings, "Beat").Get<ZuNavigable>()!.BecomeSelected();
        // Control is taken only once the preview plays a Hard track. Having it still after 60 more
        // steps shows that the trial was not cut short.
        game.StepUntil(() => settings.ActivePlayState is { CurrentDifficulty: TrackData.DifficultyType.Hard });
        settings.ActivatePreviewUserControl();
        game.Host.Step(60);
        Assert.True(settings.PreviewHasUserControl);
    }

    [Fact]
    public void What_belongs_to_two_pages_is_seen_with_both()
    {
        using var game = new WholeGame();
        game.Settle();
        var (shared, row) = (new SceneObject("Shared"), new SceneObject("Row"));
        // The row is off while the handler gets its states, so that it comes on with the list
        // complete.
        row.SetActive(false);
        row.Add<GameStateTabNavigationHandler>().gameStates =
        [
            new() { stateName = "CustomiseSound", toEnable = [shared] },
            new() { stateName = "CustomiseHelp", toEnable = [shared] },
        ];
        row.SetActive(true);
        // The step from the first page to the second matters most: leaving one must not switch off
        // what the other one needs. The third page belongs to neither entry, and the last step
        // checks the way back.
        foreach (var (page, isSeen) in new[] { ("CustomiseSound", true), ("CustomiseHelp", true), ("CustomisePicture", false), ("CustomiseSound", true) })
        {
            GameStates.FindRelativeToDeepestState(page).BecomeActive();
            game.Host.Step(3);
            Assert.Equal((page, isSeen), (page, shared.ActiveSelf));
        }
    }

    private static void AssertTellsWhatEndsTheTrial(ZuCustomiseMenu settings, string[] keys)
    {
        var foot = settings.Transform.FindChild("Foot")!;
        var line = foot.FindChild("End of trial")!;
        // The line takes the place of the buttons: they are faded out while it is fully seen.
        Assert.Equal((0f, 1f), (foot.FindChild("Buttons")!.SceneObject.Get<CanvasGroup>()!.Alpha, line.SceneObject.Get<CanvasGroup>()!.Alpha));
        foreach (var key in keys) Assert.Contains(key, line.SceneObject.FindInDescendants<CustomUIText>()!.Text);
    }

    private static void WalkThroughPages(WholeGame game, MenuPlayer player, Device device)
    {
        var (settings, stored) = (ZuCustomiseMenu.Instance!, PlayerSettingsData.Instance!);
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            player.Use(settings, $"Tab {page.StateName}");
            Assert.True(page.IsActive);
        }
        player.Use(settings, "Tab CustomiseSettings");
        player.Use(settings, "PauseOnLostFocus");
        Assert.Equal(0, stored.PauseOnLostFocus!.Value);

        player.Use(settings, "Tab CustomiseSound");
        // Written directly so that the result of one step is known: 50 and a step of 5 give 55.
        stored.MasterVolume!.Value = 50;
        game.Host.Step(30);
        player.Set(settings, "MasterVolume", 1);
        Assert.Equal(55, stored.MasterVolume.Value);
        player.PickNext(settings, "MenuMusicStyle");
        Assert.Equal(2, stored.MenuMusicStyle!.Value);
        // Only a keyboard can type a number, so the other devices are done here.
        if (device != Device.Keyboard) return;
        player.Set(settings, "MusicVolume", 1);
        // The digits make one number: 3 and then 5 give 35, whatever the step before had set.
        game.Press(KeyCode.Alpha3);
        game.Press(KeyCode.Alpha5);
        Assert.Equal(35, stored.MusicVolume!.Value);
    }
}
