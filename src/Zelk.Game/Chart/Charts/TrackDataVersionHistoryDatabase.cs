/*
 * Pairs charts with their score histories, next to one build version for the whole list, and
 * supplies the comparison that orders the pairs by name.
 */
using System.Globalization;

namespace Zelk.Chart;

[StoredType("TrackDataVersionHistoryDatabase")]
public sealed class TrackDataVersionHistoryDatabase : DataAsset
{
    public BuildVersionInfo SteamVersionInfo;
    public List<TrackDataVersionHistoryEntry> trackDataVersionHistoryEntries = [];

    public struct TrackDataVersionHistoryEntry
    {
        /// <summary>
        /// When it is null or no longer alive, the comparison uses a null name, which sorts first.
        /// </summary>
        public TrackData? trackData;
        public TrackDataVersionHistory? trackDataVersionHistory;

        /// <summary>By the names of the charts, as the player's language sorts them.</summary>
        public static int CompareTrackDataVersionHistoryEntry(TrackDataVersionHistoryEntry a, TrackDataVersionHistoryEntry b) =>
            CultureInfo.CurrentCulture.CompareInfo.Compare(a.trackData.Alive()?.Name, b.trackData.Alive()?.Name);
    }
}
