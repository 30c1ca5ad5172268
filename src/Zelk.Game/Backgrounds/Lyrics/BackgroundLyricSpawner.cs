/*
 * Runs the row of copies by phrase index instead of distance: the range holds the phrases from
 * four seconds behind to five ahead, and a copy stands on the track where its phrase starts.
 */
namespace Zelk.Backgrounds;

/// <summary>Places a line on the track for every phrase that is near.</summary>
public sealed class BackgroundLyricSpawner : RepeatedBackgroundTemplateLoader
{
    private static readonly TrackTick Behind = TrackTick.OneSecond * 4, Ahead = TrackTick.OneSecond * 5;

    /// <summary>
    /// The base class returns before asking for this if its scaled distance and offset are both
    /// zero.
    /// </summary>
    public override IntRange GetIndexRangeToCreateIn()
    {
        var now = PlayState?.CurrentTrackTick ?? TrackTick.Zero;
        return this.GetLyrics()?.GetPhrasesForTickRange(new TrackTickRange(now - Behind, now + Ahead)) ?? default;
    }

    protected override SpawnState GetSpawnState(int localIndex)
    {
        if (this.GetLyrics() is not { } lyrics) return default;
        var start = lyrics.Phrases.GetElementOrDefault(localIndex).TickRange.min.ToSeconds();
        var onTrack = new OrientedScaledPoint(SplineData.GetOriginalPoint(start), Vector3.One);
        return GetSpawnState(
            GetResolvedTemplate(), GetWorldPoint().InverseTransformPoint(onTrack), localIndex, true, (float)start);
    }
}
