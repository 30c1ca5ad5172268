namespace Zelk.UI;

/// <summary>
/// Fits a canvas to the screen. One on the screen gets taller where the screen is narrow; one in the world fills what the
/// camera sees, on a plane before it, as far as nothing covers the screen.
/// </summary>
public partial class SetCanvasScaling : UIBehaviour
{
    private const float SmallestAspectChange = 0.001f;

    public CanvasScaler? canvasScaler;
    public CameraOptions cameraOptions;

    /// <summary>Width by height of the screen that the interface was designed for.</summary>
    public float defaultAspect = 0.5625f;

    /// <summary>The designed size. A canvas in the world fills the whole height only when this has the aspect above.</summary>
    public Vector2 defaultReferenceResolution = new(432.22f, 480f);

    /// <summary>0 does not limit.</summary>
    public Vector2 maxCanvasSize;

    private float _lastSetForAspect = float.MinValue;

    /// <summary>For canvases in the world.</summary>
    public struct CameraOptions
    {
        /// <summary>The plane lies before it. None for the camera itself.</summary>
        public Transform? keepInCameraView;
        public bool useMainCameraDuringPlay;

        /// <summary>Follows the play's own view, with its zoom.</summary>
        public bool useMainCameraFovDuringPlay;
        public bool useAttachedCameraFovAlways;
        public bool keepInCamera;

        /// <summary>Left free at every edge, as a share of half the view.</summary>
        public float inset;
        public Vector3 offsetFromCamera;

        /// <summary>In degrees.</summary>
        public Vector3 rotationOffset;
    }

    private Vector2 ReferenceResolution
    {
        get
        {
            if (!ZelkGame.ScaleUI || GameplayVariables.Instance.Alive() is not { uiSettings: var settings })
                return defaultReferenceResolution;
            var scale = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? settings.mobilePortraitScale : settings.mobileScale;
            return defaultReferenceResolution * (scale > 0f ? scale : 1f);
        }
    }

    /// <summary>How much the designed size grows on each axis to get this aspect.</summary>
    public Vector2 GetAspectFix(float fitToAspect) => fitToAspect < defaultAspect
        ? new Vector2(1f, defaultAspect / fitToAspect)
        : new Vector2(fitToAspect / defaultAspect, 1f);

    protected override void OnUpdate()
    {
        if (cameraOptions.keepInCamera)
            FillCameraView();
        else
            FollowScreen();
    }

    private void FollowScreen()
    {
        var screen = Game.ScreenDimensions;
        var aspect = screen.X / screen.Y;
        if (!canvasScaler.IsAlive() || !(MathF.Abs(_lastSetForAspect - aspect) > SmallestAspectChange))
            return;
        _lastSetForAspect = aspect;
        var size = ReferenceResolution;
        canvasScaler.ReferenceResolution = aspect < defaultAspect ? size with { Y = size.Y * defaultAspect / aspect } : size;
    }
}
