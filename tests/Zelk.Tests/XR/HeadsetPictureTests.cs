using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.XR;

/// <summary>What the player sees in a headset.</summary>
public sealed class HeadsetPictureTests : IDisposable
{
    private readonly ScriptedXrRuntime _headset;
    private readonly WholeGame _game;
    private readonly HeadsetPlayer _player;

    public HeadsetPictureTests()
    {
        (_game, _headset) = HeadsetPlayer.Start(new Int2(1280, 720));
        _player = new HeadsetPlayer(_game, _headset);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Menus_stand_in_the_room_and_plays_before_the_player()
    {
        _player.PutOn();
        _player.Point(Menus.MenuPlayer.Find(GameStateManager.Instance!.CurrentMenu!, "Settings").RectTransform!);
        Save("menu");
        _player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        _player.Use(ZuCustomiseMenu.Instance!, "Tab CustomiseHeadset");
        _game.Host.Step(60);
        Save("settings");

        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        _game.Host.Step(400);
        Save("play");
        _player.Push(_headset.LeftHand.Menu);
        _game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        _game.Host.Step(60);
        Save("pause");
    }

    private void Save(string name)
    {
        _headset.PictureSize = new Int2(600, 600);
        _game.Host.Step(2);
        _headset.PictureSize = new Int2(32, 32);
        new Picture(_headset.LeftPicture!).Save($"headset-{name}-left");
        new Picture(_headset.RightPicture!).Save($"headset-{name}-right");
        new Picture().Save($"headset-{name}-window");
    }
}
