namespace Brenko.Engine;

/// <summary>The steps in which canvases are brought up to date, once a frame.</summary>
public enum CanvasPhase
{
    BeforeLayout,
    Layout,
    AfterLayout,

    /// <summary>Sizes are settled: meshes and materials are made.</summary>
    Graphics,
}
