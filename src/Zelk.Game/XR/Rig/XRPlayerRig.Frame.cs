/*
 * Runs the rig's frame. OnUpdate places the wheel, settles which hand is pressing, gives each hand
 * its mode and eases its stick toward the length for that mode, then chooses the active hand and
 * tells the controllers. OnLateUpdate draws the result and puts away ended ray effects. The
 * gameplay check is made once, so that all steps of an update agree on it.
 */
namespace Zelk.XR;

/// <summary>What happens to the player in every frame: which hand points, and what the sticks become.</summary>
public sealed partial class XRPlayerRig
{
    private const double EasedPart = 0.8;

    /// <summary>Hands play then. A question may come at any time, such as between a song and its results.</summary>
    private static bool IsInGameplay =>
        GameStates.PlayingGameRoot.IsActive() && !Track.IsPaused && !Track.IsEditing && !GameStates.LevelComplete.IsActive() &&
        ModalMessageDialog.Instance is not { IsActive: true };

    /// <summary>0 for a hand that holds no stick now.</summary>
    public float ExpectedStickLengthShowPlayingStick(int index) =>
        GetExpectedHandMode(index, ActivePlayState) is XRHandMode.None or XRHandMode.UI ? 0f : XRSystem.Settings.Alive()?.stickDefaultLength ?? 0f;

    protected override void OnUpdate()
    {
        UpdateSpectator();
        PlaceGrabbableWheel();
        var isInGameplay = IsInGameplay;
        // HoldsTrigger is still true in the frame of release, so the pressing hand is kept through
        // that frame and forgotten in the next.
        if (isInGameplay || _state.pressingHand.Alive() is not { HoldsTrigger: true }) _state.pressingHand = null;
        if (!isInGameplay && !IsPressing) LetOthersTakeOver();
        // The part of the way still left after this frame, at any frame rate: 0.8 after 1/60 s,
        // 0.64 after 1/30 s.
        var kept = ((float)Math.Pow(EasedPart, 60.0 * Clock.UnscaledDelta)).Clamp01();
        var playState = ActivePlayState;
        for (var i = 0; i < hands.Length; i++)
        {
            if (playState is not null) UpdateAutomaticMode(hands[i], i, playState);
            else hands[i].HandModeOverride = null;
            EaseStick(hands[i], ExpectedStickLengthShowPlayingStick(i), kept);
        }
        ChooseActiveHand(isInGameplay);
        // One type goes to the controllers of both idle and active hands: Mouse as soon as there
        // is an active hand.
        var type = _state.activeHand.IsAlive() ? GameControllerType.Mouse : GameControllerType.Controller;
        foreach (var hand in hands)
            if (GetHandController(hand) is EngineInputSystemXRController controller) controller.CurrentXRControllerType = type;
    }

    protected override void OnLateUpdate()
    {
        UpdateVisuals();
        UpdateActiveRayEffects();
    }

    private static void EaseStick(XRHand hand, float length, float kept)
    {
        if (hand.drumstickEndTransform is not { } tip) return;
        var target = new Vector3(0f, 0f, length);
        // From 0 toward a length of 0.5, with 0.8 kept, the tip moves to 0.1. Scale and rotation
        // settle in the same way, at one and at no turn.
        tip.LocalPosition = target + (tip.LocalPosition - target) * kept;
        tip.LocalScale = Vector3.One + (tip.LocalScale - Vector3.One) * kept;
        var stick = hand.drumstickTransform!;
        stick.LocalRotation = Rotation.Slerp(Quaternion.Identity, stick.LocalRotation, kept);
    }

    /// <summary>Hands reach for the wheel that is seen.</summary>
    private void PlaceGrabbableWheel()
    {
        // A preview replaces the active play state only when its own state is something other than
        // Preview.
        var playState = TrackPreviewHelper.CurrentPreviewPlayState is { PreviewState: not PreviewState.Preview } preview ? preview : PlayState.Active;
        if (!expectedWheelTransform.IsAlive()) return;
        var wheel = playState?.Container.Alive()?.wheelContainer.Alive();
        expectedWheelTransform.SceneObject.SetActiveIfNeeded(wheel != null);
        if (wheel == null) return;
        expectedWheelTransform.SetPose(wheel.Position, wheel.Rotation);
        expectedWheelTransform.LocalScale = new Vector3(XRSystem.Settings.Alive()?.playStateScale ?? 1f);
    }
}
