namespace Zelk.UI;

/// <summary>
/// Follows a target on a spring. The spring is stepped 120 times a second whatever the frame rate, and what shows lies
/// between its last two steps.
/// </summary>
public partial class LagToTransform : Behaviour
{
    public enum Mode
    {
        PositionAndRotation = 0,
        PositionOnly = 1,
        PositionAndLookAt = 2,
    }

    /// <summary>Says where to go instead of the fields. The rotation comes in as the object has it.</summary>
    public delegate void DesiredTransformsCallback(
        LagToTransform lagger, ref Vector3 position, ref Quaternion rotation, ref bool instantThisFrame);

    public delegate void OnTransformUpdatedEvent();

    public Mode mode;

    /// <summary>Without one, the place where the object stood at its start.</summary>
    public Transform? DesiredTransform;
    public Transform? DesiredLookAt;
    public Vector3 LookAtOffset;
    public Quaternion RotationOffset = Quaternion.Identity;

    /// <summary>The share by which the wanted rotation is taken back.</summary>
    public float muteRotation;
    public float dtMultiplier = 1f;

    /// <summary>What is left of the speed after a 60th of a second.</summary>
    public float m_drag = 0.9f;
    public float m_acceleration = 1f;

    /// <summary>So many coming steps jump to the target.</summary>
    public int setToFinalForNextNFrames = 10;

    [NotStored] public DesiredTransformsCallback? callback;
    [NotStored] public OnTransformUpdatedEvent? onTransformChanged;

    private Transform? _defaultTransform;

    public Vector3 CurrPosition => _currPosition;

    /// <summary>Jumps to the target now.</summary>
    public void InstantUpdate()
    {
        _frameProgress = 1f;
        setToFinalForNextNFrames++;
        Advance(0f);
    }

    /// <summary>Comes to rest where the object is.</summary>
    public void ClearVelocities()
    {
        _positionVel = _angularVelocity = Vector3.Zero;
        _frameProgress = 0f;
        _prevPosition = _currPosition = _lastSetPosition = Transform.Position;
        _prevRotation = _currRotation = _lastSetRotation = Transform.Rotation;
    }

    protected override void OnStart()
    {
        var start = new SceneObject("Default Transform") { HideFlags = HideFlags.HideInHierarchy | HideFlags.DontSave };
        _defaultTransform = start.Transform;
        _defaultTransform.SetPose(Transform.Position, Transform.Rotation);
        _defaultTransform.LocalScale = Transform.LocalScale;
        ClearVelocities();
    }

    protected override void OnUpdate() => Advance(Clock.UnscaledDelta * dtMultiplier);

    protected override void OnDestroy() => _defaultTransform.DestroySceneObject();
}
