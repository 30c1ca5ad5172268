namespace Zelk.XR;

/// <summary>
/// Follows a tracked object without its tremble: small movements are followed in part, large ones at once. With
/// something to aim at it keeps the far end of the ray still, too.
/// </summary>
public sealed class XRTransformStabilizer : Behaviour
{
    /// <summary>The frames that the easing was tuned for.</summary>
    private const float k_90FPS = 1f / 90f;

    private const float SmallestScale = 0.01f;

    [Stored] private Transform? m_Target;
    [Stored] private EngineObject? m_AimTargetObject;
    [Stored] private bool m_UseLocalSpace;
    [Stored] private float m_AngleStabilization = 20f;
    [Stored] private float m_PositionStabilization = 0.25f;

    private IXRRayProvider? m_AimTarget;

    public Transform? targetTransform { get => m_Target; set => m_Target = value; }

    public IXRRayProvider? aimTarget
    {
        get => m_AimTarget;
        set => (m_AimTarget, m_AimTargetObject) = (value, value as EngineObject);
    }

    /// <summary>Starts where the target stands below its own parent, and counts distances in its own scale.</summary>
    public bool useLocalSpace { get => m_UseLocalSpace; set => m_UseLocalSpace = value; }

    /// <summary>Degrees from which on it turns at once.</summary>
    public float angleStabilization { get => m_AngleStabilization; set => m_AngleStabilization = value; }

    /// <summary>Units from which on it moves at once.</summary>
    public float positionStabilization { get => m_PositionStabilization; set => m_PositionStabilization = value; }

    // Menus are used while the game stands still.
    private static float DeltaTime => Clock.UnscaledDelta;

    protected override void OnCreated() => FindAimTarget();

    protected override void OnEnable()
    {
        FindAimTarget();
        if (m_Target.Alive() is not { } target) return;
        if (m_UseLocalSpace) Transform.SetLocalPose(target.LocalPosition, target.LocalRotation);
        else Transform.SetPose(target.Position, target.Rotation);
    }

    protected override void OnUpdate()
    {
        if (m_Target.Alive() is not { } target) return;
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        var scale = m_UseLocalSpace ? Transform.WorldScale.X : 1f;
        if (MathF.Abs(scale) < SmallestScale) scale = SmallestScale;
        var distance = scale * m_PositionStabilization;

        if (m_AimTarget is null or EngineObject { IsDestroyed: true })
        {
            var (still, stillRotation) = StabilizeTransform(
                position, rotation, target.Position, target.Rotation, DeltaTime, distance, m_AngleStabilization);
            Transform.SetPose(still, stillRotation);
            return;
        }
        var resultPosition = StabilizePosition(position, target.Position, DeltaTime, distance);
        var (antiRotation, scaleFactor, targetAngleScale) = CalculateRotationParams(
            position, resultPosition, Transform.Forward, Transform.Up, m_AimTarget.RayEndPoint, 1f / scale, m_AngleStabilization);
        Transform.SetPose(resultPosition, StabilizeOptimalRotation(
            rotation, target.Rotation, antiRotation, DeltaTime, m_AngleStabilization, targetAngleScale, scaleFactor));
    }

    public static (Vector3 resultPos, Quaternion resultRot) StabilizeTransform(
        Vector3 startPos, Quaternion startRot, Vector3 targetPos, Quaternion targetRot,
        float deltaTime, float positionStabilization, float angleStabilization)
    {
        var amount = CalculateStabilizedLerp(Rotation.Angle(targetRot, startRot) / angleStabilization, deltaTime);
        return (StabilizePosition(startPos, targetPos, deltaTime, positionStabilization),
            Rotation.Slerp(startRot, targetRot, amount));
    }

    public static Vector3 StabilizePosition(Vector3 startPos, Vector3 targetPos, float deltaTime, float positionStabilization)
    {
        var distance = Vector3.Distance(targetPos, startPos) / positionStabilization;
        return startPos + (targetPos - startPos) * CalculateStabilizedLerp(distance, deltaTime);
    }

    /// <summary>The rotation that leaves the ray's end where it was, and how much calmer a long ray must be.</summary>
    public static (Quaternion antiRotation, float scaleFactor, float targetAngleScale) CalculateRotationParams(
        Vector3 currentPosition, Vector3 resultPosition, Vector3 forward, Vector3 up,
        Vector3 rayEnd, float invScale, float angleStabilization)
    {
        var length = Vector3.Distance(rayEnd, currentPosition);
        var toEnd = currentPosition + forward * length - resultPosition;
        var hasRotation = Rotation.Normalize(Vector3.Cross(up, Rotation.Normalize(toEnd))) != Vector3.Zero;
        var scaleFactor = 1f + MathF.Log(MathF.Max(length * invScale, 1f));
        return (hasRotation ? Rotation.Look(toEnd, up) : Quaternion.Identity,
            scaleFactor, scaleFactor.Clamp(1f, 3f) * angleStabilization);
    }

    /// <summary>Turns on from the nearer of two starts.</summary>
    public static Quaternion StabilizeOptimalRotation(
        Quaternion startRot, Quaternion targetRot, Quaternion alternateStartRot,
        float deltaTime, float angleStabilization, float alternateStabilization, float scaleFactor)
    {
        var distance = Rotation.Angle(targetRot, startRot) / angleStabilization;
        var alternateDistance = Rotation.Angle(targetRot, alternateStartRot) / alternateStabilization;
        if (alternateDistance < distance) (startRot, distance) = (alternateStartRot, alternateDistance);
        return Rotation.Slerp(startRot, targetRot, CalculateStabilizedLerp(distance, deltaTime * scaleFactor));
    }

    /// <summary>
    /// The part of a distance that one frame covers: all of it from 1 on, half of a half. A longer frame covers what up to
    /// three short ones would.
    /// </summary>
    public static float CalculateStabilizedLerp(float distance, float timeSlice)
    {
        if (distance >= 1f) return 1f;
        if (distance <= 0f) return 0f;
        var frames = timeSlice / k_90FPS;
        var rest = distance - distance * distance;
        return frames.Clamp01() * distance + (frames - 1f).Clamp01() * rest + (frames - 2f).Clamp01() * rest * rest;
    }

    private void FindAimTarget() => m_AimTarget ??= m_AimTargetObject as IXRRayProvider;
}
