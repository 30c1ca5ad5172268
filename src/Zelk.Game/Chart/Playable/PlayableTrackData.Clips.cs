/*
 * Finds the clip behind a section and converts between clip time and track time. A clip may occur
 * in several sections, so the lookups score each candidate at the track time in question and keep
 * the best. A section names its clip by two indices, one for the chart in TrackDataList and one
 * for the clip within that chart.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    public ClipInfoAssetReference? GetClipInfoForClipSection(ClipSection section) =>
        TrackDataList.GetElementOrDefault(section.trackDataIndex).Alive()?.GetClipInfoRefForIndex(section.clipIndex);

    /// <summary>The clip that is heard at a time, or the nearest one.</summary>
    public ClipInfoAssetReference? GetBestClipForTrackTime(double trackTime)
    {
        // Without sections this stays default, and the lookup below then asks for clip 0 of chart
        // 0.
        var best = default(ClipSection);
        var bestScore = float.NegativeInfinity;
        foreach (var section in ClipSections)
        {
            var score = ClipSection.VolumeOrNegativeDistanceFrom(section, trackTime);
            // On equal scores the earlier section stays.
            if (score <= bestScore) continue;
            best = section;
            bestScore = score;
        }
        return GetClipInfoForClipSection(best);
    }

    /// <summary>0 for a clip that the track does not play.</summary>
    public double GetClipTimeForTrackTime(ClipInfoAssetReference? clipInfoRef, double trackTime)
    {
        var best = 0.0;
        var bestScore = float.NegativeInfinity;
        foreach (var section in ClipSections)
        {
            if (!AssetReference.Equals(GetClipInfoForClipSection(section), clipInfoRef)) continue;
            var score = ClipSection.VolumeOrNegativeDistanceFrom(section, trackTime);
            if (score <= bestScore) continue;
            best = section.TrackTimeToClipTime(trackTime);
            bestScore = score;
        }
        return best;
    }

    /// <summary>0 for a clip that the track does not play.</summary>
    public double GetTrackTimeForClipTime(ClipInfoAssetReference? clipInfoRef, double clipTime)
    {
        var best = 0.0;
        var bestScore = float.NegativeInfinity;
        foreach (var section in ClipSections)
        {
            if (!AssetReference.Equals(GetClipInfoForClipSection(section), clipInfoRef)) continue;
            // Each section puts the same clip time at its own place on the track, so the score is
            // taken at that place and not at a common time.
            var trackTime = section.ClipTimeToTrackTime(clipTime);
            var score = ClipSection.VolumeOrNegativeDistanceFrom(section, trackTime);
            if (score <= bestScore) continue;
            best = trackTime;
            bestScore = score;
        }
        return best;
    }

    /// <summary>
    /// A negative clip index counts as no clip and is turned down before the lookup. On false,
    /// clipInfo must not be used.
    /// </summary>
    private bool TryGetClipInfo(ClipSection section, [NotNullWhen(true)] out ClipInfo? clipInfo)
    {
        clipInfo = null;
        return section.clipIndex >= 0 && GetClipInfoForClipSection(section).TryGetLoadedAsset(out clipInfo);
    }
}
