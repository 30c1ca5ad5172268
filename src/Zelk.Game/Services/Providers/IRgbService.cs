namespace Zelk.Services;

/// <summary>Lights that stand around the player: lit keyboards and the like.</summary>
public interface IRgbService : IService
{
    bool IsRgbInitialised { get; }

    /// <param name="colors">Row by row.</param>
    void SetRgbFromColors(Color[] colors, int width);

    void SetAmbientLighting(Color color);
}
