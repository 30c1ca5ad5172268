namespace Brenko.Engine;

/// <summary>How a canvas reaches the screen.</summary>
public enum CanvasMode
{
    /// <summary>Flat on the screen: a unit is a pixel, from the lower left corner.</summary>
    Overlay = 0,

    /// <summary>Filling the view of a camera, at a distance from it.</summary>
    Camera = 1,

    /// <summary>Wherever its transform puts it.</summary>
    World = 2,
}
