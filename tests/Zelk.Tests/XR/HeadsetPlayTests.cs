using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>Songs played with hands in the air.</summary>
public sealed class HeadsetPlayTests : IDisposable
{
    private const float Frame = 1f / 60f;

    private readonly ScriptedXrRuntime _headset = new() { PictureSize = new Int2(32, 32) };
    private readonly WholeGame _game;
    private readonly HandPlayer _hands;

    public HeadsetPlayTests()
    {
        _game = new WholeGame(prepare: () => Xr.Runtime = _headset);
        _hands = new HandPlayer(_headset);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(TrackData.DifficultyType.Easy)]
    [InlineData(TrackData.DifficultyType.Normal)]
    [InlineData(TrackData.DifficultyType.Hard)]
    [InlineData(TrackData.DifficultyType.Expert)]
    public void Two_trembling_hands_hit_every_note(TrackData.DifficultyType difficulty)
    {
        var play = Start(difficulty);
        for (var i = 0; i < 60 * 180 && !play.Completed; i++)
        {
            _hands.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, Frame);
            _hands.MoveHands(Frame);
            _game.Host.Step();
        }
        Assert.True(play.Combo == play.MaxPossibleScoreState.TotalHitableNotes,
            SongRun.Describe(play.TrackData!.TrackDataSections[0].trackData!));
        Assert.Contains(_headset.Pulses, static pulse => pulse.Hand == HandSide.Right);
    }

    [Fact]
    public void Hands_at_rest_turn_nothing()
    {
        var play = Start(TrackData.DifficultyType.Easy);
        Rest(30);
        _hands.TakeHold();
        Rest(60);
        var angle = play.wheelState.currentAngle;
        Rest(600);
        Assert.Equal(XRHandMode.WheelMove, XRPlayerRig.Instance!.GetExpectedHandMode(1, play));
        Assert.True(play.wheelState.wheelInputMethods.xrInputMethod!.GetDeviceStateForHand(XRPlayerRig.Instance.hands[1]).wasEngaged);
        Assert.Equal(angle, play.wheelState.currentAngle, 0.75f);

        void Rest(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                _hands.MoveHands(Frame);
                _game.Host.Step();
            }
        }
    }

    private PlayState Start(TrackData.DifficultyType difficulty)
    {
        _game.Settle();
        GlobalUIMethods.ToggleVRConnection();
        _game.StepUntil(static () => XRSystem.Connected);
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[1].GetSetupForDifficulty(difficulty), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        return Track.PlayStates[0];
    }
}
