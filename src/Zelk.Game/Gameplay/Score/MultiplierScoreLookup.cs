namespace Zelk.Gameplay;

/// <summary>
/// A place on the multiplier table, made whenever the multiplier changed by a mistake. The place moves back on a
/// mistake; the score that was earned stays.
/// </summary>
public struct MultiplierScoreLookup : IEquatable<MultiplierScoreLookup>
{
    public TrackTick occuredAtTick;

    /// <summary>-1 when no note was the cause.</summary>
    public int occuredOnNote;
    public bool wasOverbeat;

    /// <summary>The place on the table, in base points.</summary>
    public int multiplierScoreBase;

    /// <summary>The base score for which this was made.</summary>
    public int baseScore;
    public int resultingScore;

    /// <summary>One past the highest step that can be reached; 0 for no limit.</summary>
    public int MaxBucket;

    private static GlobalReferences? Settings => GlobalReferences.HasInstance ? GlobalReferences.Instance : null;

    /// <summary>A play starts at the top.</summary>
    public static MultiplierScoreLookup TrackStartDefault => new()
    {
        multiplierScoreBase = Settings?.MultipliersBuckets.GetLastElementOrDefault().baseScoreRange.min ?? 0,
    };

    public readonly int BucketIndex
    {
        get
        {
            if (Settings is not { } settings) return 0;
            var bucket = settings.MultiplierBucketForBaseScoreLookup.GetClampedElementOrDefault(multiplierScoreBase);
            return MaxBucket >= 1 ? Math.Min(bucket, MaxBucket - 1) : bucket;
        }
    }

    public readonly GlobalReferences.MultiplierBucket Bucket =>
        Settings?.MultipliersBuckets.GetClampedElementOrDefault(BucketIndex) ?? default;

    public readonly int Multiplier => Bucket.multiplier;

    /// <summary>The same place after more points were earned without a mistake.</summary>
    public readonly MultiplierScoreLookup Extrapolate(int forBaseScore)
    {
        var earned = forBaseScore - baseScore;
        if (earned <= 0 || Settings is not { } settings) return this;

        var reached = multiplierScoreBase + earned;
        return new()
        {
            multiplierScoreBase = reached,
            baseScore = forBaseScore,
            resultingScore = resultingScore + settings.GetMultipliedScoreFromBase(reached, MaxBucket)
                - settings.GetMultipliedScoreFromBase(multiplierScoreBase, MaxBucket),
            MaxBucket = MaxBucket,
        };
    }

    public readonly bool Equals(MultiplierScoreLookup other) =>
        occuredAtTick == other.occuredAtTick && multiplierScoreBase == other.multiplierScoreBase &&
        baseScore == other.baseScore && resultingScore == other.resultingScore;

    public override readonly bool Equals(object? obj) => obj is MultiplierScoreLookup other && Equals(other);

    public override readonly int GetHashCode() =>
        HashCode.Combine(occuredAtTick, multiplierScoreBase, baseScore, resultingScore);
}
