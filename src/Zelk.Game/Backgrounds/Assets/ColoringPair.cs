namespace Zelk.Backgrounds;

/// <summary>What shows in place of a colouring whose content pack is missing.</summary>
public struct ColoringPair
{
    public FacetedGroundSettingsId coloring, fallback;
}
