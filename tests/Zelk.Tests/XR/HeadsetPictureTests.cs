using Zelk.Framework;
using Zelk.States;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>What the player sees in a headset.</summary>
public sealed class HeadsetPictureTests : IDisposable
{
    private readonly ScriptedXrRuntime _headset = new() { PictureSize = new Int2(32, 32) };
    private readonly WholeGame _game;

    public HeadsetPictureTests() => _game = new WholeGame(new Int2(1280, 720), prepare: () => Xr.Runtime = _headset);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Menus_stand_in_the_room()
    {
        _game.Settle();
        GlobalUIMethods.ToggleVRConnection();
        _game.StepUntil(static () => XRSystem.Connected);
        _game.Host.Step(90);
        Save("menu");
        Point(HandSide.Right, "Settings");
        Save("point");
        _headset.RightHand.Trigger.Press();
        _game.Host.Step(3);
        _headset.RightHand.Trigger.Release();
        _game.Host.Step(3);
        _game.Settle();
        Assert.True(ZuCustomiseMenu.ShouldCustomiseMenuBeActive);
        _game.Host.Step(90);
        Save("settings");

        Zelk.States.LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        _game.Host.Step(400);
        Save("play");
    }

    /// <summary>Moves a hand so that it points at a control, as the screen shows it.</summary>
    private void Point(HandSide side, string control)
    {
        var menu = GameStateManager.Instance!.CurrentMenu!;
        var all = new List<RectTransform>();
        menu.SceneObject.GetAllInDescendants(all);
        var rect = all.Find(r => r.Name == control)!;
        var room = XRSystem.ActiveXROrigin!.floorOffset!;
        var to = room.PointToLocal(rect.PointToWorld(new Vector3(rect.Rect.Center, 0f)));
        var now = _headset.Moments[^1];
        var from = side == HandSide.Left ? now.LeftHand.position : now.RightHand.position;
        var aimed = new Pose(from, Rotation.Look(to - from));
        var aside = new Pose(from, Rotation.Look(to - from + new Vector3(0.6f, 0f, 0f)));
        var time = _headset.Time;
        _headset.Moments.Add(now with { Time = time });
        _headset.Moments.Add(side == HandSide.Left ? now with { Time = time + 0.3, LeftHand = aside } : now with { Time = time + 0.3, RightHand = aside });
        _headset.Moments.Add(side == HandSide.Left ? now with { Time = time + 0.8, LeftHand = aimed } : now with { Time = time + 0.8, RightHand = aimed });
        _game.Host.Step(120);
    }

    private void Save(string name)
    {
        // Small pictures are enough while nobody looks.
        _headset.PictureSize = new Int2(600, 600);
        _game.Host.Step(2);
        _headset.PictureSize = new Int2(32, 32);
        new Picture(_headset.LeftPicture!).Save($"headset-{name}-left");
        new Picture(_headset.RightPicture!).Save($"headset-{name}-right");
        new Picture().Save($"headset-{name}-window");
    }
}
