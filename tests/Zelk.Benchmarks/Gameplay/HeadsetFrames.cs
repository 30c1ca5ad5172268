using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Input;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Benchmarks.Gameplay;

/// <summary>
/// The same frame in a headset. Both eyes may take twice the time of one picture, the hands 0.3 ms, and neither allocates.
/// </summary>
public class HeadsetFrames : GameFrames
{
    private readonly ScriptedXrRuntime _headset = new();

    /// <summary>What both hands do at the wheel, and where the player stands.</summary>
    [Benchmark]
    public float Hands()
    {
        var play = Track.PlayStates[0];
        XRSystem.Instance!.UpdateInitialised();
        var rig = XRPlayerRig.Instance!;
        foreach (var hand in rig.hands) rig.CalculateIntersectionWithWheel(hand, false);
        return play.wheelState.wheelInputMethods.xrInputMethod!.CalculateState(play, InputMapping.AllControllers).cursorAngleDelta;
    }

    protected override void Prepare() => Xr.Runtime = _headset;

    protected override void Enter()
    {
        GlobalUIMethods.ToggleVRConnection();
        RunUntil(static () => XRSystem.Connected);
        XRPlayerSettingsData.Instance!.HasPlayedXRDifficulty!.Value = (int)TrackData.DifficultyType.Zu;
    }
}
