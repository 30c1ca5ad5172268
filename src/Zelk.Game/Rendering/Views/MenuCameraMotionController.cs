namespace Zelk.Rendering;

/// <summary>Lets the camera of the menus glide to a place for each screen: the one that bears the name of its state.</summary>
public sealed class MenuCameraMotionController : Behaviour
{
    public LagToTransform? mover;

    /// <summary>A state without one stands where the state above it does.</summary>
    public Transform[] cameraTransforms = [];

    public void UpdateCamera()
    {
        if (GameStates.PlayingGameRoot.IsActive())
        {
            SceneObject.SetActiveIfNeeded(false);
            return;
        }
        if (mover.IsAlive())
        {
            var wasAnywhere = mover.DesiredTransform.IsAlive();
            mover.DesiredTransform = GetTransformForState(GameStates.Root?.GetDeepestActiveState());
            if (!wasAnywhere && mover.DesiredTransform.IsAlive()) mover.InstantUpdate();
        }
        SceneObject.SetActiveIfNeeded(true);
    }

    public Transform? GetTransformForState(GameState? state)
    {
        foreach (var above in state.GetAllStatesGoingUp())
            foreach (var place in cameraTransforms)
                if (place.Alive() is { SceneObject.ActiveInHierarchy: true } && place.Name == above.StateName) return place;
        return null;
    }

    protected override void OnCreated() => GameState.OnAnyStateChanged += OnStateChanged;

    protected override void OnEnable() => UpdateCamera();

    protected override void OnDestroy() => GameState.OnAnyStateChanged -= OnStateChanged;

    private void OnStateChanged(GameState state) => UpdateCamera();
}
