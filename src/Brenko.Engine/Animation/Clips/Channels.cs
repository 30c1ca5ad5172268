namespace Brenko.Engine;

/// <summary>The values that most clips are about.</summary>
public static class Channels
{
    /// <summary>Three curves: x, y, z.</summary>
    public static readonly Channel Position = new VectorChannel<Transform>(
        static (t, v) => t.LocalPosition = new Vector3(v.X, v.Y, v.Z), static t => new Vector4(t.LocalPosition, 0f));

    public static readonly Channel X = new NumberChannel<Transform>(
        static (t, x) => t.LocalPosition = t.LocalPosition with { X = x }, static t => t.LocalPosition.X);

    public static readonly Channel Y = new NumberChannel<Transform>(
        static (t, y) => t.LocalPosition = t.LocalPosition with { Y = y }, static t => t.LocalPosition.Y);

    public static readonly Channel Z = new NumberChannel<Transform>(
        static (t, z) => t.LocalPosition = t.LocalPosition with { Z = z }, static t => t.LocalPosition.Z);

    /// <summary>Three curves, in degrees about x, y and z.</summary>
    public static readonly Channel Rotation = new VectorChannel<Transform>(
        static (t, q) => t.LocalRotation = q.AsQuaternion(), static t => t.LocalRotation.AsVector4(), isRotation: true);

    /// <summary>Three curves: x, y, z.</summary>
    public static readonly Channel Scale = new VectorChannel<Transform>(
        static (t, v) => t.LocalScale = new Vector3(v.X, v.Y, v.Z), static t => new Vector4(t.LocalScale, 0f));

    /// <summary>One curve for all three axes.</summary>
    public static readonly Channel Size = new NumberChannel<Transform>(
        static (t, x) => t.LocalScale = new Vector3(x), static t => t.LocalScale.X);

    /// <summary>Two curves: where a rectangle stands between its anchors.</summary>
    public static readonly Channel AnchoredPosition = new VectorChannel<RectTransform>(
        static (r, v) => r.AnchoredPosition = new Vector2(v.X, v.Y), static r => new Vector4(r.AnchoredPosition, 0f, 0f));

    /// <summary>Two curves: how much larger a rectangle is than what its anchors span.</summary>
    public static readonly Channel SizeDelta = new VectorChannel<RectTransform>(
        static (r, v) => r.SizeDelta = new Vector2(v.X, v.Y), static r => new Vector4(r.SizeDelta, 0f, 0f));

    /// <summary>Above one half the object is active.</summary>
    public static readonly Channel Active = new NumberChannel<SceneObject>(
        static (o, x) => o.SetActive(x > 0.5f), static o => o.ActiveSelf ? 1f : 0f);

    /// <summary>The opacity of a canvas group.</summary>
    public static readonly Channel Alpha = new NumberChannel<CanvasGroup>(
        static (g, x) => g.Alpha = x, static g => g.Alpha);

    /// <summary>The colour of a graphic on a canvas: four curves or a gradient.</summary>
    public static readonly Channel Color = new VectorChannel<Graphic>(static (g, v) => g.Color = v, static g => g.Color);

    /// <summary>A number of the renderer's own material.</summary>
    public static Channel Material(string property) => new MaterialChannel(ShaderIds.Of(property));
}
