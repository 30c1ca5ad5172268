namespace Zelk.XR;

/// <summary>Hands that grab the air take the wheel nearer, farther, higher or lower.</summary>
public sealed partial class XRSystem
{
    private const float GrabbedFrom = 0.9f, HoldSpeed = 10f;

    /// <summary>Stored distances count hundredths of a unit, and the wheel stands at half the size of the room.</summary>
    private const float DistancesPerUnit = 200f;

    private PositioningGrabState _currentPositioningGrab;

    private struct PositioningGrabState
    {
        /// <summary>A bit for each hand, the left one first.</summary>
        public int handHolding;
        public Vector2 previousHandPos, accumulatedOffset;
        public float holdingAmount;
    }

    /// <summary>Menus fade while the player moves the wheel.</summary>
    public float GlobalMenuAlpha => 1f - _currentPositioningGrab.holdingAmount;

    private static bool CanMoveWheel => !Track.IsPlaying && !GameStates.CompleteSequence.IsActive() &&
        (TrackPreviewHelper.CurrentPreviewPlayState is { PreviewState: not PreviewState.Preview } || PlayState.Active is not null);

    private void UpdateWheelPositioning()
    {
        var stored = XRPlayerSettingsData.Instance;
        stored?.UpdateWheelPosition();
        if (_xrPlayerRig!.titleMenuTransform.Alive() is { } menu)
        {
            var height = (stored?.WheelOffsetFromPlayer.Y ?? 0f) - (Settings.Alive()?.moveUIUpFromWheelHeight ?? 0f);
            menu.LocalPosition = menu.LocalPosition with { Y = MathF.Max(height, 0f) };
        }
        var (holding, place) = CanMoveWheel ? FindGrab() : default;
        ref var grab = ref _currentPositioningGrab;
        if (Utils.UpdateValue(ref grab.handHolding, holding)) grab.previousHandPos = place;
        if (holding == 0) grab.accumulatedOffset = Vector2.Zero;
        grab.accumulatedOffset += place - grab.previousHandPos;
        grab.previousHandPos = place;
        stored?.AccumulateWheelDistance(ref grab.accumulatedOffset);
        if (holding != 0) ZuInputModule.Instance.Alive()?.DisableNavigationEventsThisFrame();
        grab.holdingAmount = MathUtils.MoveTowards(grab.holdingAmount, holding != 0 ? 1f : 0f, HoldSpeed * Clock.UnscaledDelta);
        ChangeInGameWheelPos();
    }

    /// <returns>The hands that grab, and where they are: forward and up.</returns>
    private (int Hands, Vector2 Place) FindGrab()
    {
        var (hands, sum) = (0, Vector2.Zero);
        for (var i = 0; i < _xrPlayerRig!.hands.Length; i++)
        {
            var hand = _xrPlayerRig.hands[i];
            if (XRPlayerRig.GetHandController(hand) is not { } controller || !controller.GetKey(ZelkCommands.XRGrabTrack) ||
                controller.GetKeyValue(ZelkCommands.XRGrabTrack) <= GrabbedFrom) continue;
            hands |= 1 << i;
            sum += GetWheelPositioningValueForHand(hand);
        }
        return (hands, hands == 3 ? sum * 0.5f : sum);
    }

    private Vector2 GetWheelPositioningValueForHand(XRHand hand)
    {
        var place = hand.device is { } device ? _xrPlayerRig!.GetPointFromDevice(device).position : Vector3.Zero;
        return new Vector2(place.Z, place.Y) * DistancesPerUnit;
    }
}
