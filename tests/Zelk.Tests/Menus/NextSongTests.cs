/*
 * Plays the whole game up to the point where it proposes a song and checks that the proposal is
 * fair. The proposal is the first item of the shared list named Suggestions, which Next reads anew
 * at each use. One test loses a song of chosen rank, walks through the results with a mouse and
 * starts what is proposed; the other enters the song list again and again to see that the lesson
 * is not offered.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Scenes;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>What the game proposes after a song.</summary>
public sealed class NextSongTests
{
    /// <summary>
    /// The cast is part of the check: a first item of another kind, or an empty list, fails the
    /// test here.
    /// </summary>
    private static SelectionTrackWithDiffituly Next =>
        (SelectionTrackWithDiffituly)ZuSelectionListOverride.GetOrCreateList("Suggestions")!.items[0];

    [Theory]
    [InlineData(3)]
    [InlineData(0)]
    public void Who_lost_a_song_may_try_it_again_or_go_on_with_one_that_is_no_harder(int rank)
    {
        using var game = new WholeGame(new Int2(1280, 720));
        var player = MenuPlayer.With(MenuPlayer.Device.Mouse, game);
        game.Settle();
        // Else it is offered first.
        TutorialSystem.Instance!.TutorialMetadata!.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        // The order by rating lets the rank given to the test pick how easy the lost song is.
        var open = TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked).OrderBy(Rate).ToList();
        // Many songs that players make have no rating.
        open[1].TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!.DifficultyRating = 0;
        // The 0 just set sorts before positive ratings, so skipping one takes the unrated song out
        // of the choice. It stays in the game's own list, where it could still be proposed by
        // mistake.
        open = [.. open.OrderBy(Rate).Skip(1)];
        // With rank 0 this is the easiest rated song, so nothing easier is left. If it has 4 and
        // the others 6 and 9, the limit checked below is 6; with rank 3 the limit is the rating of
        // the lost song itself.
        var lost = open[rank];
        LoadIntoPlayingGameState.LoadTrack(lost.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        while (!PlayState.Active!.Completed) game.StepUnseen(1);
        game.StepToResults();
        player.Agree(game);
        game.Host.Step(60);
        Picture.Keep($"after a lost song {rank}");

        Assert.Equal(PlayStateStatus.Failure, PlayState.Active.playStateStatus);
        Assert.Equal(TrackData.DifficultyType.Easy, Next.Difficulty);
        Assert.NotSame(lost, Next.Handle);
        Assert.True(Rate(Next.Handle!) > 0, $"Nobody knows how hard {Next.Title} is.");
        // Where none is as easy, it is the next one.
        Assert.True(Rate(Next.Handle!) <= Math.Max(Rate(lost), open.Where(song => song != lost).Min(Rate)), Next.Title);
        Assert.Equal((MenuColor.Accent, MenuColor.Deep), (GroundOf("Again"), GroundOf("Button")));

        // Kept before the button is pressed, since Next looks into the live list, which may have
        // changed by the time the song plays.
        var next = Next.Handle;
        player.Use(ZuSelectionListMenu.Instance!, "Button", staysInMenus: false);
        game.StepUntil(() => PlayState.Active?.TrackDataSetup?.TrackDataSegments[0].metadata == next && GameStates.PlayingTrack.IsActive());

        static int Rate(MetadataHandle song) => song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!.DifficultyRating;
    }

    [Fact]
    public void The_lesson_is_no_song_to_go_on_with()
    {
        using var game = new WholeGame();
        game.Settle();
        // Three songs are given an attempt while the lesson gets none, so the lesson is still
        // untouched when proposals are made.
        foreach (var song in TrackListSystem.PrimaryTrackList!.Handles.Take(3)) song.Stats!.AttemptDifficulty(TrackData.DifficultyType.Easy);
        // One good proposal would prove little if the choice varies, so the list is entered forty
        // times, with the main menu between.
        for (var i = 0; i < 40; i++)
        {
            GameStates.LevelSelect.BecomeActive();
            game.Host.Step(2);
            Assert.NotSame(TutorialSystem.Instance!.TutorialMetadata, Next.Handle);
            GameStates.MainMenu.BecomeActive();
            game.Host.Step(2);
        }
    }

    private static float GroundOf(string button) => MenuPlayer.Find(ZuSelectionListMenu.Instance!, button).Get<SlantedRectangle>()!.ColorIndex;
}
