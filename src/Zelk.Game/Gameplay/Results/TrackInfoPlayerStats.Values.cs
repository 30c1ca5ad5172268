namespace Zelk.Gameplay;

public sealed partial class TrackInfoPlayerStats
{
    /// <summary>A value and the version of the chart on which it was reached.</summary>
    private struct VersionedIntValueForDifficulty
    {
        public int v;
        public int c;

        public void UpdateMaxValue(int value, int version)
        {
            if (c >= version && v >= value) return;
            (v, c) = (value, version);
        }
    }

    private struct VersionedStringValueForDifficulty
    {
        public string? v;
        public int c;
    }

    private struct TrackDataStatHistory
    {
        private const int MostEntries = 10;

        public int c;

        /// <summary>The newest first.</summary>
        public List<string>? h;
        private int? _bestIndex;

        /// <summary>Of equal results the newest.</summary>
        public int BestIndex => _bestIndex ??= FindBest();

        public readonly IReadOnlyList<string> GetFor(int version) => c == version && h != null ? h : [];

        /// <summary>Adds a result in front. The oldest goes, but never the best.</summary>
        public void AddPerformance(PlayStateStats record, int version)
        {
            if (c != version || h == null) (c, h) = (version, []);
            h.Insert(0, record.ToString());
            _bestIndex = null;
            while (h.Count > MostEntries)
            {
                var isBestLast = BestIndex == h.Count - 1;
                h.RemoveAt(isBestLast ? h.Count - 2 : h.Count - 1);
                if (isBestLast) _bestIndex--;
            }
        }

        private readonly int FindBest()
        {
            var best = 0;
            var bestRecord = PlayStateStats.Parse(h!.GetFirstElementOrDefault());
            for (var i = 1; i < h!.Count; i++)
            {
                var record = PlayStateStats.Parse(h[i]);
                if (record.CompareTo(bestRecord) > 0) (best, bestRecord) = (i, record);
            }
            return best;
        }
    }
}
