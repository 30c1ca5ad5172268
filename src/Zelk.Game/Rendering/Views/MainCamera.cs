namespace Zelk.Rendering;

/// <summary>The game's camera.</summary>
public sealed partial class MainCamera : Component
{
    public static MainCamera? Instance { get; private set; }

    /// <summary>The camera through which the game is seen now.</summary>
    public static Camera? MainCameraObject => Instance?.CurrentCamera;

    public Camera? CurrentCamera => SceneObject.Get<Camera>();

    public static bool IsRenderingCamera(Camera? camera) => camera.IsAlive() && camera == MainCameraObject;

    protected override void OnCreated()
    {
        Instance = this;
        OnCurrentCameraChanged?.Invoke(MainCameraObject);
    }
}
