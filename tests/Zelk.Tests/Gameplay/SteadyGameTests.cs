/*
 * Runs the whole game through a song or a pause and checks that steady frames allocate no memory
 * and that play compiles no shader. StartSong brings a WholeGame from level select into the first
 * song; the tests then step it frame by frame, with a scripted mouse where notes must be hit.
 */
using Zelk.Chart;
using Zelk.States;
using Zelk.Tests.Menus;

namespace Zelk.Tests.Gameplay;

/// <summary>The whole game while a song is played.</summary>
public class SteadyGameTests
{
    /// <summary>
    /// A number that changes, a note that is hit or a rock that comes into sight may cost something. Most frames have none
    /// of these.
    /// </summary>
    [Fact]
    public void A_steady_frame_of_the_whole_game_allocates_nothing()
    {
        using var game = new WholeGame();
        StartSong(game);

        // Made once outside the loop. Only the step is measured, not what the scripted player
        // does.
        var step = () => game.Host.Step();
        var player = new ScriptedPlayer.WithMouse(game.Host);
        var frames = new List<long>();
        for (var i = 0; i < 900; i++)
        {
            player.Act(Track.PlayStates[0], Track.PlayStates[0].CurrentTrackTick, 1 / 60f);
            frames.Add(Allocation.Of(step));
        }
        // The first 300 frames warm up. Of the 600 left, sorted by size, the one at place 450 must
        // be 0, so at least 451 frames allocated nothing and up to 149 may have cost something.
        frames.RemoveRange(0, 300);
        frames.Sort();

        // Without a score the frames would prove nothing about play.
        Assert.True(Track.PlayStates[0].TotalScore > 0);
        Assert.Equal(0, frames[frames.Count * 3 / 4]);
    }

    /// <summary>
    /// Pauses after two seconds of play, lets the menu settle for 300 frames and makes sure it is
    /// still open before measuring.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nor_does_a_pause(bool isPractice)
    {
        using var game = new WholeGame();
        StartSong(game, isPractice);
        game.Host.Step(120);
        Track.PauseGame();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        game.Host.Step(300);
        Assert.True((isPractice ? GameStates.PracticeModePaused : GameStates.PausedTrack).IsActive());
        Assert.Equal(0, Allocation.OfSteady(() => game.Host.Step(60)));
    }

    [Fact]
    public void No_shader_is_compiled_in_the_middle_of_a_song()
    {
        using var game = new WholeGame(new Int2(96, 54));
        var player = new ScriptedPlayer.WithMouse(game.Host);
        game.Host.Mouse.Report(new Vector2(40, 20), new Vector2(40, 20));
        var compiled = 0;
        // The callback runs at each check before play begins, so the count left over is the last
        // one from loading.
        StartSong(game, whileLoading: () => compiled = ShaderPreparation.CompiledCount);

        var play = Track.PlayStates[0];
        // Ends at a combo of five or after 900 frames; the check of the combo tells which.
        for (var i = 0; i < 900 && play.Combo < 5; i++)
        {
            player.Act(play, play.CurrentTrackTick, 1 / 60f);
            game.Host.Step();
        }
        Assert.Equal(5, play.Combo);
        Assert.Equal(compiled, ShaderPreparation.CompiledCount);
    }

    /// <summary>
    /// Starts the Easy chart of the first song and returns once it is being played. whileLoading is
    /// no longer called when that state is active.
    /// </summary>
    private static void StartSong(WholeGame game, bool isPractice = false, Action? whileLoading = null)
    {
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy)!;
        LoadIntoPlayingGameState.LoadTrack(isPractice ? song.GetCloneForPractice(0f) : song, fromUserRequest: false);
        game.StepUntil(() =>
        {
            if (GameStates.PlayingTrack.IsActive()) return true;
            whileLoading?.Invoke();
            return false;
        });
    }
}
