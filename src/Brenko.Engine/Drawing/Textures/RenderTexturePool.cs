/*
 * Lends render textures for part of a frame and reuses one when size, format, depth and sample
 * count all match. Borrow takes a free match or makes a new texture, and Return frees it early for
 * another borrower in the same frame. EndFrame frees the rest, so a borrower must not hold a
 * texture beyond it.
 */
namespace Brenko.Engine;

/// <summary>Targets that are needed for a part of a frame. What nobody asked for during a second is given up.</summary>
internal static class RenderTexturePool
{
    /// <summary>
    /// Compared with Clock.Frame: a texture last lent in frame 100 outlives the end of frame 160
    /// and is destroyed in 161.
    /// </summary>
    private const int KeptFrames = 60;

    private static readonly List<Item> Items = [];

    static RenderTexturePool() => StaticState.OnReset(Items.Clear);

    private sealed class Item(RenderTexture texture)
    {
        public readonly RenderTexture Texture = texture;
        public int LastFrame;
        public bool IsLent;
    }

    /// <summary>
    /// Sizes below 1 count as 1, so 0 by 5 gives 1 by 5. The pool does not clear what an earlier
    /// borrower drew.
    /// </summary>
    public static RenderTexture Borrow(int width, int height, TextureFormat format, bool hasDepth = false, int sampleCount = 1)
    {
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        var item = Find(width, height, format, hasDepth, sampleCount);
        if (item is null)
        {
            var texture = new RenderTexture(width, height, format, hasDepth, sampleCount: sampleCount) { Name = "Temporary" };
            Items.Add(item = new Item(texture));
        }
        item.IsLent = true;
        item.LastFrame = Clock.Frame;
        return item.Texture;
    }

    public static void Return(RenderTexture texture)
    {
        foreach (var item in Items)
            if (item.Texture == texture) item.IsLent = false;
    }

    /// <summary>At the end of the frame everything comes back.</summary>
    public static void EndFrame()
    {
        // Backwards, so that RemoveAt shifts only items already visited.
        for (var i = Items.Count - 1; i >= 0; i--)
        {
            Items[i].IsLent = false;
            if (Clock.Frame - Items[i].LastFrame <= KeptFrames) continue;
            EngineObject.DestroyNow(Items[i].Texture);
            Items.RemoveAt(i);
        }
    }

    private static Item? Find(int width, int height, TextureFormat format, bool hasDepth, int sampleCount)
    {
        foreach (var item in Items)
            if (!item.IsLent && item.Texture is var t && t.Width == width && t.Height == height && t.Format == format
                && t.HasDepth == hasDepth && t.SampleCount == sampleCount) return item;
        return null;
    }
}
