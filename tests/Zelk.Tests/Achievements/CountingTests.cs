/*
 * Plays until the combo is 20 and checks that neither the data files nor the counters have moved,
 * then ends the song and checks that the counters have. Files takes a picture of the data folder,
 * and two pictures are compared.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Achievements;

/// <summary>What is counted while somebody plays.</summary>
public sealed class CountingTests
{
    [Fact]
    public void A_play_is_counted_at_its_end_and_writes_nothing_before()
    {
        using var game = new WholeGame();
        game.Settle();
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // What was begun before may still come to its end.
        game.Host.Step(30);
        // Writes that are still pending must land before each picture, or an old one would look
        // like a write made by the play.
        BaseSaveDataFile.WaitForWrites();
        var before = Files(game);
        var (player, play) = (new ScriptedPlayer.WithMouse(game.Host), Track.PlayStates[0]);
        // The limit is one minute of frames; the check after the loop tells whether the combo was
        // reached.
        for (var i = 0; i < 60 * 60 && play.Combo < 20; i++)
        {
            player.Act(play, play.CurrentTrackTick, 1 / 60f);
            game.Host.Step();
        }
        Assert.Equal(20, play.Combo);
        BaseSaveDataFile.WaitForWrites();
        Assert.Equal(before, Files(game));
        Assert.Equal(0, Count(ZelkApiStats.match_notes) + Count(ZelkApiStats.perfect_taps));

        Track.CompleteSong();
        game.StepToResults();
        // A hit may count under any of these three, so only their sum is checked, with the combo
        // of 20 as its upper bound.
        Assert.InRange(Count(ZelkApiStats.match_notes) + Count(ZelkApiStats.perfect_taps) + Count(ZelkApiStats.perfect_beats), 1, 20);
        Assert.Equal((1, 1), (Count(ZelkApiStats.tracks_completed), Count(ZelkApiStats.complete_or_fail_any)));
    }

    private static int Count(ApiStat stat) => StatsHelper.GetStatHandle(stat.Id)!.Value;

    /// <summary>
    /// Paths are sorted because the file system promises no order, and the write time shows a file
    /// that was rewritten with the same content.
    /// </summary>
    private static string[] Files(WholeGame game) =>
        [.. Directory.GetFiles(game.Host.DataFolder, "*", SearchOption.AllDirectories)
            .Order().Select(static file => $"{file} {File.GetLastWriteTimeUtc(file).Ticks}")];
}
