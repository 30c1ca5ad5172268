namespace Brenko.Engine;

/// <summary>A picture that the graphics card draws with.</summary>
public class Texture : EngineObject
{
    private static Texture? _white;

    static Texture() => StaticState.OnReset(static () => _white = null);

    /// <summary>One white pixel, for whatever has no picture.</summary>
    public static Texture White => _white ??= new Texture(1, 1) { Name = "White" };

    public Texture(int width, int height) => (Width, Height) = (width, height);

    public int Width { get; }

    public int Height { get; }
}
