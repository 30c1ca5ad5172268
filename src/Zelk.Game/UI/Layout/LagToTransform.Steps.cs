/*
 * Moves the object after its target in fixed steps of a spring. Advance adds the frame's time to
 * _frameProgress, takes over movement by others, then for each whole step asks FindTarget for the
 * goal and either snaps to it or lets StepTo pull towards it. Show sets a pose between the last
 * two steps and remembers it, because the next Advance finds movement by others as the difference
 * from that pose.
 */
namespace Zelk.UI;

public partial class LagToTransform
{
    private const float Step = 1f / 120f;

    /// <summary>
    /// Change per step, not per second; the length of the angular one is in degrees.
    /// </summary>
    private Vector3 _positionVel, _angularVelocity;
    private Vector3 _prevPosition, _currPosition, _lastSetPosition;
    private Quaternion _prevRotation = Quaternion.Identity, _currRotation = Quaternion.Identity;
    private Quaternion _lastSetRotation = Quaternion.Identity;
    /// <summary>
    /// Time not yet stepped, counted in steps. From 0, a frame of 1/50 s adds 2.4: two steps run
    /// and 0.4 stays, which Show uses as the share between the previous and the current state.
    /// </summary>
    private float _frameProgress;

    private void Advance(float time)
    {
        _frameProgress += time / Step;
        FollowMovementByOthers();
        while (_frameProgress >= 1f)
        {
            _prevPosition = _currPosition;
            _prevRotation = _currRotation;
            _frameProgress -= 1f;
            var instant = FindTarget(out var position, out var rotation);
            if (instant)
            {
                SnapTo(position, rotation);
                // SnapTo has dropped the remaining progress, so one call of Advance uses up at
                // most one of setToFinalForNextNFrames.
                break;
            }

            StepTo(position, rotation);
        }

        Show();
    }

    /// <summary>Whoever moves the object by hand moves the spring with it, and is not pulled back.</summary>
    private void FollowMovementByOthers()
    {
        // Previous and current state shift by the same amount, and the speeds stay. Shown at x = 2
        // and moved to 5, a current x of 2.1 becomes 5.1.
        var moved = Transform.Position - _lastSetPosition;
        _prevPosition += moved;
        _currPosition += moved;
        var turned = Quaternion.Inverse(_lastSetRotation) * Transform.Rotation;
        _prevRotation *= turned;
        _currRotation *= turned;
    }

    /// <returns>Whether to be there at once.</returns>
    private bool FindTarget(out Vector3 position, out Quaternion rotation)
    {
        var instant = false;
        if (callback != null)
        {
            position = Vector3.Zero;
            rotation = Transform.Rotation;
            callback(this, ref position, ref rotation, ref instant);
        }
        else
        {
            var target = DesiredTransform.Alive() ?? _defaultTransform.Alive() ?? Transform;
            position = target.Position;
            rotation = mode switch
            {
                Mode.PositionAndRotation => target.Rotation,
                Mode.PositionAndLookAt when DesiredLookAt.IsAlive() =>
                    Rotation.Look(DesiredLookAt.Position + LookAtOffset - position, Vector3.UnitY),
                _ => Quaternion.Identity,
            };
            rotation = RotationOffset * Rotation.Slerp(rotation, Quaternion.Identity, muteRotation);
        }

        if (setToFinalForNextNFrames <= 0)
            return instant;
        setToFinalForNextNFrames--;
        return true;
    }

    private void SnapTo(Vector3 position, Quaternion rotation)
    {
        _prevPosition = _currPosition = position;
        _prevRotation = _currRotation = rotation;
        _positionVel = _angularVelocity = Vector3.Zero;
        _frameProgress = 0f;
    }

    private void StepTo(Vector3 position, Quaternion rotation)
    {
        // Both are tuned for 60 steps a second, and there are twice as many.
        var (pull, kept) = (m_acceleration * 0.5f, MathF.Sqrt(m_drag));
        // At a drag of 0.9 each step keeps about 0.949 of the speed, and two steps keep 0.9.
        _positionVel = (_positionVel + (position - _currPosition) * Step * pull) * kept;
        _currPosition += _positionVel;
        var turn = MathUtils.TorqueVectorFromToRotation(_currRotation, rotation);
        _angularVelocity = (_angularVelocity + turn * Step * pull) * kept;
        var degrees = _angularVelocity.Length();
        // At length 0 there is no axis, and the division would bring NaN into the rotation.
        if (degrees > 0f)
            _currRotation = Quaternion.Normalize(_currRotation * Rotation.AngleAxis(degrees, _angularVelocity / degrees));
    }

    private void Show()
    {
        var between = _frameProgress.Clamp01();
        _lastSetPosition = Vector3.Lerp(_prevPosition, _currPosition, between);
        _lastSetRotation = Quaternion.Normalize(Rotation.Slerp(_prevRotation, _currRotation, between));
        Transform.SetPose(_lastSetPosition, _lastSetRotation);
        onTransformChanged?.Invoke();
    }
}
