namespace Brenko.Engine;

/// <summary>Makes a canvas that fills the screen as large as it was designed, whatever the screen's size.</summary>
public sealed class CanvasScaler : UIBehaviour
{
    public enum ScaleMode
    {
        ConstantPixelSize = 0,
        ScaleWithScreenSize = 1,
    }

    [field: Stored] public ScaleMode Mode { get; set; } = ScaleMode.ScaleWithScreenSize;

    /// <summary>The size that the canvas was designed for.</summary>
    [field: Stored] public Vector2 ReferenceResolution { get; set; } = new(800f, 600f);

    /// <summary>0 keeps the designed width, 1 the height; between them both give way.</summary>
    [field: Stored] public float MatchWidthOrHeight { get; set; }

    /// <summary>Of a canvas with constant size.</summary>
    [field: Stored] public float ConstantScale { get; set; } = 1f;

    public float CalculateScale(Vector2 screen)
    {
        if (Mode == ScaleMode.ConstantPixelSize) return ConstantScale;
        var (width, height) = (screen.X / ReferenceResolution.X, screen.Y / ReferenceResolution.Y);
        if (!(width > 0f) || !(height > 0f)) return 1f;
        // Halfway between twice and half as large is as large, which only logarithms know.
        return MathF.Pow(2f, Numbers.LerpUnclamped(MathF.Log2(width), MathF.Log2(height), MatchWidthOrHeight));
    }
}
