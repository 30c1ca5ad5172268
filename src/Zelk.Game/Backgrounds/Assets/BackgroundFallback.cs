namespace Zelk.Backgrounds;

/// <summary>What shows in place of a background whose content pack is missing.</summary>
public struct BackgroundFallback
{
    public BackgroundId background, fallback;
}
