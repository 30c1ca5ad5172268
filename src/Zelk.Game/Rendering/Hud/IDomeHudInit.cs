namespace Zelk.Rendering;

/// <summary>A part of the display that reads the play.</summary>
public interface IDomeHudInit
{
    /// <summary>The display shows another play from now on.</summary>
    void Init(DomeHud domeHud);
}
