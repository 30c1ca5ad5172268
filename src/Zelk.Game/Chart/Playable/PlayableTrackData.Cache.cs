namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    private readonly AssetScopeGroup _audioClipAssetsScope = new();
    private PlayingCache localCache;

    public void ClearMeshCache()
    {
    }

    /// <summary>What holds until the next rebuild.</summary>
    private struct PlayingCache
    {
        /// <summary>Counts the rebuilds.</summary>
        public int index;

        public void Clear() => index++;
    }
}
