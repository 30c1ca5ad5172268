/*
 * Loads a track, puts a clip error on its handle and steps the whole game until level select is
 * active again. Then it checks the notice and loads the same song once more.
 */
using Zelk.Chart;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>A song that can't be loaded, in the whole game.</summary>
public class FailedLoadTests
{
    [Fact]
    public void The_player_is_told_is_back_at_the_songs_and_can_try_it_again()
    {
        using var game = new WholeGame();
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy);
        var broken = LoadIntoPlayingGameState.LoadTrack(song, fromUserRequest: false)!;
        broken.AddIssue(HandleIssue.ClipError, null!);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive() && GameStates.LevelSelect!.ShouldBeActive);
        game.Settle();
        Assert.True(GameStateManager.Instance!.CurrentMenu is { InputIsActive: true });
        Assert.Contains(NotificationSystemGUI.Instance!.ActiveMessages, static notice => notice.notificationText!.Text == "This file is damaged.");

        // The failed handle must not come back for the same setup, since its issue would still be
        // on it; the new one reaches the playing state.
        Assert.NotSame(broken, LoadIntoPlayingGameState.LoadTrack(song, fromUserRequest: false));
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
    }
}
