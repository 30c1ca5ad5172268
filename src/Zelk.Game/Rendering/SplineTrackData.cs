namespace Zelk.Rendering;

/// <summary>The path of a track in space.</summary>
public sealed class SplineTrackData
{
    /// <summary>Grows whenever the path changed.</summary>
    public int cacheIndex = 1;

    public void UpdateData(PlayableTrackData track) => cacheIndex++;
}
