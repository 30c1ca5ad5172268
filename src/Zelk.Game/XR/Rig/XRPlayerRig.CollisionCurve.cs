namespace Zelk.XR;

public sealed partial class XRPlayerRig
{
    /// <summary>Half the height of the band that the hands meet.</summary>
    public const float collisionHalfHeight = 10f;

    /// <summary>In radians: the top of the wheel, where the rim is tilted as the player sees it.</summary>
    public const float tiltedCircleArcLength = 30f * MathUtils.DegreesToRadians;
    public const float halfTiltedCircleArcLength = tiltedCircleArcLength * 0.5f;

    /// <summary>
    /// The rim as hands meet it: the wheel's own circle around its top, and a flat, wider circle from there on, so that
    /// arms that swing sideways stay on it. Places on it are lengths of arc from the top.
    /// </summary>
    public sealed class CollisionCurve
    {
        private const float HalfTangent = 0.005f;

        private readonly Quaternion rot;
        private readonly Vector3 flatCircleCenter;
        private readonly float halfArcLengthOfFlatCircle, radianScale, flatCircleRadius;

        public CollisionCurve(Quaternion wheelRotation, float flatCircleRadius)
        {
            rot = wheelRotation;
            this.flatCircleRadius = flatCircleRadius;
            radianScale = 1f / flatCircleRadius;
            var joint = PointOnTiltedCircle(halfTiltedCircleArcLength);
            var depth = MathF.Sqrt(flatCircleRadius * flatCircleRadius - joint.X * joint.X);
            flatCircleCenter = new Vector3(0f, joint.Y, joint.Z - depth);
            halfArcLengthOfFlatCircle = MathF.Asin(joint.X / flatCircleRadius);
        }

        public Vector3 PointOnTiltedCircle(float radians)
        {
            var (sin, cos) = MathF.SinCos(radians);
            return Vector3.Transform(new Vector3(sin, cos - 1f, 0f), rot);
        }

        public Vector3 PointOnFlatCircle(float flatRadians)
        {
            var beyondJoint = (MathF.Abs(flatRadians) - halfTiltedCircleArcLength) * radianScale;
            var (sin, cos) = MathF.SinCos(MathF.Sign(flatRadians) * (beyondJoint + halfArcLengthOfFlatCircle));
            return flatCircleCenter + new Vector3(sin, 0f, cos) * flatCircleRadius;
        }

        public Vector3 GetPointOnRimInternal(float radian) =>
            MathF.Abs(radian) < halfTiltedCircleArcLength ? PointOnTiltedCircle(radian) : PointOnFlatCircle(radian);

        /// <summary>The normal is level.</summary>
        public (Vector3 Point, Vector3 Normal) GetPointOnRim(float radian)
        {
            var along = GetPointOnRimInternal(radian + HalfTangent) - GetPointOnRimInternal(radian - HalfTangent);
            var tangent = Rotation.Normalize(along with { Y = 0f });
            return (GetPointOnRimInternal(radian), new Vector3(-tangent.Z, 0f, tangent.X));
        }
    }
}
