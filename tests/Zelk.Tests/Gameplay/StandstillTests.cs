/*
 * Brings a song to the last second before its first note and then lets time pass without a
 * picture, either as one frame of 8 s or as a short one reported as held. The game must pause at
 * the last tick that was seen and go on from there.
 */
using Zelk.Gameplay;
using Zelk.States;

namespace Zelk.Tests.Gameplay;

public sealed class StandstillTests
{
    /// <summary>Somebody holds the border of the window, or the machine sleeps: notes would pass unseen.</summary>
    [Theory]
    [InlineData(8.0, false)]
    [InlineData(0.1, true)]
    public void A_song_that_nobody_could_see_pauses_and_goes_on_from_the_last_picture(double seconds, bool isHeld)
    {
        using var game = new WholeGame();
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.IsUnlocked);
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy)!, fromUserRequest: false);
        game.StepPastQuestionsUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = Track.PlayStates[0];
        game.Host.StepUntil(() => play.CurrentTrackTick > play.NoteData!.GetNote(0).tick - TrackTick.OneSecond);
        var (seen, health) = (play.CurrentTrackTick, play.Health);

        // A frame of 0.1 s is not long enough to tell by itself; the report marks it.
        if (isHeld) Clock.ReportHold();
        game.Host.Step(1, seconds);
        // Sixty more frames show that the pause holds and the tick stays put.
        game.Host.Step(60);
        Assert.True(Track.IsPaused);
        Assert.Equal(seen, play.CurrentTrackTick);
        Track.UnPauseGame();
        game.StepUntil(() => play.CurrentTrackTick != seen);
        Assert.InRange((play.CurrentTrackTick - seen).ToSeconds(), 0.0, 0.1);
        // No note was passed and no health lost.
        Assert.Equal((0, health), (play.ScoreState!.DoneWithAllNotesBefore, play.Health));
    }
}
