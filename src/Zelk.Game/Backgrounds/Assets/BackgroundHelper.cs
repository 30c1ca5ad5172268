/*
 * Reads the sphere's size and X scale from a living background, else gives the default.
 */
namespace Zelk.Backgrounds;

public static class BackgroundHelper
{
    public static SphereSizeSettings GetBackgroundSphereSizeSettings(Background? background) => background.IsAlive()
        ? new SphereSizeSettings(background.wrapAroundSphereOfSize, background.SphereXScale)
        : SphereSizeSettings.Default;
}
