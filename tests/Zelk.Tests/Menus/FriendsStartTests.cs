/*
 * Runs the whole game with two simulated gamepads and checks what the shared dialog does when a
 * pad vanishes or newcomers start a song. Each test builds its own WholeGame, adds the friends,
 * then alternates device changes with stepped frames and reads the outcome from GameStates and the
 * dialog. Time passes in stepped frames, so the number of steps between two actions decides which
 * situation is tested.
 */
using Zelk.Gameplay;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Friends on their way into a song.</summary>
public sealed class FriendsStartTests
{
    private static ModalMessageDialog Dialog => ModalMessageDialog.Instance!;

    /// <summary>The song would begin behind the question, without one of them.</summary>
    [Fact]
    public void A_pad_lost_on_the_way_into_a_song_is_asked_about_before_it_begins()
    {
        using var game = new WholeGame();
        var pads = new Friends(game, 2).Pads;
        Load();
        game.Host.Step(30);
        InputDevices.Remove(pads[1]);
        // Loading ends while the pad is away, yet the song has to wait: 120 more frames leave this
        // state active until the pad is back.
        game.StepUntil(static () => GameStates.SwitchToPlayingTrackOnceLoaded.IsActive());
        game.Settle();
        game.Host.Step(120);
        Assert.True(GameStates.SwitchToPlayingTrackOnceLoaded.IsActive());
        InputDevices.Add(pads[1]);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());

        // Whoever turns back on the way gets where they want to, and skips nothing with their answer.
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        Load();
        game.Host.Step(5);
        InputDevices.Remove(pads[1]);
        // Waits for the message that has an alternative answer, whose button leads to the main
        // menu instead of the song.
        game.StepUntil(static () => Dialog.CurrentMessage?.altCallback != null);
        Dialog.altButton!.Clicked.Invoke();
        game.StepUntil(static () => GameStates.MainMenu.IsActive());
    }

    [Fact]
    public void A_loose_plug_leaves_no_question_behind()
    {
        using var game = new WholeGame();
        var pads = new Friends(game, 2).Pads;
        foreach (var frames in (int[])[30, 3, 2, 2, 8, 1, 30, 5])
        {
            InputDevices.Remove(pads[1]);
            game.Host.Step(frames);
            InputDevices.Add(pads[1]);
            // The remainder varies how long the pad stays plugged in: 30 gives 2 frames, 3 gives
            // 3, 8 gives 1 and 5 gives 5.
            game.Host.Step(frames % 7);
        }
        game.Host.Step(120);
        Assert.Null(Dialog.CurrentMessage?.message);

        // Nor does a headset, which ends the shared screen.
        InputDevices.Remove(pads[1]);
        game.Host.Step(60);
        Assert.NotNull(Dialog.CurrentMessage);
        LocalMultiplayerSystem.Instance!.PlayAlone();
        game.Host.Step(120);
        Assert.Null(Dialog.CurrentMessage?.message);
    }

    [Fact]
    public void Newcomers_are_offered_the_lesson_and_learn_side_by_side()
    {
        using var game = new WholeGame();
        _ = new Friends(game, 2);
        LoadIntoPlayingGameState.LoadTrack(FirstSong, fromUserRequest: true);
        // This start passes fromUserRequest as true, unlike Load, and the offer is accepted before
        // the track begins.
        game.StepUntil(static () => Dialog.CurrentMessage?.affirmativeCallback != null);
        Dialog.affirmativeButton!.Clicked.Invoke();
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal([true, true], Track.PlayStates.Select(static play => play.IsTeaching));
        Track.CompleteSong();
        game.StepUntil(static () => GameStates.CompleteSequence.IsActive());
        // A lesson that is completed together adds to nobody's wins.
        Assert.Equal([0, 0], LocalMultiplayerSystem.Instance!.ActivePlayers!.Select(static player => player.totalWins));
    }

    private static PlayableTrackDataSetup? FirstSong => TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy);

    private static void Load() => LoadIntoPlayingGameState.LoadTrack(FirstSong, fromUserRequest: false);
}
