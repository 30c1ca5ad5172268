namespace Brenko.Engine;

/// <summary>A part of a texture that is shown as one picture.</summary>
public sealed class Sprite : EngineObject
{
    /// <param name="rect">In pixels of the texture, from its lower left corner.</param>
    public Sprite(Texture texture, Rect rect, Vector2 pivot, float pixelsPerUnit = 100f)
    {
        Texture = texture;
        Rect = rect;
        Pivot = pivot;
        PixelsPerUnit = pixelsPerUnit;
        Name = texture.Name;
    }

    public Texture Texture { get; }

    public Rect Rect { get; }

    public Vector2 Pivot { get; }

    public float PixelsPerUnit { get; }

    /// <summary>Margins that keep their size when the picture is stretched: left, bottom, right, top, in pixels.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Its part of the texture, from 0 to 1.</summary>
    public Rect Uv => new(Rect.x / Texture.Width, Rect.y / Texture.Height, Rect.width / Texture.Width, Rect.height / Texture.Height);
}
