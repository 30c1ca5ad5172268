using Unlocks;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Achievements;

/// <summary>From a play to the experience that an achievement brings, with keys alone.</summary>
public sealed class AchievementWayTests
{
    [Fact]
    public void What_a_play_wins_is_told_listed_claimed_once_and_kept()
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        Track.CompleteSong();
        game.StepUntil(static () => NotificationSystemGUI.Instance!.ActiveMessages.Count > 0);
        Assert.Equal("Achievement: First Light", NotificationSystemGUI.Instance!.ActiveMessages[0].notificationText!.Text);
        game.StepUntil(static () => GameStates.LevelComplete.IsActive());
        game.Settle();
        player.Agree(game);

        GameStates.MainMenu.BecomeActive();
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
        game.Settle();
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Achievements");
        var (before, reward) = (PlayerSettingsData.Instance!.Exp.Value, AchievementSystem.Instance!.CurrentExpectedClaimReward);
        Assert.True(reward > 0);
        player.Use(GameStateManager.Instance.CurrentMenu!, "Claim");
        Assert.Equal(reward, UnlockProgressionDisplay.DisplayState.unclaimedExp);
        game.Host.Step(600);
        Assert.Equal((0, before + reward), (UnlockProgressionDisplay.DisplayState.unclaimedExp, PlayerSettingsData.Instance.Exp.Value));
        player.Use(GameStateManager.Instance.CurrentMenu!, "Claim");
        Assert.Equal(before + reward, PlayerSettingsData.Instance.Exp.Value);

        Game.Instance!.Shutdown();
        var manager = new PlayerServiceManager();
        manager.InitServices([typeof(Player_Offline)]);
        Assert.Equal(2, manager.GetValue(Achievement.GetStateKey("first-song")).GetValue());
        manager.Shutdown();
    }
}
