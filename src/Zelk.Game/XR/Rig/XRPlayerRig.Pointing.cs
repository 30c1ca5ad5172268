namespace Zelk.XR;

/// <summary>Which hand drives the menus, if any.</summary>
public sealed partial class XRPlayerRig
{
    private const float TakingStick = 0.7f;
    private const double RecentInput = 0.1;

    /// <summary>Who steps through a menu does not want to point at it.</summary>
    private void LetOthersTakeOver()
    {
        var isTaken = InputMapping.GetJoystick(ZelkCommands.JoystickMenu).Length() > TakingStick || InputMapping.GetKey(ZelkCommands.Cancel);
        if (!isTaken && InputMapping.LastControllerInput is not IXRGameController)
            isTaken = Clock.UnscaledNow < InputMapping.LastMadeInputAtUnscaledTime + RecentInput;
        if (!isTaken && !(XRSystem.Instance?.GlobalMenuAlpha < 1f)) return;
        _state.activeHand = null;
        _state.lastGotJoystickMotionAtUnscaledTime = Clock.UnscaledNow;
    }

    /// <summary>The one that pressed, until it lets go; else the one that moved last, of those that point at something.</summary>
    private void ChooseActiveHand(bool isInGameplay)
    {
        XRHand? pointing = null;
        var count = 0;
        foreach (var hand in hands)
        {
            if (!FindTarget(hand, isInGameplay)) continue;
            pointing ??= hand;
            count++;
            if (hand.engageRaycast < 1f || (IsPressing && _state.pressingHand != hand)) continue;
            if (hand is { device.Trigger.WentDown: true }) _state.pressingHand = hand;
            _state.lastActiveHand = hand;
            if (GetHandController(hand) is { } controller) InputMapping.SetLastControllerInput(controller);
        }
        _state.activeHand = _state.pressingHand ?? (count > 1 ? _state.lastActiveHand : pointing);
        if (_state.activeHand is { rayResult: { IsValid: true } hit }) _state.pointedPosition = hit.Interface.ScreenPosition;
    }

    /// <returns>Whether the hand points at a menu.</returns>
    private bool FindTarget(XRHand hand, bool isInGameplay)
    {
        hand.rayResult = default;
        hand.UpdateRaycastingMovementDetection(this);
        // Whoever presses means this hand, however still it is.
        if (_state.pressingHand == hand || hand is { engageRaycast: >= 0f, device.Trigger.WentDown: true }) hand.engageRaycast = 1f;
        if (!hand.rayInteractor.IsAlive()) return false;
        hand.rayInteractor.Enabled = hand.engageRaycast >= 0f;
        if (!isInGameplay && hand.rayInteractor.Enabled) hand.rayResult = hand.rayInteractor.FindHit();
        return hand.rayResult.IsValid;
    }
}
