namespace Zelk.XR;

public sealed partial class XRPlayerRig
{
    private const float FarthestHit = 5f;
    private const float SteepestRay = 0.9f;

    /// <summary>Where the ray of a hand meets the wheel. All zero when it meets nothing.</summary>
    public struct GrabbableWheelHitResult
    {
        /// <summary>Degrees along the rim, 0 at its top.</summary>
        public float angle;

        /// <summary>Positive below the rim, negative above it.</summary>
        public float distanceToWheel;
        public bool isValid;

        /// <summary>In the world.</summary>
        public Ray ray;
        public bool wasInWheelLastFrame;
        public bool isInWheel;
    }

    /// <summary>A hand is in the wheel from the rim on, and leaves it only a little above.</summary>
    public GrabbableWheelHitResult CalculateIntersectionWithWheel(XRHand hand, bool wasInWheelLastFrame)
    {
        var ray = hand.GetCollisionRay(Transform);
        if (grabbableWheelConfig.touchPadMeshCollider.Alive() is not { } band) return MeetCylinder(ray);
        if (wheelCollisionMesh is null) AssignCollisionMesh();

        var pad = band.Transform;
        var direction = pad.DirectionToLocal(ray.direction);
        direction.Y = direction.Y.Clamp(-SteepestRay, SteepestRay);
        ray.direction = pad.DirectionToWorld(Rotation.Normalize(direction));
        if (!band.Raycast(ray, FarthestHit, out var hit)) return default;

        var height = pad.PointToLocal(hit.Position).Y;
        return new GrabbableWheelHitResult
        {
            angle = hit.Uv.X * MathUtils.RadiansToDegrees, distanceToWheel = -height, isValid = true, ray = ray,
            isInWheel = height <= (wasInWheelLastFrame ? XRSystem.Settings.Alive()?.detachOffset ?? 0f : 0f),
        };
    }

    /// <summary>
    /// Where a line leaves a standing cylinder around the origin; beside it, or standing itself, the line's own point drawn
    /// to the cylinder.
    /// </summary>
    public static Vector3 PointOnCylinder(Vector3 linePoint, Vector3 lineDirection, float radius)
    {
        const float tiny = 1e-8f;
        Vector2 point = new(linePoint.X, linePoint.Z), direction = new(lineDirection.X, lineDirection.Z);
        var a = point.LengthSquared();
        var b = direction.LengthSquared();
        if (a - radius * radius < -tiny && b > tiny)
        {
            var c = 2f * Vector2.Dot(point, direction);
            var discriminant = c * c - 4f * b * (a - radius * radius);
            if (discriminant > 0f) return linePoint + lineDirection * ((MathF.Sqrt(discriminant) - c) / (2f * b));
        }
        var scale = a <= 1.1754944e-38f ? 0f : radius / MathF.Sqrt(a);
        return new Vector3(linePoint.X * scale, linePoint.Y, linePoint.Z * scale);
    }

    private GrabbableWheelHitResult MeetCylinder(Ray ray)
    {
        if (grabbableWheelConfig.touchPadRenderer.Alive()?.Transform is not { } pad) return default;
        var point = PointOnCylinder(pad.PointToLocal(ray.origin), pad.DirectionToLocal(ray.direction), 1f);
        return new GrabbableWheelHitResult
        {
            angle = MathF.Atan2(point.X, point.Z) * MathUtils.RadiansToDegrees,
            distanceToWheel = -point.Y, isValid = true, ray = ray,
        };
    }
}
