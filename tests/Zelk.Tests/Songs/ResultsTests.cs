/*
 * Plays one song in the whole game and goes through pause, failure and results with key presses.
 * The constructor creates the game and loads the song, so each test begins in a running play.
 * Press and StepUntil move the frames on, Answer clears away dialogs, and See keeps pictures if
 * they are asked for. Dispose shuts the game down before the host that steps it.
 */
using Unlocks;
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Playback;
using Zelk.Scenes;
using Zelk.States;
using Zelk.UI;
using ZuMenuPlay.LevelComplete;

namespace Zelk.Tests.Songs;

/// <summary>Pauses and results of real plays, in the whole game, steered by keys.</summary>
public sealed class ResultsTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly MetadataHandle _song;
    /// <summary>
    /// Any value of the variable turns the pictures on. They need an offscreen window, which is
    /// opened before the game is created, and a longer play.
    /// </summary>
    private readonly bool _isSeen = Environment.GetEnvironmentVariable("PICTURES") != null;

    public ResultsTests()
    {
        if (_isSeen) Window.OpenOffscreen(new Int2(1280, 720));
        // The content may still be registered from an earlier test, so it is added only if the
        // bundle is not found.
        if (ContentStore.FindBundle("notes") == null) SceneContent.Register();
        Game.Create();
        SceneContent.ShowStart();
        StepUntil(static () => GameStateManager.AllScenesLoadedAndActivated);
        // A keyboard takes part from its first step on.
        Press(KeyCode.DownArrow);
        _song = TrackListSystem.PrimaryTrackList!.Handles[1];
        LoadIntoPlayingGameState.LoadTrack(_song.GetSetupForDifficulty(TrackData.DifficultyType.Normal)!, fromUserRequest: false);
        StepUntil(static () => GameStates.PlayingTrack.IsActive());
    }

    private static ZuSelectionListMenu Menu => ZuSelectionListMenu.Instance!;

    public void Dispose()
    {
        Game.Instance?.Shutdown();
        _host.Dispose();
    }

    [Fact]
    public void A_song_that_ends_as_soon_as_it_goes_on_shows_its_results()
    {
        Track.PauseGame();
        _host.Step(40);
        GameStates.PlayingTrack.BecomeActive();
        // No frame is stepped between going on and completing, so the end arrives while the change
        // from pause to play is still under way.
        Track.CompleteSong();
        StepUntil(static () => GameStates.LevelComplete.IsActive());
    }

    [Fact]
    public void A_finished_song_is_counted_kept_and_left_by_keys()
    {
        // The wheel steers itself for the whole play. Left alone, the song would end in failure,
        // as the test of a failed play relies on.
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        PlayUnseen(_isSeen ? 200 : 20);
        Track.CompleteSong();
        for (var i = 0; _isSeen && i < 12; i++)
        {
            _host.Step(30);
            See($"results-{i:00}");
        }
        StepUntil(static () => Menu.ResultsList.TargetItem is SelectionListItem_CompleteSequence_CountUpScore);
        // The menu music has to wait until the results are counted; it is checked again at the
        // end.
        Assert.False(SharedMenuMusic.PlaybackHandle.IsMusicPlaying());
        var started = Clock.UnscaledTime;
        var score = PlayState.Active.TotalScore;
        Assert.True(score > 0);
        // One press hurries the count, another one the experience.
        for (var i = 0; i < 4 && !GameStates.SongCompleted.IsActive(); i++) Press(KeyCode.Return);
        StepUntil(static () => GameStates.SongCompleted.IsActive());
        // Four presses take 4 × 26 = 104 steps, about 1.7 seconds at 60 steps a second, so the
        // limit holds only if they really hurry the count.
        Assert.InRange(Clock.UnscaledTime - started, 0f, 2.5f);
        // Experience is a tenth of the score plus a fiftieth: 5000 points give 500 + 100 = 600.
        // Nothing may stay unclaimed although the count was cut short.
        Assert.Equal((0, score / 50),
            (UnlockProgressionDisplay.DisplayState.unclaimedExp, (int)PlayerSettingsData.Instance!.Exp.Value - Math.Max(score / 10, 0)));
        _host.Step(80);
        See("results-end");
        Assert.True(SharedMenuMusic.PlaybackHandle.IsMusicPlaying());

        Press(KeyCode.Escape);
        StepUntil(static () => GameStates.LevelSelect.IsActive());
        Assert.Equal(_song, Menu.ActiveList.TargetItem);
        Assert.Equal(score, _song.Stats!.GetBestScoreForDifficulty(_song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Normal)));
    }

    [Fact]
    public void A_pause_leads_on_back_to_the_start_and_to_the_songs()
    {
        Pause();
        See("pause");
        Press(KeyCode.Return);
        StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());

        // Kept to tell a restart from going on, since a restart brings another PlayState.
        var play = PlayState.Active;
        Pause();
        Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        Assert.True(ModalMessageDialog.Instance!.IsActive, "The tutorial is not offered.");
        Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        StepUntil(() => GameStates.PlayingTrack.IsActive() && PlayState.Active != play);

        Pause();
        // The last of all ways.
        Press(KeyCode.UpArrow);
        for (var i = 0; i < 4; i++) Press(KeyCode.DownArrow);
        Press(KeyCode.Return);
        Assert.True(ModalMessageDialog.Instance.IsActive, "The play ends without a question.");
        // Who presses once more by mistake plays on.
        Press(KeyCode.UpArrow);
        Press(KeyCode.Return);
        StepUntil(static () => GameStates.LevelSelect.IsActive());
    }

    [Fact]
    public void Who_has_failed_tries_again_with_one_press()
    {
        // Nobody plays, so the song fails by itself.
        StepUntil(static () => GameStates.Failed.IsActive());
        _host.Step(20);
        Answer();
        See("failed");
        Assert.False(Menu.newBestContainer!.ActiveInHierarchy);
        var play = PlayState.Active;
        Press(KeyCode.Return);
        Answer();
        StepUntil(() => GameStates.PlayingTrack.IsActive() && PlayState.Active != play);
        Assert.Equal(_song, PlayState.Active!.TrackDataSetup!.TrackDataSegments[0].metadata);
    }

    /// <summary>What is new is explained soon after the screen has come. The last answer never leads anywhere else.</summary>
    private void Answer()
    {
        // Ends after 120 frames in a row without a dialog. Each answer starts the count again,
        // because another dialog may follow.
        for (var calm = 0; calm < 120; calm++)
        {
            _host.Step();
            if (!ModalMessageDialog.Instance!.IsActive) continue;
            // Waits until the dialog has come in fully and takes input, or has gone again. Keys
            // pressed earlier could be lost.
            StepUntil(static () => ModalMessageDialog.Instance is { IsActive: false } or { InputIsActive: true, InAmount: 1f });
            Press(KeyCode.DownArrow);
            Press(KeyCode.Return);
            calm = 0;
        }
    }

    private void Pause()
    {
        _host.Step(60);
        Press(KeyCode.Escape);
        // The menu must take input as well, or the next key would go nowhere.
        StepUntil(static () => GameStates.PausedTrack.IsActive() && Menu.InputIsActive);
        _host.Step(20);
    }

    /// <summary>Drawing takes much longer than playing.</summary>
    private void PlayUnseen(int seconds)
    {
        var cameras = new List<Camera>();
        // Switching off the main camera makes the next enabled one the main camera, so the loop
        // collects them until none is left. They are switched on again after the play.
        for (; Camera.Main is { } camera; camera.Enabled = false) cameras.Add(camera);
        for (var i = 0; i < seconds * 60 && GameStates.PlayingTrack.IsActive(); i++) _host.Step();
        foreach (var camera in cameras) camera.Enabled = true;
    }

    private void See(string name)
    {
        if (!_isSeen) return;
        // Letters still being prepared would be absent from the picture, so they are finished
        // before the frame is drawn.
        GlyphAtlas.FinishNow();
        _host.Step();
        Picture.Keep(name);
    }

    private void Press(KeyCode key)
    {
        // The key is held for two steps, and 24 more let the menu answer before the next key.
        _host.Keyboard.Press(key);
        _host.Step(2);
        _host.Keyboard.Release(key);
        _host.Step(24);
    }

    /// <summary>
    /// The text names the state, dialog and selection, to explain a wait that does not end.
    /// </summary>
    private void StepUntil(Func<bool> condition) => _host.StepWhileLoading(condition, tell: static () =>
        $"{GameStates.Root!.GetDeepestActiveState()}, dialog {ModalMessageDialog.Instance!.IsActive}, menu {Menu.InputIsActive}, " +
        $"asked {ModalMessageDialog.Instance.CurrentMessage?.message}, selected {UIUtils.SelectedObject}");
}
