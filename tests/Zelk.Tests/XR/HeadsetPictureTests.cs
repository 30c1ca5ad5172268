using Zelk.States;
using Zelk.UI;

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
        foreach (var key in new[] { "Key (n)", "Case", "Key (e)", "Key (x)", "Key (Backspace)" })
            _player.Click((RectTransform)field.Transform.FindChild("Keys")!.FindChild(key)!);
        Save("keyboard");
        Assert.Equal("Ne", field.Text);
        _player.Click((RectTransform)field.Transform.FindChild("Keys")!.FindChild("Key (Return)")!);
        _game.Settle();
        // The first step back forgets the search.
        for (var i = 0; i < 3 && !GameStates.MainMenu.IsActive(); i++)
        {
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
        Play(hands, 80);
        Save("lesson");
        Track.PlayStates[0].wheelState.wheelInputMethods.xrInputMethod!.tutorialState!.state = Zelk.XR.XRTutorialState.State.Playing;
        Play(hands, 420);
        Save("play");
        _player.Push(_headset.LeftHand.Menu);
        _game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        _game.Host.Step(60);
        Save("pause");
        // Whoever takes it off looks at the window.
        _headset.IsWorn = false;
        _game.Host.Step(60);
        new Picture().Save("headset-rest-window");
    }

    /// <summary>Looks down at the wheel.</summary>
    private void Play(HandPlayer hands, int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            hands.Act(Track.PlayStates[0], Track.PlayStates[0].CurrentTrackTick + TrackTick.OneSecond / 60, 1f / 60f);
            hands.MoveHands(1f / 60f);
            var now = _headset.Moments[0];
            _headset.Now = now with { Head = new Pose(now.Head.position, now.Head.rotation * Rotation.Euler(28f, 0f, 0f)) };
            _game.Host.Step();
        }
    }

    private void Save(string name)
    {
        _headset.PictureSize = new Int2(600, 600);
        _game.Host.Step();
        // Reading the window has everything drawn.
        new Picture().Save($"headset-{name}-window");
        new Picture(_headset.LeftPicture!).Save($"headset-{name}-left");
        new Picture(_headset.RightPicture!).Save($"headset-{name}-right");
        _headset.PictureSize = new Int2(32, 32);
    }
}
