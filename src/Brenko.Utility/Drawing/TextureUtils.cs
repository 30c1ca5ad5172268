using System.Runtime.InteropServices;

namespace Brenko.Utility;

public static class TextureUtils
{
    /// <summary>The first format that can be drawn into, which on the cards that run the engine is any. Null for none.</summary>
    public static TextureFormat? GetValidRenderFormat(IReadOnlyList<TextureFormat> wantedFormats) =>
        wantedFormats.Count > 0 ? wantedFormats[0] : null;

    /// <summary>A copy that stays as the picture is now. Waits for the graphics card.</summary>
    public static Texture ToTexture2D(this RenderTexture renderTexture, int width, int height)
    {
        var pixels = renderTexture.ReadPixels();
        var texture = new Texture(width, height) { Name = renderTexture.Name };
        for (var row = 0; row < Math.Min(height, renderTexture.Height); row++)
        {
            var part = pixels.AsSpan(row * renderTexture.Width, Math.Min(width, renderTexture.Width));
            texture.SetPixels(0, row, part.Length, 1, MemoryMarshal.AsBytes(part));
        }

        return texture;
    }

    /// <summary>A copy of another size, each pixel mixed from the four nearest ones.</summary>
    public static Texture ScaleTexture(Texture source, int targetWidth, int targetHeight)
    {
        var from = source.GetPixels();
        var to = new Color32[targetWidth * targetHeight];
        for (var i = 0; i < to.Length; i++)
        {
            var place = new Vector2((float)(i % targetWidth) / (targetWidth + 1), (float)(i / targetWidth) / (targetHeight + 1));
            to[i] = (Color32)SampleBilinear(from, source.Width, source.Height, place);
        }

        var texture = new Texture(targetWidth, targetHeight, source.Format, mipmaps: true) { Name = source.Name };
        texture.SetPixels<Color32>(to);
        return texture;
    }

    private static Color SampleBilinear(Color32[] pixels, int width, int height, Vector2 uv)
    {
        // Pixels are where their middle is.
        var (x, y) = (uv.X * width - 0.5f, uv.Y * height - 0.5f);
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        return Color.Lerp(
            Color.Lerp(At(column, row), At(column + 1, row), x - column),
            Color.Lerp(At(column, row + 1), At(column + 1, row + 1), x - column), y - row);

        Color At(int c, int r) => pixels[r.Clamp(0, height - 1) * width + c.Clamp(0, width - 1)];
    }
}
