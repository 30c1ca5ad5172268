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

        public readonly IReadOnlyList<string> GetFor(int version) => c == version && h != null ? h : [];

        /// <summary>Adds a result in front. The oldest goes, but never the best.</summary>
        public void AddPerformance(PlayStateStats record, int version)
        {
            if (c != version || h == null) (c, h) = (version, []);
            h.Insert(0, record.ToString());
            while (h.Count > MostEntries) h.RemoveAt(GetBestIndex(h) == h.Count - 1 ? h.Count - 2 : h.Count - 1);
        }

        /// <summary>Of equal results the newest.</summary>
        public static int GetBestIndex(IReadOnlyList<string> history)
        {
            var best = 0;
            var bestRecord = PlayStateStats.Parse(history[0]);
            for (var i = 1; i < history.Count; i++)
            {
                var record = PlayStateStats.Parse(history[i]);
                if (record.CompareTo(bestRecord) > 0) (best, bestRecord) = (i, record);
            }
            return best;
        }
    }
}
