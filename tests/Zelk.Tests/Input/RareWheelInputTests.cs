/*
 * Plays whole songs to check two rare inputs: the playback of a recording and the wheel that turns
 * in steps. Start brings the game into the first song at Easy and returns its PlayState, leaving a
 * running song first, so one test can play twice. Play then goes through the beginning frame by
 * frame and reports which notes were hit.
 */
using Zelk.States;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Input;

/// <summary>Ways to turn the wheel that no setting leads to.</summary>
public sealed class RareWheelInputTests
{
    [Fact]
    public void A_play_is_recorded_and_played_back()
    {
        using var game = new WholeGame();
        game.Settle();
        DebugOptions.RecordInput = true;
        var recorded = Play(game, new ScriptedPlayer.WithKeyboard(game.Host));
        // Without a single hit, two plays in which nothing happened would be equal too.
        Assert.Contains(true, recorded);
        DebugOptions.RecordInput = false;
        // With no hand, nothing presses a key, so the hits have to come from the recording.
        Assert.Equal(recorded, Play(game, null));
    }

    [Fact]
    public void Each_flick_turns_the_wheel_by_one_colour()
    {
        using var game = new WholeGame();
        game.Settle();
        var play = Start(game);
        var flicks = new WedgeBasedSingleAxisWheelInput();
        // The other inputs are taken out, so that only the flicks can turn the wheel.
        play.wheelState.wheelInputMethods.Clear();
        play.wheelState.wheelInputMethods.Add(flicks);
        flicks.SetEnabled(true);
        // A note between two places of the grid would hold the wheel.
        game.StepUntil(() => WedgeBasedSingleAxisWheelInput.GetDesiredWheelAngle(play) is { } note &&
            MathF.Abs(MathF.IEEERemainder(note, Wheel.ColorAngle)) < 0.1f);
        var before = play.wheelState.currentAngle;
        game.Press(KeyCode.RightArrow);
        var turned = Wheel.WrapToHalfCircle(play.wheelState.currentAngle - before);
        // Right is negative. Differences are wrapped to half a circle, as the angle may jump by a
        // full turn. The flick back is measured from where the first one ended and need not hit
        // the start exactly.
        Assert.InRange(turned, -22f, -7f);
        game.Press(KeyCode.LeftArrow);
        Assert.InRange(Wheel.WrapToHalfCircle(play.wheelState.currentAngle - before), turned + 7f, turned + 22f);
    }

    /// <returns>For each note of the beginning whether it was hit.</returns>
    private static bool[] Play(WholeGame game, ScriptedPlayer? hand)
    {
        const int notes = 20;
        var play = Start(game);
        // Runs up to the tick of the note with index 20, so the twenty before it have had their
        // time. The hand is told the tick one frame ahead, because what it presses counts in the
        // step that follows.
        while (play.CurrentTrackTick < play.NoteData!.GetNote(notes).tick)
        {
            hand?.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            game.Host.Step();
        }
        return [.. play.ScoreState!.noteStates.Take(notes).Select(static note => note.timingAccuracy != NoteTimingAccuracy.Failed)];
    }

    private static PlayState Start(WholeGame game)
    {
        // A second call in the same game finds the song still running and has to go back to the
        // level select before it can load again.
        if (GameStates.PlayingTrack.IsActive())
        {
            Track.ReturnToPickTrack();
            game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        }
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        return Track.PlayStates[0];
    }
}
