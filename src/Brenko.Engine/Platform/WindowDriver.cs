using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>What stands behind the window: the window library, or nothing but values.</summary>
internal abstract class WindowDriver
{
    /// <summary>Functions of the OpenGL 3.3 core context; null where nothing can be drawn.</summary>
    public virtual GL? Gl => null;

    /// <summary>In pixels, which on dense screens are smaller than the units of the desktop.</summary>
    public abstract Int2 Size { get; }

    public virtual bool IsMinimised => false;

    /// <summary>Puts the picture that was drawn on the screen.</summary>
    public virtual void Present() { }

    public virtual void PumpEvents() { }

    public virtual void Close() { }
}
