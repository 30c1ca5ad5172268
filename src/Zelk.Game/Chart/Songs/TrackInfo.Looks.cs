/*
 * Picks the background and ground colouring that a song can really load. Both methods try the
 * song's own id, then its fallback id, then the fallback that BackgroundSystem offers, and stop at
 * the first with an asset. Without a BackgroundSystem they return null.
 */
namespace Zelk.Chart;

public partial class TrackInfo
{
    /// <summary>The song's background or what stands in for it; none where neither is there.</summary>
    public BackgroundAssetReference? GetLoadableBackground()
    {
        if (BackgroundSystem.Instance is not { } system) return null;
        var reference = system.GetBackground(backgroundId);
        if (!reference.HasAsset()) reference = system.GetBackground(fallbackBackgroundId);
        // Asks with the song's first id again, not with the fallback id that just failed.
        if (!reference.HasAsset()) reference = system.GetBackgroundFallback(backgroundId);
        return reference.HasAsset() ? reference : null;
    }

    public FacetedGroundSettingsAssetReference? GetLoadableColouring()
    {
        if (BackgroundSystem.Instance is not { } system) return null;
        var reference = system.GetGroundSettings(backgroundColoring);
        if (!reference.HasAsset()) reference = system.GetGroundSettings(fallbackColoringBackgroundId);
        if (!reference.HasAsset()) reference = system.GetColoringFallback(backgroundColoring);
        return reference.HasAsset() ? reference : null;
    }
}
