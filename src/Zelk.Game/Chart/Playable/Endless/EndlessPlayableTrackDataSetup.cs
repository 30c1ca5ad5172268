namespace Zelk.Chart;

/// <summary>
/// Draws the pieces of endless play. Everybody who starts in the same minute gets the same ones. No song comes back soon,
/// and those that were not heard yet come first; each piece is a little faster than the one before.
/// </summary>
public static class EndlessPlayableTrackDataSetup
{
    private const int MostPieces = 40;
    private const int RestBetweenRepeats = 4;
    private const uint BaseWeight = 10;
    private const uint WeightOfNewSong = 10000;
    private const uint WeightOfSecondTime = 100;
    private const double E = 2.7182817459106445;

    /// <summary>None where the list has nothing to draw from.</summary>
    public static PlayableTrackDataSetup? CreateSetup(TrackList? parentList, TrackData.DifficultyType difficulty) =>
        CreateSetup(parentList, difficulty, (ulong)DateTimeOffset.UtcNow.ToUnixTimeSeconds());

    public static PlayableTrackDataSetup? CreateSetup(
        TrackList? parentList, TrackData.DifficultyType difficulty, ulong unixTime)
    {
        if (!parentList.IsAlive() || !parentList.endlessTrackSegmentCollection.IsAlive()) return null;

        // A locked song could not begin the play, and would count as played from then on.
        var candidates = parentList.endlessTrackSegmentCollection.segments.FindAll(
            piece => piece.difficulty == difficulty && parentList.GetTrackById(piece.trackId) is { IsUnlocked: true });
        var segments = new List<TrackDataSegment>();
        foreach (var piece in DrawPieces(candidates, new MinuteRandom(unixTime)))
        {
            segments.Add(new TrackDataSegment
            {
                metadata = parentList.GetTrackById(piece.trackId),
                difficulty = piece.difficulty,
                startingBar = piece.bars.min,
                endBar = piece.bars.max,
                bpmScaleOverride = GetBpmScale(segments.Count),
            });
        }
        if (segments.Count == 0) return null;
        return new PlayableTrackDataSetup(segments, new SetupParameters { playType = PlayType.Endless })
        {
            BackgroundOverride = BackgroundSystem.UtilityBackgrounds?.defaultEndlessModeBackground,
        };
    }

    private static List<EndlessTrackSegment> DrawPieces(List<EndlessTrackSegment> candidates, MinuteRandom random)
    {
        var drawn = new List<EndlessTrackSegment>();
        // With few songs open each comes back sooner, but not always in the same order. A single one follows itself.
        var songs = candidates.DistinctBy(static piece => piece.trackId).Count();
        var rest = songs > RestBetweenRepeats + 1 ? RestBetweenRepeats : songs / 2;
        while (drawn.Count < MostPieces)
        {
            var total = 0u;
            foreach (var piece in candidates) total += GetWeight(piece.trackId, drawn, rest);
            if (total == 0) break;

            var place = random.NextBelow(total);
            foreach (var piece in candidates)
            {
                var weight = GetWeight(piece.trackId, drawn, rest);
                if (place < weight)
                {
                    drawn.Add(piece);
                    break;
                }
                place -= weight;
            }
        }
        return drawn;
    }

    private static uint GetWeight(int trackId, List<EndlessTrackSegment> drawn, int rest)
    {
        var times = 0;
        for (var i = 0; i < drawn.Count; i++)
        {
            if (drawn[i].trackId != trackId) continue;
            if (i >= drawn.Count - rest) return 0;
            times++;
        }
        return BaseWeight * times switch
        {
            0 => WeightOfNewSong,
            1 => WeightOfSecondTime,
            _ => 1,
        };
    }

    private static double GetBpmScale(int piece) => 1 / (1 + 0.5 * (1 + Math.Log((0.25 * piece + 1) / E)));
}
