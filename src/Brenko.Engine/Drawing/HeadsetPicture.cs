/*
 * Holds one render texture per eye and can copy the left one to the window. Prepare must run
 * before the eyes are read or shown, and it makes new textures only when the size changes.
 */
namespace Brenko.Engine;

/// <summary>The picture of each eye, as the headset shows it.</summary>
internal sealed class HeadsetPicture
{
    private RenderTexture? _left, _right;

    public RenderTexture LeftEye => _left!;

    public RenderTexture RightEye => _right!;

    public void Prepare(Int2 size)
    {
        Prepare(ref _left, size, "Left eye");
        Prepare(ref _right, size, "Right eye");
    }

    /// <summary>Fills the window with the middle of what one eye sees.</summary>
    public void ShowInWindow()
    {
        var (width, height) = (_left!.Width, _left.Height);
        var windowShape = (float)Window.Width / Math.Max(Window.Height, 1);
        // Cuts the eye's picture to the window's shape. An eye of 2000 x 2000 in a window of 1600
        // x 800 gives a part of 2000 x 1000, starting at y 500.
        var part = windowShape > (float)width / height
            ? new Int2(width, (int)(width / windowShape)) : new Int2((int)(height * windowShape), height);
        var (x, y) = ((width - part.x) / 2, (height - part.y) / 2);
        _left.CopyToWindow(new RectInt(x, y, part.x, part.y));
    }

    private static void Prepare(ref RenderTexture? picture, Int2 size, string name)
    {
        if (picture is not null && picture.Width == size.x && picture.Height == size.y) return;
        EngineObject.DestroyNow(picture);
        picture = new RenderTexture(size.x, size.y, TextureFormat.Data) { Name = name };
    }
}
