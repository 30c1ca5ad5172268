/*
 * Looks at what happens between the last beat of a song and the next thing the player does: the
 * camera, the texts, experience, rewards and leaving early. Each test starts a whole game, gets
 * into a song through the menu and cuts it short with Track.CompleteSong. Where experience is
 * needed, the computer plays for a number of frames first. Results are then read either while they
 * are still being counted, or after StepToResults when they are there.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using ZuMenuPlay.LevelComplete;

namespace Zelk.Tests.Menus;

public sealed class EndOfSongTests
{
    [Fact]
    public void The_camera_swings_to_the_ship_and_back_before_the_results_are_read()
    {
        using var game = new WholeGame();
        Window.Close();
        Window.OpenOffscreen(new Int2(1280, 720));
        game.Settle();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(200);
        Track.CompleteSong();
        var camera = MainCamera.Instance!;
        Assert.Equal(0f, camera.overrideToTransformAmount);
        // 66 frames in, the camera is three quarters of the way to its target; after 90 more it is
        // free again and the results are active.
        game.Host.Step(66);
        Assert.Equal(0.75f, camera.overrideToTransformAmount, 0.01f);
        Picture.Keep("end-of-song");
        game.Host.Step(90);
        Assert.True(GameStates.CompleteSequence.IsActive());
        // Remembered while the results are still being counted, to be compared as the same object
        // later; an equal but newly made suggestion would not do.
        var next = ZuSelectionListOverride.GetOrCreateList("Suggestions")!.items[0];
        Assert.Equal((0f, null), (camera.overrideToTransformAmount, camera.overrideToTransform));

        // What was read while the results still counted stays when they are there.
        game.StepToResults();
        Assert.Same(next, ZuSelectionListOverride.GetOrCreateList("Suggestions")!.items[0]);
    }

    [Fact]
    public void Long_languages_have_room_after_a_lesson_in_an_upright_window()
    {
        using var game = new WholeGame(new Int2(720, 1280));
        PlayerSettingsData.Instance!.CurrentLanguageIndex.SetValue((int)SupportedLanguage.Russian);
        // Exactly the experience that GetLevel(24) requires, which the display shows as level 25.
        PlayerSettingsData.Instance.Exp.Value = UnlockProgressionConfig.Instance!.GetLevel(24).Required;
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Track.CompleteSong();
        game.StepToResults();
        game.Settle();
        Picture.Keep("lesson-done-upright");
        var display = ZuCompleteSequenceAnimator.Instance!.unlockProgressionDisplay!;
        var (level, bar) = (display.levelTexts[0].TextComponent!, (RectTransform)display.filledBar!.Parent!);
        Assert.Equal(("Уровень 25", 1), (level.Text, level.TextInfo.LineCount));
        // The text must be at least 60 wide, so that it is not squeezed, and must end 4 units
        // before the bar begins.
        Assert.InRange(level.RenderedWidth, 60f, bar.OffsetMin.X - level.RectTransform.OffsetMin.X - 4f);
        var title = Scene.Find<ZuSelectionListItemDisplay_LessonDone>()!.Transform.FindPath("Panel/Title")!.SceneObject.Get<CustomUIText>()!;
        Assert.Equal(("Обучение пройдено!", 1), (title.Text, title.TextInfo.LineCount));
    }

    [Fact]
    public void Experience_that_was_not_counted_when_somebody_left_is_not_shown_with_the_next_play()
    {
        using var game = new WholeGame();
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // The computer steers for as long as the test runs, so that the song earns experience
        // without a scripted player.
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        game.Host.Step(1200);
        Track.CompleteSong();
        game.StepUntil(static () => GameStates.CompleteSequence.IsActive());
        // Makes sure there is something left to count, or the check for 0 after leaving would
        // prove nothing.
        Assert.True(UnlockProgressionDisplay.DisplayState.unclaimedExp > 0);
        GameStates.MainMenu.BecomeActive();
        // Both are waited for, because the main menu can be active before the results have been
        // left.
        game.StepUntil(static () => GameStates.MainMenu.IsActive() && !GameStates.CompleteSequence.IsActive());
        Assert.Equal(0, UnlockProgressionDisplay.DisplayState.unclaimedExp);
    }

    [Fact]
    public void What_was_won_stands_in_the_results_of_that_song_and_not_in_the_next_ones()
    {
        using var game = new WholeGame();
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        var won = ZuSelectionListOverride.GetOrCreateList("WonRewards")!.items;
        // One point short of the level, so that whatever the first song earns wins the reward.
        PlayerSettingsData.Instance!.Exp.Value = UnlockProgressionConfig.Instance!.GetLevel(1).Required - 1;
        for (var song = 0; song < 2; song++)
        {
            game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
            PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
            // The first song runs for 1200 frames and reaches the level. The second is ended after
            // 30, and its results must not show the reward of the first.
            game.Host.Step(song == 0 ? 1200 : 30);
            Track.CompleteSong();
            game.StepToResults();
            game.Host.Step(60);
            Assert.Equal(song == 0, won.Count > 0);
            // Starts the song again from the results, which the next round waits for; after the
            // second round it has no further use.
            Track.RestartTrack();
        }
    }

    [Fact]
    public void A_new_reward_comes_with_its_picture()
    {
        using var game = new WholeGame(new Int2(1280, 720));
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        var won = ZuSelectionListOverride.GetOrCreateList("WonRewards")!.items;
        PlayerSettingsData.Instance!.Exp.Value = UnlockProgressionConfig.Instance!.GetLevel(1).Required - 1;
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        game.StepUnseen(600);
        Track.CompleteSong();
        // Stops at the first frame in which the reward is listed, so that the following ones cover
        // its appearance.
        game.StepUntil(() => won.Count > 0);
        var shown = ZuCompleteSequenceAnimator.Instance!.unlockProgressionDisplay!.Transform.Parent!.FindPath("Won 1/Won thing/Thing")!.SceneObject;
        // Each of the first 12 frames is looked at, because a picture that comes late would show
        // white only for a moment. White has a red of 255 and fails the limit of 200.
        for (var i = 0; i < 12; i++)
        {
            game.Host.Step();
            var (place, picture) = (MenuPlayer.PlaceOf(shown), new Picture());
            // Its picture is dark, and nothing would be white.
            if (shown.ActiveInHierarchy) Assert.InRange(picture[(int)place.X, (int)place.Y].r, 0, 200);
        }
        // No frame passes after the last look, so this also proves that at least one look was not
        // skipped.
        Assert.True(shown.ActiveInHierarchy);
    }

    /// <summary>A question about a lost device offers the way out at any moment, also while the results are being counted.</summary>
    [Fact]
    public void Whoever_leaves_while_the_results_are_counted_is_not_taken_back_to_them()
    {
        using var game = new WholeGame();
        game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Track.CompleteSong();
        // Waits for the animator's Complete phase, while the state of the results is still active,
        // so that leaving falls in the middle of the counting.
        game.StepUntil(static () => ZuCompleteSequenceAnimator.Instance?.CurrentPhase == ZuCompleteSequenceAnimator.Phase.Complete);
        Assert.True(GameStates.CompleteSequence.IsActive());
        GameStates.MainMenu.BecomeActive();
        game.StepUntil(static () => !GameStates.CompleteSequence.IsActive());
        // Once the results have ended, the main menu must still be the active state; if it is not,
        // the message names the deepest state that is.
        Assert.True(GameStates.MainMenu.IsActive(), $"{GameStates.Root?.GetDeepestActiveState()}");
    }
}
