/*
 * Takes pictures of the menus, the keyboard, a song and the results as both eyes and the window
 * show them, and checks along the way that the in-headset keys type and that sung words stand at
 * the distance of the notes. Play moves the hands and the head frame by frame, and Save enlarges
 * the eyes' pictures for a single frame to keep them. The long first test is one walk through the
 * game in which each screen is reached from the one before, so its steps cannot be reordered.
 */
using Zelk.Backgrounds;
using Zelk.States;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>What the player sees in a headset.</summary>
public sealed class HeadsetPictureTests : IDisposable
{
    private readonly ScriptedXrRuntime _headset;
    private readonly WholeGame _game;
    private readonly HeadsetPlayer _player;

    /// <summary>On the desk lies an upright window, of which nothing must be seen in the headset.</summary>
    public HeadsetPictureTests()
    {
        (_game, _headset) = HeadsetPlayer.Start(new Int2(720, 1280));
        _player = new HeadsetPlayer(_game, _headset);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Menus_stand_in_the_room_and_plays_before_the_player()
    {
        _player.PutOn();
        _player.Point(Menus.MenuPlayer.Find(GameStateManager.Instance!.CurrentMenu!, "Settings").RectTransform!);
        Save("menu");
        GameStates.LevelSelect.BecomeActive();
        _game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        _game.Settle();
        Menus.MenuPlayer.With(Menus.MenuPlayer.Device.Keyboard, _game).Agree(_game);
        Save("songs");
        var field = ZuSelectionListMenu.Instance!.searchInputField!;
        _player.Click(field.RectTransform);
        _game.Host.Step(30);
        // The keys begin with capitals: n gives N, Case changes to small letters, e and x follow,
        // and Backspace takes the x away. That leaves the "Ne" checked below.
        foreach (var key in new[] { "Key (n)", "Case", "Key (e)", "Key (x)", "Key (Backspace)" })
            _player.Click((RectTransform)field.Transform.FindChild("Keys")!.FindChild(key)!);
        Save("keyboard");
        Assert.Equal("Ne", field.Text);
        _player.Click((RectTransform)field.Transform.FindChild("Keys")!.FindChild("Key (Return)")!);
        _game.Settle();
        // The first step back forgets the search.
        for (var i = 0; i < 3 && !GameStates.MainMenu.IsActive(); i++)
        {
            // Steps back at most three times and stops at the main menu, because the number of
            // steps depends on whether a search is still set.
            _player.Push(_headset.RightHand.Secondary);
            _game.Settle();
        }
        _player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        _player.Use(ZuCustomiseMenu.Instance!, "Tab CustomiseHeadset");
        _game.Host.Step(60);
        Save("settings");

        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var hands = new HandPlayer(_headset);
        // Played difficulties are not recorded in this test, so the song begins with the lesson,
        // which is what the picture shows.
        Play(hands, 80);
        Save("lesson");
        // Ends the lesson by setting its state, without doing the exercises. The 420 frames that
        // follow are seven seconds of ordinary play.
        Track.PlayStates[0].wheelState.wheelInputMethods.xrInputMethod!.tutorialState!.state = XRTutorialState.State.Playing;
        Play(hands, 420);
        Save("play");
        _player.Push(_headset.LeftHand.Menu);
        _game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        _game.Host.Step(60);
        Save("pause");
        Track.UnPauseGame();
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // Ends the song at once, since only the results are wanted from here on.
        Track.CompleteSong();
        _game.StepToResults();
        _game.Settle();
        _game.Host.Step(60);
        Save("results");
        // Whoever takes it off looks at the window.
        _headset.IsWorn = false;
        _game.Host.Step(60);
        // Only the window is kept: the headset is not worn any more.
        Picture.Keep("headset-rest-window");
    }

    /// <summary>Eyes that look at notes see words at half that distance double.</summary>
    [Fact]
    public void Sung_words_stand_as_far_away_as_notes_and_nothing_hides_them()
    {
        _player.PutOn();
        XRPlayerSettingsData.Instance!.HasPlayedXRDifficulty!.Value = (int)TrackData.DifficultyType.Zu;
        var song = TrackListSystem.PrimaryTrackList!.Handles.First(static song => song.Title == "Hold the Light");
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var hands = new HandPlayer(_headset);
        while (PlayState.Active!.currentTrackTime < 17.5) Play(hands, 10);
        // The loop above goes in steps of ten frames, so this is the first such step at or after
        // 17.5 seconds, when a line is being sung.
        Save("sung");
        var words = Scene.Find<BackgroundLyricLineDisplay>()!.textRenderer!.Transform;
        var head = XRPlayerRig.Instance!.camera!.Transform;
        // Divided by the scale of the head to get metres: between 1.75 and 2.25 is near enough to
        // the notes.
        Assert.Equal(2f, Vector3.Distance(words.Position, head.Position) / head.WorldScale.X, 0.25f);
    }

    [Fact]
    public void Every_field_of_the_editor_has_keys()
    {
        _player.PutOn();
        GameStates.LevelSelect.BecomeActive();
        _game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        _game.Settle();
        Menus.MenuPlayer.With(Menus.MenuPlayer.Device.Keyboard, _game).Agree(_game);
        var menu = ZuSelectionListMenu.Instance!;
        // Goes to the last entry of the list and gives it a second to arrive before "New chart" is
        // used.
        menu.TrackSelectionList.targetPosition = menu.TrackSelectionList.items.Count - 1;
        _game.Host.Step(60);
        _player.Use(menu, "New chart");
        _player.Use(ModalMessageDialog.Instance!, "Affirmative", staysInMenus: false);
        _game.StepUntil(static () => TrackEditorGUI.IsClipInfoMode);
        _game.Host.Step(30);
        var panel = TrackEditorGUI.Instance!.ClipInfoEditorPanel!;
        foreach (var place in (ZuInputField[])[panel.trackNameField!, panel.artistField!])
        {
            // The keys belong to the navigable field that sits on the same object as the panel's
            // field.
            var field = place.SceneObject.Get<ZuNavigableInputField>()!;
            _player.Click(field.RectTransform);
            _game.Host.Step(30);
            if (place == panel.trackNameField) Save("editor");
            var before = field.Text;
            // Only a difference is asked for, because the field can already hold text. Return then
            // puts the keys away before the next field is clicked.
            _player.Click((RectTransform)field.Transform.FindChild("Keys")!.FindChild("Key (7)")!);
            Assert.NotEqual(before, field.Text);
            _player.Click((RectTransform)field.Transform.FindChild("Keys")!.FindChild("Key (Return)")!);
        }
    }

    /// <summary>Looks down at the wheel.</summary>
    private void Play(HandPlayer hands, int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            hands.Act(Track.PlayStates[0], Track.PlayStates[0].CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            hands.MoveHands(1f / 60f);
            // MoveHands has just filled Moments, so it must come first. Its pose is used again
            // with the head bent down by 28 degrees, and the hands stay where they are.
            var now = _headset.Moments[0];
            _headset.Now = now with { Head = new Pose(now.Head.position, now.Head.rotation * Rotation.Euler(28f, 0f, 0f)) };
            _game.Host.Step();
        }
    }

    /// <summary>
    /// Keeps the window and both eyes under one name. The eyes are drawn at 600 by 600 just for
    /// this frame and go back to 32 by 32, so that the many frames between the pictures cost
    /// little.
    /// </summary>
    private void Save(string name)
    {
        _headset.PictureSize = new Int2(600, 600);
        // The new size needs a frame to be drawn in, otherwise the pictures below would still be
        // the small ones.
        _game.Host.Step();
        // Reading the window has everything drawn.
        Picture.Keep($"headset-{name}-window");
        new Picture(_headset.LeftPicture!).Save($"headset-{name}-left");
        new Picture(_headset.RightPicture!).Save($"headset-{name}-right");
        _headset.PictureSize = new Int2(32, 32);
    }
}
