/*
 * Reads the sphere size of a layer, with the default for one that is null or dead.
 */
namespace Zelk.Backgrounds;

public static class BackgroundActiveLayerHelper
{
    public static SphereSizeSettings GetSphereSizeSettings(this BackgroundActiveLayer? layer) =>
        layer.Alive()?.SphereSizeSettings ?? SphereSizeSettings.Default;
}
