using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>Stands in while there is no window: it remembers what it was told, and tests tell it what to answer.</summary>
internal sealed class HeadlessWindow(GL? gl = null) : WindowDriver
{
    private static readonly RefreshRate Rate = new(60, 1);

    private Int2 _size = new(1280, 720);
    private WindowMode _mode = WindowMode.Windowed;

    public override GL? Gl => gl;
    public override Int2 Size => _size;
    public override Rect SafeArea => new(0, 0, _size.x, _size.y);
    public override bool IsMinimised => false;
    public override WindowMode Mode => _mode;
    public override IReadOnlyList<Resolution> Resolutions { get; } = [new(1280, 720, Rate), new(1920, 1080, Rate)];
    public override Resolution CurrentResolution => Resolutions[^1];
    public override float Dpi => 96f;
    public override string ClipboardText { get; set; } = "";

    public override void SetMode(Resolution resolution, WindowMode mode)
    {
        _size = new Int2(resolution.Width, resolution.Height);
        _mode = mode;
    }
}
