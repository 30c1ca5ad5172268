/*
 * Drives the whole game through pauses, failures and warnings with keys and fingers, and looks at
 * what is selected, open or active afterwards. StartSong, Pause and Continue each step the game
 * until the change has settled, so that a test may call them one after another. The order matters:
 * Pause needs a running song and Continue a paused one. The game is made anew for each test case
 * and disposed after it.
 */
using Zelk.Gameplay;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Pauses, and ends of songs, as players meet them.</summary>
public sealed class PauseWayTests : IDisposable
{
    private readonly WholeGame _game = new();

    /// <summary>
    /// Read afresh each time, and null when nothing is selected, which then fails the comparison
    /// with a name.
    /// </summary>
    private static string? Selected => EventSystem.Current?.SelectedObject?.Name;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_finger_that_played_the_wheel_presses_nothing_in_the_pause()
    {
        StartSong();
        Pause();
        // The place of the button can only be found while the pause menu is laid out, so a first
        // pause is opened for it and closed again.
        var button = MenuPlayer.PlaceOf(MenuPlayer.Find(ZuSelectionListMenu.Instance!, "Songs"));
        Continue();
        // The finger goes down while the song plays, exactly where the button will appear, and is
        // lifted only when the menu is there.
        _game.Host.TouchScreen.Begin(1, button);
        _game.Host.Step(5);
        Track.PauseGame();
        // On a slow machine the menu is there all at once.
        _game.Host.Step(20, 0.05);
        _game.Host.TouchScreen.End(1, button);
        _game.Host.Step(30);
        Assert.False(ModalMessageDialog.Instance!.IsActive, ModalMessageDialog.Instance.CurrentMessage?.message);
        Assert.True(GameStates.PausedActually is { IsActive: true, ShouldBeActive: true });
        // A new touch on the same button does open the question. This shows that the button works
        // and that only the old finger was ignored.
        MenuPlayer.With(MenuPlayer.Device.Touch, _game).Use(ZuSelectionListMenu.Instance!, "Songs");
        Assert.True(ModalMessageDialog.Instance.IsActive);
    }

    [Fact]
    public void Whoever_has_failed_can_not_pause_what_is_over()
    {
        StartSong();
        Track.FailSong();
        // Escape would pause a running song. After the failure it must not keep the game from
        // going on to the end sequence.
        _game.Press(KeyCode.Escape);
        _game.StepUntil(static () => !GameStates.PlayingTrack.IsActive());
        Assert.True(GameStates.CompleteSequence.IsActive(), $"{GameStates.Root?.GetDeepestActiveState()}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_begins_at_going_on_and_whoever_comes_back_finds_the_button_used(bool isPractice)
    {
        var (menu, on) = isPractice ? ((ZelkMenu)ZuPracticeModeMenu.Instance!, "Play") : (ZuSelectionListMenu.Instance!, "Continue");
        var keys = MenuPlayer.With(MenuPlayer.Device.Keyboard, _game);
        StartSong(isPractice);
        // The second round begins with Songs as the last button used in the first, and must still
        // start at going on.
        for (var i = 0; i < 2; i++)
        {
            Pause();
            // Practice has something to agree to before its pause can be used, and until then the
            // selection is not yet the one to compare.
            if (isPractice) keys.Agree(_game);
            Assert.Equal(on, Selected);
            if (!isPractice)
            {
                keys.Use(menu, "Settings");
                // Going back from the settings is a return to the same pause, so the used button
                // is selected and not Continue.
                _game.Press(KeyCode.Escape);
                _game.Settle();
                Assert.Equal("Settings", Selected);
                keys.Use(menu, "Songs");
                // Cancelling the question is also a return, so Songs stays selected.
                keys.Use(ModalMessageDialog.Instance!, "Cancel");
                Assert.Equal("Songs", Selected);
                // Going on ends the memory: the next pause is a new one and starts at Continue,
                // though Songs was used last.
                Continue();
                Pause();
                Assert.Equal(on, Selected);
            }
            keys.Use(menu, "Songs", staysInMenus: false);
            // Only outside practice does leaving ask first.
            if (!isPractice)
            {
                _game.Settle();
                keys.Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
            }
            _game.StepUntil(static () => GameStates.LevelSelect.IsActive());
            _game.Settle();
            StartSong(isPractice);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_warning_waits_for_a_pause_or_the_end_and_stands_before_no_song(bool pauses)
    {
        _game.Settle();
        _game.Host.Step(300);
        Load(isPractice: false);
        // The warning comes after the load was asked for and before the music runs, so it meets a
        // song on its way.
        PlayerWarnings.Add(Strings.FilesAreDamaged);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        _game.Host.Step(120);
        // Two seconds into the song the warning is still held back.
        Assert.False(ModalMessageDialog.Instance!.IsActive);
        if (pauses) Track.PauseGame();
        else Track.FailSong();
        _game.StepUntil(static () => ModalMessageDialog.Instance.IsActive);
        Assert.Equal(Strings.FilesAreDamaged.Translation, ModalMessageDialog.Instance.CurrentMessage!.message);
        _game.Settle();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, _game).Use(ModalMessageDialog.Instance, "Affirmative");
        _game.Host.Step(180);
        // Once answered, the same text counts as new to the dialog again.
        Assert.True(ModalMessageDialog.Instance.IsNewValidMessage(Strings.FilesAreDamaged.Translation));
    }

    private void StartSong(bool isPractice = false)
    {
        _game.Settle();
        Load(isPractice);
        // Loading may bring up questions, which are answered on the way. The wait for the music
        // matters, as the state can be active before it is heard.
        _game.StepPastQuestionsUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        _game.Host.Step(30);
    }

    private static void Load(bool isPractice)
    {
        var setup = TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy)!;
        // Practice works on a clone of the setup that starts at 0, and the setup of the list
        // itself is left as it is.
        LoadIntoPlayingGameState.LoadTrack(isPractice ? setup.GetCloneForPractice(0f) : setup, fromUserRequest: false);
    }

    private void Pause()
    {
        Track.PauseGame();
        _game.Settle();
    }

    private void Continue()
    {
        Track.UnPauseGame();
        // A pause right after this must meet a running song, so it is not enough that going on was
        // asked for.
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        _game.Host.Step(30);
    }
}
