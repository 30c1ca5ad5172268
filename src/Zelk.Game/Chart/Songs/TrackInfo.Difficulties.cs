namespace Zelk.Chart;

public partial class TrackInfo
{
    public int RawDifficultyCount => difficulties.GetLengthOrZero();

    public int ActiveDifficultyCount => CountActive(RawDifficultyCount);

    public TrackDataAssetReference? GetRawTrackDataForIndex(int rawIndex) => difficulties.GetElementOrDefault(rawIndex);

    /// <summary>The n-th difficulty that is switched on.</summary>
    public TrackDataAssetReference? GetActiveTrackDataForIndex(int activeIndex)
    {
        for (var i = 0; i < RawDifficultyCount; i++)
            if (difficulties![i].Active && activeIndex-- == 0) return difficulties[i];
        return null;
    }

    /// <summary>-1 for a difficulty that is not there or switched off.</summary>
    public int RawTrackDataIndexToActiveIndex(int rawIndex) =>
        GetRawTrackDataForIndex(rawIndex) is { Active: true } ? CountActive(rawIndex) : -1;

    /// <summary>Switches a difficulty of a player's song on or off. Only its chart knows which one it is, so that must be loaded.</summary>
    public void SetDifficultyActive(TrackData.DifficultyType type, bool active)
    {
        foreach (var reference in difficulties ?? [])
            if (reference.TryGetLoadedAsset(out var trackData) && trackData.difficultyType == type) reference.Active = active;
        SetDirty();
    }

    private int CountActive(int endRawIndex)
    {
        var count = 0;
        for (var i = 0; i < endRawIndex; i++)
            if (difficulties![i].Active) count++;
        return count;
    }
}
