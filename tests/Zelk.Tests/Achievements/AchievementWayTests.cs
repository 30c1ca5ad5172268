/*
 * Plays a whole game by menu devices, from an achievement that is won to the experience that it
 * brings. Progress passes from AchievementSystem, which holds the reward still to be claimed,
 * through UnlockProgressionDisplay.DisplayState while it is counted up, into PlayerSettingsData.
 * The private helpers are stretches of one long way and must run in order, since each begins in
 * the menu where the one before has ended. Two tests end one game and hand what it saved to a
 * second, which shows what outlives the program.
 */
using Unlocks;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Achievements;

/// <summary>From a play to the experience that an achievement brings, with keys alone.</summary>
public sealed class AchievementWayTests
{
    /// <summary>
    /// PlayFirstRoad wins the achievement, ReadNotice sees it told, GoBackToMainMenu leaves the
    /// results and ClaimAll takes the reward. The second game starts from the string that
    /// EndAndKeep returned, so only saved state can make the last two checks hold.
    /// </summary>
    [Fact]
    public void What_a_play_wins_is_told_listed_claimed_once_and_kept()
    {
        string kept;
        using (var game = new WholeGame())
        {
            var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
            game.Settle();
            PlayFirstRoad(game, player);
            ReadNotice(game);
            GoBackToMainMenu(game, player);
            ClaimAll(game, player);
            kept = game.EndAndKeep();
        }
        using (var game = new WholeGame(saved: kept))
        {
            game.Settle();
            Assert.True(AchievementSystem.Instance!.Achievements[0].IsClaimed());
            Assert.Equal(0, AchievementSystem.Instance.CurrentExpectedClaimReward);
        }
    }

    [Fact]
    public void What_the_end_of_the_program_wins_is_saved_with_it_and_told_at_the_next_start()
    {
        string kept;
        using (var game = new WholeGame())
        {
            game.Settle();
            var kit = new PlayKit(game);
            kit.End(kit.Play("Paper Lanterns"));
            // No frame is stepped between the end of the play and the end of the game, so the
            // notice has no chance to appear here and must come from the saved list of untold
            // achievements.
            kept = game.EndAndKeep();
        }
        using (var game = new WholeGame(saved: kept))
        {
            var won = AchievementSystem.Instance!.Achievements.First(static a => a.id == "evening-walk");
            // The reward is only a lower bound, because the same play may win other achievements
            // too.
            Assert.True(won.IsUnlocked());
            // The first menu has a mark for it.
            Assert.InRange(AchievementSystem.Instance.CurrentExpectedClaimReward, won.expRewardAmount, int.MaxValue);
            game.StepUntil(() => NotificationSystemGUI.Instance!.ActiveMessages.Any(notice => notice.notificationText!.Text.Contains(won.Title!)));
            // The notice is on screen already; these frames give the game time to strike it off
            // the saved list, which would otherwise tell it again at a later start.
            game.Host.Step(300);
            Assert.Empty(PlayerSettingsData.Instance!.UntoldAchievements!.Value!);
        }
    }

    [Fact]
    public void What_is_won_while_rewards_are_counted_waits_for_the_next_press_and_who_leaves_loses_nothing()
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        game.Settle();
        player.Agree(game);
        var all = AchievementSystem.Instance!.Achievements;
        // Two achievements are unlocked before the menu opens, so their rewards are waiting
        // together when Return is pressed.
        foreach (var won in all.Take(2)) won.SetUnlock(true);
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Achievements");
        // The sums are read before the first press, because a claim changes both the experience
        // and what is still expected.
        var (before, first, later) = (PlayerSettingsData.Instance!.Exp.Value, all[0].expRewardAmount + all[1].expRewardAmount, all[2].expRewardAmount);
        game.Press(KeyCode.Return);
        // The third is won between two presses, while the first two rewards are still being
        // counted. The second press must not take it along: experience stands at before + first,
        // and later is still expected.
        all[2].SetUnlock(true);
        game.Press(KeyCode.Return);
        Assert.Equal((before + first, later), (PlayerSettingsData.Instance.Exp.Value, AchievementSystem.Instance.CurrentExpectedClaimReward));

