namespace Zelk.Gameplay;

public sealed partial class TrackInfoPlayerStats
{
    /// <summary>
    /// What was reached on one version of a chart. Another device may still play an earlier one: its results lie behind.
    /// </summary>
    private struct Versioned<T>
    {
        public int c;
        public T? v;
        public Versioned<T>[]? others;

        /// <summary>Makes room for a version that has none yet. The latest one stands in front.</summary>
        public static ref T? For(ref Versioned<T> slot, int version)
        {
            if (slot.others == null && EqualityComparer<T>.Default.Equals(slot.v, default)) slot.c = version;
            if (slot.c == version) return ref slot.v;
            if (slot.c < version)
            {
                slot = new() { c = version, others = [slot with { others = null }, .. slot.others ?? []] };
                return ref slot.v;
            }
            var i = Array.FindIndex(slot.others ?? [], other => other.c == version);
            if (i < 0) slot.others = [.. slot.others ?? [], new() { c = version }];
            return ref slot.others![i < 0 ? ^1 : i].v;
        }
    }

    private struct VersionedStringValueForDifficulty
    {
        public string? v;
        public int c;
    }

    /// <summary>The texts of the latest results, the newest first.</summary>
    private sealed class History(List<string> entries)
    {
        private const int MostEntries = 10;

        private int? _bestIndex, _bestAfterFailureIndex;

        public List<string> Entries { get; private set; } = entries;

        /// <summary>Of equal results the newest.</summary>
        public int BestIndex => _bestIndex ??= FindBest(static _ => true);

        /// <summary>Of those that went on after they had failed; -1 for none.</summary>
        public int BestAfterFailureIndex => _bestAfterFailureIndex ??= FindBest(static record => record.WentOnAfterFailure);

        public void Add(PlayStateStats record)
        {
            Entries.Insert(0, record.ToString());
            ShortenToFit();
        }

        /// <summary>
        /// What both have stays in its order. What only one has comes in turn, so that no device's latest plays push out all
        /// of the other's.
        /// </summary>
        public void MergeIn(List<string> other)
        {
            var (merged, next) = (new List<string>(), 0);
            foreach (var entry in Entries)
            {
                var at = other.IndexOf(entry, next);
                if (at >= 0) merged.AddRange(other[next..at]);
                merged.Add(entry);
                if (at >= 0) next = at + 1;
                else if (next < other.Count && !Entries.Contains(other[next])) merged.Add(other[next++]);
            }
            merged.AddRange(other[next..]);
            Entries = merged;
            ShortenToFit();
        }

        /// <summary>The oldest go, but never the best.</summary>
        private void ShortenToFit()
        {
            _bestIndex = _bestAfterFailureIndex = null;
            while (Entries.Count > MostEntries)
            {
                var oldest = Entries.Count - 1;
                while (oldest == BestIndex || oldest == BestAfterFailureIndex) oldest--;
                Entries.RemoveAt(oldest);
                if (BestIndex > oldest) _bestIndex--;
                if (BestAfterFailureIndex > oldest) _bestAfterFailureIndex--;
            }
        }

        private int FindBest(Func<PlayStateStats, bool> counts)
        {
            var best = -1;
            var bestRecord = default(PlayStateStats);
            for (var i = 0; i < Entries.Count; i++)
            {
                var record = PlayStateStats.Parse(Entries[i]);
                if (counts(record) && (best < 0 || record.CompareTo(bestRecord) > 0)) (best, bestRecord) = (i, record);
            }
            return best;
        }
    }
}
