/*
 * Settles in OnUpdate which hand points, and shows it in OnLateUpdate. In every frame each hand
 * loses its old hit, gets its mode and stick length, and casts a ray unless a level is being
 * played. Hits and triggers then decide pressingHand, activeHand and lastActiveHand in _state,
 * which carry over into the next frame, so that a held trigger keeps its hand. Other input can
 * take the pointing away through LetOthersTakeOver while nothing is pressed.
 */
namespace Zelk.XR;

/// <summary>What happens to the player in every frame: which hand points, and what the sticks become.</summary>
public sealed partial class XRPlayerRig
{
    private const float TakingStick = 0.7f;
    private const double EasedPart = 0.8, RecentInput = 0.1;

    private static bool IsInGameplay =>
        GameStates.PlayingGameRoot.IsActive() && !Track.IsPaused && !GameStates.LevelComplete.IsActive();

    /// <summary>0 for a hand that holds no stick now.</summary>
    public float ExpectedStickLengthShowPlayingStick(int index) =>
        GetExpectedHandMode(index, ActivePlayState) is XRHandMode.None or XRHandMode.UI ? 0f : XRSystem.Settings.Alive()?.stickDefaultLength ?? 0f;

    protected override void OnUpdate()
    {
        UpdateSpectator();
        PlaceGrabbableWheel();
        var isInGameplay = IsInGameplay;
        // A hand that is lost lets go, too.
        var pressing = !isInGameplay && _state.pressingHand.Alive() is { device.Trigger: { IsPressed: true } or { WentUp: true } } held ? held : null;
        if (!isInGameplay && pressing is null) LetOthersTakeOver();
        // The part of the way to the target that is left after this frame, whatever the frame
        // rate: 0.8 after 1/60 s, and 0.8 * 0.8 = 0.64 after 1/30 s.
        var kept = Numbers.Clamp01((float)Math.Pow(EasedPart, 60.0 * Clock.UnscaledDelta));
        var playState = ActivePlayState;
        XRHand? pointing = null;
        var count = 0;
        for (var i = 0; i < hands.Length; i++)
        {
            var hand = hands[i];
            hand.rayResult = default;
            if (playState is not null) UpdateAutomaticMode(hand, i, playState);
            else hand.HandModeOverride = null;
            EaseStick(hand, ExpectedStickLengthShowPlayingStick(i), kept);
            hand.UpdateRaycastingMovementDetection(this);
            // Whoever presses means this hand, however still it is.
            if (hand == pressing || hand is { engageRaycast: >= 0f, device.Trigger.WentDown: true }) hand.engageRaycast = 1f;
            if (!hand.rayInteractor.IsAlive()) continue;
            hand.rayInteractor.Enabled = hand.engageRaycast >= 0f;
            if (isInGameplay || !hand.rayInteractor.Enabled) continue;
            hand.rayResult = hand.rayInteractor.FindHit();
            if (!hand.rayResult.IsValid) continue;
            pointing ??= hand;
            count++;
            // A hit counts for the cursor before the hand is fully engaged, but only at 1 can the
            // hand press or be remembered, and not while another hand presses.
            if (hand.engageRaycast < 1f || (pressing ?? hand) != hand) continue;
            if (hand is { device.Trigger.WentDown: true }) pressing = hand;
            _state.lastActiveHand = hand;
            if (GetHandController(hand) is { } controller) InputMapping.SetLastControllerInput(controller);
        }
        _state.pressingHand = pressing;
        // The pressing hand stays active even where its ray meets nothing. With several hits the
        // hand remembered last wins, with one the hand that has it, with none nobody.
        _state.activeHand = pressing ?? (count > 1 ? _state.lastActiveHand : pointing);
        if (_state.activeHand is { rayResult: { IsValid: true } hit }) _state.pointedPosition = hit.Interface.ScreenPosition;
        var type = _state.activeHand.IsAlive() ? GameControllerType.Mouse : GameControllerType.Controller;
        foreach (var hand in hands)
            if (GetHandController(hand) is EngineInputSystemXRController controller) controller.CurrentXRControllerType = type;
    }

    protected override void OnLateUpdate()
    {
        UpdateVisuals();
        UpdateActiveRayEffects();
    }

    /// <summary>Who steps through a menu does not want to point at it.</summary>
    private void LetOthersTakeOver()
    {
        var isTaken = InputMapping.GetJoystick(ZelkCommands.JoystickMenu).Length() > TakingStick || InputMapping.GetKey(ZelkCommands.Cancel);
        if (!isTaken && InputMapping.LastControllerInput is not IXRGameController)
            isTaken = Clock.UnscaledNow < InputMapping.LastMadeInputAtUnscaledTime + RecentInput;
        // Goes on without any such input, too, while GlobalMenuAlpha is below 1. Without an
        // XRSystem that comparison is false, and the hand keeps pointing.
        if (!isTaken && !(XRSystem.Instance?.GlobalMenuAlpha < 1f)) return;
        _state.activeHand = null;
        _state.lastGotJoystickMotionAtUnscaledTime = Clock.UnscaledNow;
    }

    private static void EaseStick(XRHand hand, float length, float kept)
    {
        if (hand.drumstickEndTransform is not { } tip) return;
        var target = new Vector3(0f, 0f, length);
        // Covers the share 1 - kept of what is missing: from 0 towards a length of 0.5, with kept
        // at 0.8, the tip gets to 0.5 - 0.5 * 0.8 = 0.1.
        tip.LocalPosition = target + (tip.LocalPosition - target) * kept;
        tip.LocalScale = Vector3.One + (tip.LocalScale - Vector3.One) * kept;
        var stick = hand.drumstickTransform!;
        stick.LocalRotation = Rotation.Slerp(Quaternion.Identity, stick.LocalRotation, kept);
    }

    /// <summary>Hands reach for the wheel that is seen.</summary>
    private void PlaceGrabbableWheel()
    {
        // A preview counts only in a state other than Preview; otherwise the wheel of the active
        // play is followed.
        var playState = TrackPreviewHelper.CurrentPreviewPlayState is { PreviewState: not PreviewState.Preview } preview ? preview : PlayState.Active;
        if (!expectedWheelTransform.IsAlive() || playState?.Container.Alive()?.wheelContainer.Alive() is not { } wheel) return;
        expectedWheelTransform.SetPose(wheel.Position, wheel.Rotation);
        expectedWheelTransform.LocalScale = new Vector3(XRSystem.Settings.Alive()?.playStateScale ?? 1f);
    }
}
