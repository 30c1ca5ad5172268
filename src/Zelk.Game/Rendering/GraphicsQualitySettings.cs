namespace Zelk.Rendering;

/// <summary>One level of the graphics, from the plainest to the best.</summary>
public struct GraphicsQualitySettings
{
    public bool postProcessing;

    /// <summary>More pixels an inch than this are not drawn; 0 for all.</summary>
    public float wantedDPI;

    /// <summary>The share of the pixels when the screen does not tell how small they are.</summary>
    public float fallbackRenderScale;

    public readonly float RenderScale =>
        wantedDPI > 0f && Display.Dpi > 0f ? (wantedDPI / Display.Dpi).Clamp(0f, 1f) : fallbackRenderScale;
}
