using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>What stands behind the window and its screen: the window library, or nothing but values.</summary>
internal abstract class WindowDriver
{
    /// <summary>Functions of the OpenGL 3.3 core context; null where nothing can be drawn.</summary>
    public virtual GL? Gl => null;

    /// <summary>In pixels. Changes only while events are pumped.</summary>
    public abstract Int2 Size { get; }

    public abstract Rect SafeArea { get; }
    public abstract bool IsMinimised { get; }
    public abstract WindowMode Mode { get; }
    public abstract IReadOnlyList<Resolution> Resolutions { get; }
    public abstract Resolution CurrentResolution { get; }
    public abstract float Dpi { get; }
    public abstract string ClipboardText { get; set; }

    public abstract void SetMode(Resolution resolution, WindowMode mode);

    /// <summary>Waits for so many refreshes of the screen before a picture is shown.</summary>
    public virtual void SetVSync(int count) { }

    public virtual void ShowCursor(bool visible) { }

    public virtual void HoldCursor(bool held) { }

    public virtual void MoveCursor(Vector2 position) { }

    public virtual void EditText(bool active) { }

    /// <summary>Brings the window before all others, where the system allows it.</summary>
    public virtual void Raise() { }

    public virtual void PumpEvents() { }

    /// <summary>Puts the picture that was drawn on the screen.</summary>
    public virtual void Present() { }

    public virtual void Close() { }
}
