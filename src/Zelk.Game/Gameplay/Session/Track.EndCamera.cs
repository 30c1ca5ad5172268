namespace Zelk.Gameplay;

/// <summary>When a song has been played to its end, the camera swings out to the player's ship and back.</summary>
public sealed partial class Track
{
    private const float SwingAngle = 30f;

    /// <summary>By the share of the swing that has passed: 1 with the player, 0 at the ship.</summary>
    public Curve gameplayToCompleteMenuCamera = Curve.Linear(0f, 0f, 1f, 1f);

    /// <summary>In seconds.</summary>
    public float animateToEndCameraTime = 0.5f;

    /// <summary>Seen from the ship: where the camera goes, and what it looks at.</summary>
    public Vector3 spinAroundTargetOffset = new(0f, 1f, -3f), spinAroundTargetLookAtOffset;

    [NotStored] private Transform? _spinAroundTargetTransform;
    [NotStored] private bool _playCameraRotateBackAnimation;

    private void SwingCamera(MainCamera camera)
    {
        var amount = GetSwingAmount();
        camera.overrideToTransform = amount > 0f ? _spinAroundTargetTransform : null;
        camera.overrideToTransformAmount = amount;
    }

    private float GetSwingAmount()
    {
        if (!_playCameraRotateBackAnimation || GameStates.LevelComplete.IsActive() || PlayState.Active is not { } active ||
            active.Container.Alive()?.trackerShipContainer.Alive() is not { } ship)
        {
            _playCameraRotateBackAnimation = false;
            return 0f;
        }
        var passed = Clock.UnscaledTime - active.completeAtTime;
        var t = animateToEndCameraTime > 0f ? (passed / animateToEndCameraTime).Clamp01() : 0f;
        if (t >= 1f) _playCameraRotateBackAnimation = false;
        LookAtShip(ship);
        return 1f - gameplayToCompleteMenuCamera.Evaluate(t);
    }

    private void LookAtShip(Transform ship)
    {
        var target = _spinAroundTargetTransform ??= new SceneObject("LookAtShipTransform", Transform).Transform;
        var facing = ship.Rotation * Rotation.AngleAxis(SwingAngle, Vector3.UnitY);
        var at = ship.Position + Vector3.Transform(spinAroundTargetOffset, facing);
        var seen = ship.Position + Vector3.Transform(spinAroundTargetLookAtOffset, ship.Rotation);
        target.SetPose(at, Rotation.Look(seen - at, ship.Up));
    }
}
