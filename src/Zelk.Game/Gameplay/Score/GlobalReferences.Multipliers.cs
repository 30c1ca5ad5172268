namespace Zelk.Gameplay;

public sealed partial class GlobalReferences
{
    private readonly List<int> _resultingScoreForBaseScoreLookup = [];
    private readonly List<int> _multiplierBucketForBaseScoreLookup = [];
    private readonly List<MultiplierBucket> _multipliersBuckets = [];

    /// <summary>The steps from the lowest multiplier to the highest.</summary>
    public List<MultiplierBucket> MultipliersBuckets => _multipliersBuckets;

    /// <summary>Which step holds each base point.</summary>
    public List<int> MultiplierBucketForBaseScoreLookup => _multiplierBucketForBaseScoreLookup;

    /// <summary>
    /// What a place on the table is worth. Beyond the last step, or the one allowed, its multiplier goes on.
    /// </summary>
    public int GetMultipliedScoreFromBase(int baseScore, int maxBucketIndex)
    {
        if (baseScore < 1) return baseScore;
        if (maxBucketIndex > 0)
        {
            var highest = _multipliersBuckets.GetClampedElementOrDefault(maxBucketIndex - 1);
            if (baseScore > highest.baseScoreRange.max) return highest.GetResultingScore(baseScore);
        }
        return baseScore < _resultingScoreForBaseScoreLookup.Count
            ? _resultingScoreForBaseScoreLookup[baseScore]
            : _multipliersBuckets.GetLastElementOrDefault().GetResultingScore(baseScore);
    }

    /// <summary>
    /// One step down. The progress within the step stays, except that a fall from the top lands at the start of the
    /// step below.
    /// </summary>
    public MultiplierScoreLookup GetDroppedLookup(MultiplierScoreLookup old)
    {
        var bucket = old.BucketIndex;
        var bucketCount = old.MaxBucket == 0 ? _multipliersBuckets.Count : old.MaxBucket;
        var dropped = old;
        if (bucket <= 0) dropped.multiplierScoreBase = 0;
        else if (bucket < bucketCount - 1)
        {
            var current = old.Bucket.baseScoreRange;
            var lower = _multipliersBuckets[bucket - 1].baseScoreRange;
            dropped.multiplierScoreBase = lower.LerpInt(old.multiplierScoreBase - current.min, current.Length);
        }
        else
        {
            var below = _multipliersBuckets.GetClampedElementOrDefault(bucketCount - 2);
            dropped.multiplierScoreBase = below.baseScoreRange.min;
        }
        return dropped;
    }

    /// <summary>Needed after the ranges were changed by hand; loading does it by itself.</summary>
    public void BuildMultiplierTable()
    {
        _resultingScoreForBaseScoreLookup.Clear();
        _multiplierBucketForBaseScoreLookup.Clear();
        _multipliersBuckets.Clear();

        int multiplier = 1, baseStart = 0, resultStart = 0;
        foreach (var range in multiplierRanges)
        {
            AddBucket(range.baseScoreNeeded);
            multiplier += range.multiplierIncrease;
        }
        AddBucket(1);

        void AddBucket(int length)
        {
            var bucket = new MultiplierBucket
            {
                multiplier = multiplier,
                baseScoreRange = IntRange.FromStartAndCount(baseStart, length),
                resultingScoreRange = IntRange.FromStartAndCount(resultStart, multiplier * length),
            };
            foreach (var baseScore in bucket.baseScoreRange)
            {
                _multiplierBucketForBaseScoreLookup.Add(_multipliersBuckets.Count);
                _resultingScoreForBaseScoreLookup.Add(bucket.GetResultingScore(baseScore));
            }
            _multipliersBuckets.Add(bucket);
            baseStart = bucket.baseScoreRange.max;
            resultStart = bucket.resultingScoreRange.max;
        }
    }

    /// <summary>One step as it is tuned.</summary>
    public struct MultiplierRange(int baseScoreNeeded, int multiplierIncrease)
    {
        public int baseScoreNeeded = baseScoreNeeded;
        public int multiplierIncrease = multiplierIncrease;
    }

    /// <summary>One step with its place on the table.</summary>
    public struct MultiplierBucket
    {
        public int multiplier;
        public IntRange baseScoreRange;
        public IntRange resultingScoreRange;

        public readonly int GetResultingScore(int baseScore) =>
            resultingScoreRange.min + multiplier * (baseScore - baseScoreRange.min);
    }
}
