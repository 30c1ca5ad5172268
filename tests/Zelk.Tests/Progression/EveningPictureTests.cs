using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Progression;

/// <summary>The results of a song that brings a level, a look and a key, while achievements are told, and where these lead.</summary>
public sealed class EveningPictureTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    [InlineData(800, 600)]
    public void A_song_that_brings_much(int width, int height)
    {
        var pictures = 0;
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        var ladder = UnlockProgressionConfig.Instance!;
        PlayerSettingsData.Instance!.Exp.Value = ladder.GetLevel(ladder.firstTrackKeyAfterLevel + 1).Required - 1;
        game.Host.Step(10);
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[1].GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        game.StepUnseen(600);
        foreach (var achievement in AchievementSystem.Instance!.Achievements.Take(4)) AchievementSystem.Instance.TellLater(achievement);
        Track.CompleteSong();
        // The score is counted, the level has come, and the report follows.
        foreach (var seconds in new[] { 3, 2, 5 }) See(seconds);
        game.StepUntil(static () => GameStates.SongCompleted.IsActive());
        See(1);
        game.Settle();
        // Both lead on from here: to where the look is worn, and to the songs that the key opens.
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        player.Use(ZuSelectionListMenu.Instance!, "Won thing");
        game.StepUntil(static () => ZuDropdownPopout.ActiveSelectedListAndItem.List != null);
        while (!GameStates.LevelComplete.IsActive()) player.Back(ZuCustomiseMenu.Instance!);
        player.Use(ZuSelectionListMenu.Instance!, "Keys");
        Assert.True(GameStates.TrackUnlocksMenu.IsActive());
        game.Press(KeyCode.Escape);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        See(2);

        void See(int seconds)
        {
            for (var i = 0; i < seconds * 4; i++)
            {
                game.StepUnseen(15, 1.0 / 60.0);
                if (ModalMessageDialog.Instance!.IsActive) game.Press(KeyCode.Return);
            }
            GlyphAtlas.FinishNow();
            game.Host.Step(3);
            Picture.Keep($"evening {width} {++pictures}");
        }
    }
}
