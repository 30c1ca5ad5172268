namespace Zelk.Chart;

/// <summary>
/// The editor once took numbers with which a song became longer than any can be: it could not be opened any more. Whoever
/// opens one goes on with its notes where they sound, and may then give it the number that they meant.
/// </summary>
public static partial class CustomSongs
{
    public static void ShortenIfTooLong(MultiAssetSaveFile song)
    {
        foreach (var asset in song.AllEngineObjects)
        {
            if (asset.ObjectType != typeof(TrackData) || asset.Value is not TrackData chart || !IsTooLong(song, chart)) continue;
            foreach (var reference in chart.clipInfoAssetReferences)
                if (FindClip(song, reference) is { } clip) Shorten(song, clip);
            // It takes all of its music again as soon as that is there.
            if (IsTooLong(song, chart)) chart.clipData = [new TrackData.ClipData { endBar = 1 }];
            chart.SetDirty();
        }
    }

    private static bool IsTooLong(MultiAssetSaveFile song, TrackData chart)
    {
        var length = 0.0;
        foreach (var placement in chart.clipData)
            if (FindClip(song, chart.GetClipInfoRefForIndex(placement.clipIndex)) is { } clip)
                length += Math.Max(clip.GetTimeAtBar(placement.endBar) - clip.GetTimeAtBar(placement.startBar), 0.0);
        return length > ClipInfo.LatestTime;
    }

    /// <summary>None for one of the game's own, which is sound.</summary>
    private static ClipInfo? FindClip(MultiAssetSaveFile song, ClipInfoAssetReference? reference) =>
        reference is { AssetName: { } name } && song.HasEngineObjectValueForKey(name) ? song.GetAsset<ClipInfo>(name) : null;

    private static void Shorten(MultiAssetSaveFile song, ClipInfo clip)
    {
        var bar = clip.GetTimeAtBar(1) - clip.GetTimeAtBar(0);
        var barsBefore = Math.Floor(clip.bpmMarkers[0].clipTime / bar);
        // Its beats fall on the same places from the start on. Otherwise the bars are too long.
        if (barsBefore > 0.0)
            clip.ValidateBPMMarkersAndAssign([.. clip.bpmMarkers.Select(marker => marker with { clipTime = marker.clipTime - barsBefore * bar })]);
        else if (new MultiAssetSaveFile(song.FilePath, create: false).GetAsset<ClipInfo>(clip.Name) is { } saved)
            clip.ValidateTimeSignatureMarkersAndAssign(saved.timeSignatureMarkers);
    }
}