        player.Back(GameStateManager.Instance.CurrentMenu!);
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        game.Settle();
        // The display state is static and outlives the menu. Had the interrupted count left
        // anything in it, the main menu would show experience that the settings already hold.
        Assert.Equal((0, null), (UnlockProgressionDisplay.DisplayState.unclaimedExp, UnlockProgressionDisplay.DisplayState.expDisplayOverride));
        player.Agree(game);
        player.Use(GameStateManager.Instance.CurrentMenu!, "Achievements");
        // One press after coming back claims the third reward, so the total now has all three,
        // each counted once.
        game.Press(KeyCode.Return);
        Assert.Equal(before + first + later, PlayerSettingsData.Instance.Exp.Value);
    }

    [Theory]
    [InlineData(MenuPlayer.Device.Keyboard)]
    [InlineData(MenuPlayer.Device.Mouse)]
    public void Experience_that_waits_is_claimed_in_the_results(MenuPlayer.Device device)
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        LoadIntoPlayingGameState.LoadTrack(TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // Ends the song at once without playing it; the reward that the results offer comes from
        // whatever this end has won, which is why its size is read and not written down.
        Track.CompleteSong();
        game.StepToResults();
        var player = MenuPlayer.With(device, game);
        player.Agree(game);
        var (before, reward) = (PlayerSettingsData.Instance!.Exp.Value, AchievementSystem.Instance!.CurrentExpectedClaimReward);
        Assert.True(reward > 0);
        player.Use(ZuSelectionListMenu.Instance!, "Claim experience", staysInMenus: false);
        // The claim must leave the selection on the button that goes on, or a second key press
        // would do nothing useful. Only the keyboard run checks this.
        game.Host.Step(30);
        // A second press goes on.
        if (device == MenuPlayer.Device.Keyboard) Assert.Equal("Button", EventSystem.Current!.SelectedObject?.Name);
        Assert.Equal((before + reward, 0), (PlayerSettingsData.Instance.Exp.Value, AchievementSystem.Instance.CurrentExpectedClaimReward));
    }

    [Fact]
    public void Steps_down_pass_over_no_achievement()
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        game.Settle();
        player.Agree(game);
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Achievements");
        // The numbers may be null so that a step onto something outside the achievement rows is
        // noted as null and fails the comparison, rather than being left out.
        var passed = new List<int?>();
        for (var i = 0; i < 15; i++)
        {
            game.Press(KeyCode.DownArrow);
            passed.Add(EventSystem.Current!.SelectedObject?.FindInAncestors<ZuSelectionListItemDisplay_Achievement>()?.listIndex.x);
        }
        // The first press down lands on row 0 and the fifteenth on row 14; a skipped or repeated
        // row would break the sequence.
        Assert.Equal(Enumerable.Range(0, 15).Select(static i => (int?)i), passed);
    }

    [Fact]
    public void A_claim_waits_for_no_sound_though_no_song_was_played_yet()
    {
        using var game = new WholeGame(new Int2(64, 64));
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        game.Settle();
        player.Agree(game);
        AchievementSystem.Instance!.Achievements[0].SetUnlock(true);
        var sound = SoundEffectAssets.Instance!.levelUpAchieved.clips![0];
        // Without this the test would prove nothing: a sound that was decoded beforehand could not
        // show whether opening the menu gets it ready.
        Assert.False(sound.IsDecoded);
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Achievements");
        game.Host.StepWhileLoading(() => sound.IsDecoded);
    }

    /// <summary>
    /// Steps until some notice is up and then checks that the play has been left, so a notice that
    /// came up during the song would fail here.
    /// </summary>
    private static void ReadNotice(WholeGame game)
    {
        // Not before the play is over.
        game.StepPastQuestionsUntil(static () => NotificationSystemGUI.Instance!.ActiveMessages.Count > 0);
        Assert.False(GameStates.PlayingTrackContainer.IsActive());
        Assert.Equal("Achievement: First Light, 100 XP", NotificationSystemGUI.Instance!.ActiveMessages[0].notificationText!.Text);
    }

    /// <summary>
    /// Needs a finished play. It waits for each state and lets it settle before the next input, as
    /// the menus are reached by moving through them.
    /// </summary>
    private static void GoBackToMainMenu(WholeGame game, MenuPlayer player)
    {
        game.StepToResults();
        game.Settle();
        player.Agree(game);
        player.Use(ZuSelectionListMenu.Instance!, "BackButton");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        player.Back(ZuSelectionListMenu.Instance!);
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        game.Settle();
    }

    private static void ClaimAll(WholeGame game, MenuPlayer player)
    {
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Achievements");
        // Both are read before the press, since claiming moves the reward out of the expected sum.
        var (before, reward) = (PlayerSettingsData.Instance!.Exp.Value, AchievementSystem.Instance!.CurrentExpectedClaimReward);
        Assert.True(reward > 0);
        game.Press(KeyCode.Return);
        // Right after the press the whole reward stands in the counter; it runs down to zero over
        // the following frames while the experience grows by the same amount.
        Assert.Equal(reward, UnlockProgressionDisplay.DisplayState.unclaimedExp);
        // The first new level is explained.
        player.Agree(game);
        game.Host.Step(600);
        Assert.Equal((0, before + reward), (UnlockProgressionDisplay.DisplayState.unclaimedExp, PlayerSettingsData.Instance.Exp.Value));
        // With the counter empty, another press must not pay the reward a second time.
        game.Press(KeyCode.Return);
        Assert.Equal(before + reward, PlayerSettingsData.Instance.Exp.Value);
    }

    /// <summary>From the first lesson, which comes before all songs.</summary>
    private static void PlayFirstRoad(WholeGame game, MenuPlayer player)
    {
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        // The lesson is left through its pause menu, which leads to the list of songs.
        player.Pause();
        game.Settle();
        player.Use(ZuSelectionListMenu.Instance!, "Songs");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        player.Agree(game);
        // Play acts on the song that the list stands at, so the list is moved to the first song
        // and given a second of frames to arrive.
        ZuSelectionListMenu.Instance!.ScrollToTrack(TrackListSystem.PrimaryTrackList!.Handles[0]);
        game.Host.Step(60);
        player.Use(ZuSelectionListMenu.Instance, "Play", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var (hand, play) = (new ScriptedPlayer.WithKeyboard(game.Host), Track.PlayStates[0]);
        // Its hands rest by themselves when there is nothing more to do.
        for (var (frame, left) = (0, 30); frame < 60 * 240 && left > 0; frame++)
        {
            // The hand acts before the step, so it is told the tick one frame ahead, where the
            // play will be when its keys are read.
            hand.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
            if (play.Completed) left--;
        }
        // The loop may also end at its frame limit, so the outcome is checked here before the
        // helpers that need a won play.
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
    }
}
