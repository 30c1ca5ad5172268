using Zelk.Tests.Gameplay;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>
/// Plays with two sticks in the air, as steadily as people can: the right one holds the rim and turns the wheel, its
/// trigger taps, and the left one strikes the drum.
/// </summary>
internal sealed class HandPlayer(ScriptedXrRuntime headset) : ScriptedPlayer
{
    // In the wheel's units: how high a resting stick points above the rim, and how deep one that holds it.
    private const float Above = 0.2f, Below = -0.1f;
    private const float DrumAngle = -35f, FarthestAngle = 60f;
    private const float FastestHand = 500f;

    // Of hands that are held still.
    private const float Tremble = 0.0008f, TrembleAngle = 0.25f;

    private readonly Random _random = new(7);
    private float _angle;

    // A stick that has never been above the rim does not take hold of it.
    private bool _letsGo = true;
    private bool _drums;

    /// <summary>Lowers the right stick onto the rim.</summary>
    public void TakeHold() => _letsGo = false;

    /// <summary>Touches the wheel, turns it to and fro, and strikes the drum, again and again.</summary>
    public void Practise(int frame)
    {
        _letsGo = frame % 60 < 15;
        if (!_letsGo) _angle = 30f * MathF.Sin(frame * 0.1f);
        _drums = frame % 40 < 15;
    }

    /// <summary>Puts both hands where they are wanted, for the next frame.</summary>
    public void MoveHands(float seconds)
    {
        var rig = XRPlayerRig.Instance!;
        var rim = new XRPlayerRig.CollisionCurve(Zelk.Rendering.MainCamera.DefaultRotation, XRSystem.Settings!.flatCircleRadius);
        if (_letsGo) _angle = MathUtils.MoveTowards(_angle, 0f, FastestHand * seconds);
        headset.Moments.Clear();
        headset.Moments.Add(ScriptedXrRuntime.Standing with
        {
            LeftHand = PointAt(rig, rim, DrumAngle, _drums ? Below : Above),
            RightHand = PointAt(rig, rim, _angle, _letsGo ? Above : Below),
        });
    }

    protected override void Wheel(bool isDown)
    {
        if (isDown) headset.RightHand.Trigger.Press();
        else headset.RightHand.Trigger.Release();
    }

    protected override void Drum(bool isDown) => _drums = isDown;

    protected override void TurnBy(float distance, float seconds)
    {
        // An arm that has gone too far lets go and comes back to the middle.
        if (MathF.Abs(_angle) > FarthestAngle) _letsGo = true;
        else if (MathF.Abs(_angle) < 1f) _letsGo = false;
        if (!_letsGo) _angle -= Math.Clamp(distance * 0.5f, -FastestHand * seconds, FastestHand * seconds);
    }

    protected override void Flick(int direction, float seconds)
    {
        _letsGo = false;
        _angle -= direction * FastestHand * seconds;
    }

    /// <summary>A hand right before a place on the rim, a little higher, that points at it.</summary>
    private Pose PointAt(XRPlayerRig rig, XRPlayerRig.CollisionCurve rim, float angle, float height)
    {
        var place = rim.GetPointOnRimInternal(angle * MathUtils.DegreesToRadians) + new Vector3(0f, height, 0f);
        var root = rig.Transform;
        var target = root.PointToLocal(rig.expectedWheelTransform!.PointToWorld(place));
        var from = target + new Vector3(0f, 0.12f, -0.35f);
        from.X = target.X / (XRPlayerSettingsData.Instance!.SensitivityLinear!.Value / 100f);
        var room = XRSystem.ActiveXROrigin!.floorOffset!;
        var direction = room.DirectionToLocal(root.DirectionToWorld(new Vector3(0f, -0.12f, 0.35f)));
        var shaken = Rotation.Look(direction) * Rotation.Euler(Shake(TrembleAngle));
        return new Pose(room.PointToLocal(root.PointToWorld(from)) + Shake(Tremble), shaken);
    }

    private Vector3 Shake(float amount) =>
        new Vector3(_random.NextSingle() - 0.5f, _random.NextSingle() - 0.5f, _random.NextSingle() - 0.5f) * 2f * amount;
}
