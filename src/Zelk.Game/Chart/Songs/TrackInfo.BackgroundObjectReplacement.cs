/*
 * Pairs a key with a scene object reference; either may be null.
 */
namespace Zelk.Chart;

public partial class TrackInfo
{
    public struct BackgroundObjectReplacement
    {
        public string? key;
        public SceneObjectAssetReference? objectRef;
    }
}
