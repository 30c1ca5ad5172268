namespace Brenko.Engine;

/// <summary>An eye in the world: where it stands, how wide it sees, and what.</summary>
public class Camera : Behaviour
{
    private static readonly List<Camera> ActiveCameras = [];

    [Stored] private float _fieldOfView = 60f;
    [Stored] private bool _orthographic;
    [Stored] private float _orthographicSize = 5f;
    [Stored] private float _nearClipPlane = 0.3f;
    [Stored] private float _farClipPlane = 1000f;
    [Stored] private float _depth;
    [Stored] private uint _cullingMask = uint.MaxValue;
    [Stored] private bool _clearsColor = true;
    [Stored] private Color _background = Color.Black;
    [Stored] private RenderTexture? _targetTexture;
    [Stored] private Material? _skybox;
    [Stored] private bool _drawsHeadset;

    private Mat4? _projection;
    private float? _aspect;
    private Int2? _pixelSize;

    static Camera() => StaticState.OnReset(ActiveCameras.Clear);

    /// <summary>The first enabled one.</summary>
    public static Camera? Main => ActiveCameras.Count > 0 ? ActiveCameras[0] : null;

    internal static IReadOnlyList<Camera> All => ActiveCameras;

    /// <summary>From top to bottom, in degrees.</summary>
    public float FieldOfView { get => _fieldOfView; set => _fieldOfView = value; }

    public bool Orthographic { get => _orthographic; set => _orthographic = value; }

    /// <summary>Half the height of an orthographic view.</summary>
    public float OrthographicSize { get => _orthographicSize; set => _orthographicSize = value; }

    public float NearClipPlane { get => _nearClipPlane; set => _nearClipPlane = value; }

    public float FarClipPlane { get => _farClipPlane; set => _farClipPlane = value; }

    /// <summary>Cameras draw in this order, the lowest first.</summary>
    public float Depth { get => _depth; set => _depth = value; }

    /// <summary>The layers that it sees, as bits.</summary>
    public uint CullingMask { get => _cullingMask; set => _cullingMask = value; }

    /// <summary>Starts with its background. Else it draws over what is there.</summary>
    public bool ClearsColor { get => _clearsColor; set => _clearsColor = value; }

    public Color Background { get => _background; set => _background = value; }

    /// <summary>Drawn into instead of the window.</summary>
    public RenderTexture? TargetTexture { get => _targetTexture.Alive(); set => _targetTexture = value; }

    /// <summary>This camera's own, before that of the scene.</summary>
    public Material? Skybox { get => _skybox.Alive(); set => _skybox = value; }

    /// <summary>
    /// Draws what each eye sees in the headset instead of the window. Its parent is the middle of the tracked room.
    /// </summary>
    public bool DrawsHeadset { get => _drawsHeadset; set => _drawsHeadset = value; }

    /// <summary>That of the picture, until another one is set: a camera that never draws may stand for a screen that is nowhere.</summary>
    public Int2 PixelSize
    {
        get => _pixelSize ?? (TargetTexture is { } target ? new Int2(target.Width, target.Height) : Window.Size);
        set => _pixelSize = value;
    }

    /// <summary>Width by height: that of the picture, until another one is set.</summary>
    public float Aspect
    {
        get => _aspect ?? (float)PixelSize.x / Math.Max(PixelSize.y, 1);
        set => _aspect = value;
    }

    /// <summary>From the world to the camera, which looks down minus z.</summary>
    public Mat4 View => Mat4.Scaling(new Vector3(1f, 1f, -1f)) * Transform.WorldToLocal;

    /// <summary>Follows from the values above, until another one is set.</summary>
    public Mat4 Projection
    {
        get
        {
            if (_projection is { } own) return own;
            if (!Orthographic) return Mat4.Perspective(FieldOfView, Aspect, NearClipPlane, FarClipPlane);
            var half = new Vector2(OrthographicSize * Aspect, OrthographicSize);
            return Mat4.Ortho(-half.X, half.X, -half.Y, half.Y, NearClipPlane, FarClipPlane);
        }
        set => _projection = value;
    }

    public void ResetProjection() => _projection = null;

    public void ResetAspect() => _aspect = null;

    public void ResetPixelSize() => _pixelSize = null;

    /// <summary>What fills the picture at a distance before the camera, whatever its projection does: x and y in its own space.</summary>
    public Rect ViewAt(float distance)
    {
        var projection = Projection;
        var depth = projection.m33 - distance * projection.m32;
        var half = new Vector2(depth / projection.m00, depth / projection.m11);
        var middle = new Vector2(
            (distance * projection.m02 - projection.m03) / projection.m00, (distance * projection.m12 - projection.m13) / projection.m11);
        return new Rect(middle - half, half * 2f);
    }

    /// <summary>x and y from 0 to 1 across the picture, z the distance before the camera.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var view = View.MultiplyPoint(world);
        var clip = Projection * new Vector4(view, 1f);
        var place = new Vector2(clip.X, clip.Y) / (MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W);
        return new Vector3(place * 0.5f + new Vector2(0.5f), -view.Z);
    }

    /// <summary>As the viewport, in pixels from the lower left corner.</summary>
    public Vector3 WorldToScreen(Vector3 world) =>
        WorldToViewport(world) * new Vector3(PixelSize.x, PixelSize.y, 1f);

    public Ray ScreenPointToRay(Vector2 pixel)
    {
        var view = ViewAt(1f);
        var aside = new Vector3(view.Min + pixel / PixelSize * view.Size, 0f);
        return Orthographic
            ? new Ray(Transform.PointToWorld(aside), Transform.Forward)
            : new Ray(Transform.Position, Rotation.Normalize(Transform.DirectionToWorld(aside + Vector3.UnitZ)));
    }

    protected internal override void OnEnable() => ActiveCameras.Add(this);

    protected internal override void OnDisable() => ActiveCameras.Remove(this);
}
