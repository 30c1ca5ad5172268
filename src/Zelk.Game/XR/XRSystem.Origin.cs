namespace Zelk.XR;

/// <summary>Where the player stands: before the wheel during a play, alone in the menus.</summary>
public sealed partial class XRSystem
{
    private const int FramesBeforeRecentring = 3;
    private const float SmallestHeight = 0.001f;

    private static bool s_resetRequested;

    /// <summary>Makes where the player looks the middle of the room, as soon as the headset knows its floor.</summary>
    public void RequestOriginReset() => s_resetRequested = true;

    public void ChangeInGameWheelPos()
    {
        if (GameStates.PlayingGameRoot.IsActive() && !ZuCustomiseMenu.ShouldCustomiseMenuBeActive) ApplyCorrectOriginTransform();
    }

    /// <summary>The headset shows the game from now on, not this camera.</summary>
    private void CameraChanged(Camera? camera)
    {
        ApplyCorrectOriginTransform();
        if (camera.IsAlive()) camera.Enabled = false;
    }

    private void ApplyCorrectOriginTransform()
    {
        if (!xrPlayerRigInstance.IsAlive() || !_xrOrigin.IsAlive() || Settings.Alive() is not { } settings) return;
        var place = Vector3.Zero;
        Transform? parent = null;
        if (GameStates.PlayingGameRoot.IsActive())
        {
            parent = Track.Instance.Alive()?.mainWheelContainer.Alive();
            var offset = XRPlayerSettingsData.Instance?.WheelOffsetFromPlayer ?? XRPlayerSettingsData.WheelPositioningValues.defaultOffset;
            offset.Y += _xrPlayerRig.Alive()?.currentHeadTransform.Alive()?.LocalPosition.Y ?? 0f;
            place = -settings.playerGameScale * offset;
        }
        if (xrPlayerRigInstance.Transform.Parent != parent) xrPlayerRigInstance.Transform.SetParent(parent);
        _xrOrigin.Transform.SetLocalPose(place, Quaternion.Identity);
        _xrOrigin.Transform.LocalScale = new Vector3(settings.playerMenuScale);
    }

    private void RecenterXrOriginInternal()
    {
        if (ActiveXROrigin is not { floorOffset: { } floor } || !ActiveXRCamera.IsAlive() ||
            Clock.Frame < _connectedToVROnFrame + FramesBeforeRecentring) return;
        _manager!.WantedOrigin = XrOrigin.Floor;
        // It may still lie on the table.
        if (!(_hasBeenWorn |= _manager.HasFocus)) return;
        // Not the eye's place: that is still the one of the last frame, which may have counted from elsewhere.
        if (_manager is not { Origin: XrOrigin.Floor, Headset: { IsTracked.IsPressed: true } worn }) return;
        var (position, height) = (worn.Position.Value, worn.Position.Value.Y);
        if (MathF.Abs(height) <= SmallestHeight) return;

        var forward = Vector3.Transform(Vector3.UnitZ, worn.Rotation.Value);
        var head = new OrientedScaledPoint(position with { Y = 0f }, Rotation.Look(forward with { Y = 0f }));
        var room = head.InverseTransformPoint(OrientedScaledPoint.Default).point;
        var rig = _xrPlayerRig!;
        rig.deviceOffsetTransform = room;
        floor.SetLocalOrientedPoint(room);
        if (rig.currentHeadTransform.Alive() is { } headPlace) headPlace.LocalPosition = headPlace.LocalPosition with { Y = height };
        ApplyCorrectOriginTransform();
        s_resetRequested = false;
    }
}
