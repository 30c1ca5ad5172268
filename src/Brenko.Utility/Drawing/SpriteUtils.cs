using System.Runtime.CompilerServices;

namespace Brenko.Utility;

/// <summary>Turns a texture into a sprite once, and finds out whether it may be tinted.</summary>
public static class SpriteUtils
{
    private const int OpaqueAlpha = 151;

    private static readonly ConditionalWeakTable<Texture, TextureToSpriteHandle> Handles = [];

    public sealed class TextureToSpriteHandle
    {
        internal TextureToSpriteHandle(Texture texture)
        {
            isAllWhiteTexture = MakeWhite(texture);
            sprite = new Sprite(texture, new Rect(0f, 0f, texture.Width, texture.Height), new Vector2(texture.Width, texture.Height) * 0.5f, 1f);
        }

        public readonly Sprite sprite;

        /// <summary>A shape without colours of its own: it takes the one that it is shown in.</summary>
        public readonly bool isAllWhiteTexture;

        /// <summary>What shows the picture between letters, once somebody has made it.</summary>
        public SpriteAsset? FontAsset { get => field.Alive(); set; }
    }

    public static TextureToSpriteHandle? GetExistingTextureToSpriteHandle(Texture? texture) =>
        texture.IsAlive() && Handles.TryGetValue(texture, out var handle) ? handle : null;

    public static TextureToSpriteHandle? GetTextureToSpriteHandle(Texture? texture) =>
        texture.IsAlive() ? Handles.GetValue(texture, static t => new TextureToSpriteHandle(t)) : null;

    /// <summary>A dark shape on nothing is one that was drawn for white paper, and becomes white.</summary>
    private static bool MakeWhite(Texture texture)
    {
        if (texture is RenderTexture || texture.Format is not (TextureFormat.Color or TextureFormat.Data))
            return true;
        var pixels = texture.GetPixels();
        int opaque = 0, white = 0, dark = 0;
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var p = pixels[i];
            if (p.a < OpaqueAlpha)
                continue;
            opaque++;
            if (p is { r: > 250, g: > 250, b: > 250 })
                white++;
            if (p.r + p.g + p.b < 250)
                dark++;
        }

        if (white <= opaque * 9 / 10 && (white != 0 || dark <= opaque * 95 / 100))
            return false;
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = new Color32(255, 255, 255, pixels[i].a);
        texture.SetPixels<Color32>(pixels);
        return true;
    }
}
