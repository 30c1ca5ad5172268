using Zelk.Chart;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.UI;

namespace Zelk.Tests.Songs;

/// <summary>What players make themselves, from nothing to a song like any other.</summary>
public sealed class OwnSongTests
{
    [Fact]
    public void A_new_song_is_played_like_any_other_and_there_again_next_time()
    {
        string kept;
        using (var game = new WholeGame())
        {
            game.Settle();
            var song = CustomSongs.Create()!;
            var file = (MultiAssetSaveFile)song.customFile!;
            file.GetAsset<TrackData>("Normal")!.SetNotes(ChartNotes.Parse("400:m 500:m 600:m"));
            file.MarkDirty();
            Assert.True(file.WriteToDiskIfDirty(force: true));
            game.StepUntil(static () => Own.Count == 1);
            Play(game, Own[0]);
            kept = game.EndAndKeep();
        }
        using var next = new WholeGame(saved: kept);
        next.Settle();
        next.StepUntil(static () => Own.Count == 1);
        Assert.Equal("New song", Own[0].Title);
        Play(next, Own[0]);
    }

    private static IReadOnlyList<MetadataHandle> Own => TrackListSystem.Instance!.CustomTrackList!.Handles;

    private static void Play(WholeGame game, MetadataHandle song)
    {
        ZuSelectionListMenu.Instance!.ScrollToTrack(song);
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.StepUntil(() => song.GetSetupForDifficulty(TrackData.DifficultyType.Normal) != null);
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
    }
}
