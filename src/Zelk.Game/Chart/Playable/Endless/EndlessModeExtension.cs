namespace Zelk.Chart;

public static class EndlessModeExtension
{
    /// <summary>The named place in which a time lies; -1 for a track without any.</summary>
    public static int GetTrackCuePointIndexForTime(this PlayableTrackData trackData, double time)
    {
        var cuePoints = trackData.EditorTrackCuePoints;
        var index = Math.Min(cuePoints.Count - 1, 0);
        while (index + 1 < cuePoints.Count && cuePoints[index + 1].time <= time) index++;
        return index;
    }
}
