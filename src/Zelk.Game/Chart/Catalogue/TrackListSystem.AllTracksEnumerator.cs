namespace Zelk.Chart;

public sealed partial class TrackListSystem
{
    /// <summary>Every song of every list that menus show.</summary>
    public static AllTracksEnumerator AllTracks => new(Instance, null);

    /// <summary>
    /// Walks the songs of the lists that the player's settings admit, list by list. The songs themselves are not filtered.
    /// </summary>
    public struct AllTracksEnumerator(TrackListSystem? system, TrackSorterSettings? sorterSettings)
    {
        private const int GoldenRatio = unchecked((int)0x9E3779B9);

        private int listIndex;
        private int trackIndex = -1;

        public readonly MetadataHandle Current => system!._trackLists[listIndex].Handles[trackIndex];

        public readonly AllTracksEnumerator GetEnumerator() => this;

        public bool MoveNext()
        {
            trackIndex++;
            for (; listIndex < (system?._trackLists.Count ?? 0); listIndex++, trackIndex = 0)
            {
                var list = system!._trackLists[listIndex];
                if (IsAllowed(list) && trackIndex < list.Handles.Count) return true;
            }
            return false;
        }

        /// <summary>Changes with the lists that are admitted, and with what they show.</summary>
        public readonly int GetTracksHash()
        {
            var hash = 0;
            foreach (var list in system?._trackLists ?? [])
                if (IsAllowed(list)) hash = CombineHash(CombineHash(hash, list.GetHashCode()), list.ChangeCount);
            return hash;
        }

        /// <summary>Counts songs that are still loading, too.</summary>
        public readonly int GetTrackCount()
        {
            var count = 0;
            foreach (var list in system?._trackLists ?? [])
                if (IsAllowed(list)) count += list.tracks.Count;
            return count;
        }

        public static int CombineHash(int h1, int h2) => unchecked(h1 ^ (h2 + (h1 << 6) + (h1 >> 2) + GoldenRatio));

        private readonly bool IsAllowed(TrackList list)
        {
            if (ReferenceEquals(list, PrimaryTrackList)) return sorterSettings?.EnableNonCustoms ?? true;
            if (ReferenceEquals(list, system!.CustomTrackList)) return sorterSettings?.EnableCustoms ?? true;
            if (ReferenceEquals(list, TutorialTrackList)) return sorterSettings?.EnableTutorial ?? true;
            return list.dlcNickname != "" && (sorterSettings?.EnableDlc ?? true);
        }
    }
}
