namespace Zelk.Rendering;

/// <summary>A part of the display that stands or looks as the player's settings say.</summary>
public interface IDomeHudLayout
{
    void Layout(DomeHud domeHud);
}
