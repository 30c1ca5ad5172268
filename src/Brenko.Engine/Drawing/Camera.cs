namespace Brenko.Engine;

/// <summary>An eye in the world: where it stands and how wide it sees.</summary>
public class Camera : Behaviour
{
    private static readonly List<Camera> ActiveCameras = [];

    static Camera() => StaticState.OnReset(ActiveCameras.Clear);

    /// <summary>The first enabled one.</summary>
    public static Camera? Main => ActiveCameras.Count > 0 ? ActiveCameras[0] : null;

    /// <summary>From top to bottom, in degrees.</summary>
    [field: Stored] public float FieldOfView { get; set; } = 60f;

    [field: Stored] public bool Orthographic { get; set; }

    /// <summary>Half the height of an orthographic view.</summary>
    [field: Stored] public float OrthographicSize { get; set; } = 5f;

    [field: Stored] public float NearClipPlane { get; set; } = 0.3f;

    [field: Stored] public float FarClipPlane { get; set; } = 1000f;

    public Int2 PixelSize => Window.Size;

    public float Aspect => (float)PixelSize.x / Math.Max(PixelSize.y, 1);

    /// <summary>From the world to the camera, which looks down minus z.</summary>
    public Mat4 View => Mat4.Scaling(new Vector3(1f, 1f, -1f)) * Transform.WorldToLocal;

    public Mat4 Projection
    {
        get
        {
            if (!Orthographic) return Mat4.Perspective(FieldOfView, Aspect, NearClipPlane, FarClipPlane);
            var half = new Vector2(OrthographicSize * Aspect, OrthographicSize);
            return Mat4.Ortho(-half.X, half.X, -half.Y, half.Y, NearClipPlane, FarClipPlane);
        }
    }

    /// <summary>How high the view is at a distance before the camera.</summary>
    public float ViewHeightAt(float distance) =>
        Orthographic ? OrthographicSize * 2f : 2f * distance * MathF.Tan(FieldOfView * 0.5f * Numbers.DegreesToRadians);

    /// <summary>x and y from 0 to 1 across the picture, z the distance before the camera.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var view = Transform.PointToLocal(world);
        var height = MathF.Max(ViewHeightAt(view.Z), 1e-6f);
        return new Vector3(view.X / (height * Aspect) + 0.5f, view.Y / height + 0.5f, view.Z);
    }

    public Ray ScreenPointToRay(Vector2 pixel)
    {
        var place = pixel / PixelSize - new Vector2(0.5f);
        var height = ViewHeightAt(1f);
        var aside = new Vector3(place.X * height * Aspect, place.Y * height, 0f);
        return Orthographic
            ? new Ray(Transform.PointToWorld(aside), Transform.Forward)
            : new Ray(Transform.Position, Rotation.Normalize(Transform.DirectionToWorld(aside + Vector3.UnitZ)));
    }

    protected internal override void OnEnable() => ActiveCameras.Add(this);

    protected internal override void OnDisable() => ActiveCameras.Remove(this);
}
