/*
 * Turns downloaded rows into the order and ranks shown. FilterResults, which LeaderboardsDisplay
 * calls once per download, drops rows that fail Verify, sorts the rest, assigns ranks, and last
 * looks up the player's own row. The static dictionary carries downloaded positions by score from
 * the first pass to AssignRanks, so its content holds for one call only.
 */
namespace Zelk.Services;

/// <summary>The leaderboard of a song. What has come is checked, put in order and given ranks before it is shown.</summary>
public sealed class TrackLeaderboardResult(
    LeaderboardGameType type, TrackDataMetadata trackDataMetadata, MetadataHandle? metadataHandle, string id, int requestSize,
    LeaderboardRequestType requestType) : ZelkLeaderboardResult(type, id, requestSize, requestType)
{
    private const int SameScore = 8;

    private static readonly Dictionary<int, int> s_originalPositionForScore = [];

    public readonly TrackDataMetadata trackDataMetadata = trackDataMetadata;
    public readonly MetadataHandle? metadataHandle = metadataHandle;

    /// <summary>How many rows show a score.</summary>
    public Dictionary<int, int> UniqueDisplayScoreCounts { get; } = [];

    public static int GetTieBreaker(LeaderboardEntry entry) =>
        entry.MetaDataObj is LeaderboardSubmissionMetaData about ? about.tiebreakerScore : 0;

    public override void FilterResults()
    {
        s_originalPositionForScore.Clear();
        for (var i = 0; i < leaderboardEntries.Count;)
        {
            var entry = leaderboardEntries[i];
            if (!Verify(ref entry))
            {
                leaderboardEntries.RemoveAt(i);
                continue;
            }
            // TryAdd keeps the first position met for a value, and comes after Verify because the
            // value may have been rewritten there.
            s_originalPositionForScore.TryAdd(entry.Value, entry.Position);
            leaderboardEntries[i++] = entry;
        }
        leaderboardEntries.Sort(Compare);
        AssignRanks();
        playerEntryIndex = leaderboardEntries.FindIndex(static entry => entry.IsCurrentPlayer);
        // Taken after AssignRanks so that it has the final rank.
        if (playerEntryIndex >= 0) playerEntry = leaderboardEntries[playerEntryIndex];
    }

    /// <returns>False for a score that does not fit what came with it.</returns>
    private bool Verify(ref LeaderboardEntry entry)
    {
        if (!LeaderboardSubmissionMetaData.FromIntArray(entry.MetaData, ref entry.MetaDataObj)) return true;
        var about = (LeaderboardSubmissionMetaData)entry.MetaDataObj!;
        var score = trackDataMetadata.GetScoreForSaveInt(entry.Value);
        if (about.buildNumber < buildWhereScoreIsVerified) return true;
        // Both numbers come from outside.
        if (entry.MetaData!.Length < LeaderboardSubmissionMetaData.Size || Math.Abs((long)score - about.score) > SameScore)
            return score == about.score;
        // A difference of up to 8 gets here: 1000 against 1006 keeps 1000, while 1000 against 1009
        // has been refused. The value is rebuilt with the tie-breaker that came along, so that it
        // counts in the sort.
        entry.Value = trackDataMetadata.GetSaveInt(score, about.tiebreakerScore);
        return true;
    }

    private static int Compare(LeaderboardEntry a, LeaderboardEntry b)
    {
        if (a.Value != b.Value) return b.Value.CompareTo(a.Value);
        var (first, second) = (GetTieBreaker(a), GetTieBreaker(b));
        // On a full tie the player's own row comes first: false sorts before true, hence b against
        // a.
        return first != second ? second.CompareTo(first) : b.IsCurrentPlayer.CompareTo(a.IsCurrentPlayer);
    }

    private void AssignRanks()
    {
        UniqueDisplayScoreCounts.Clear();
        var friendsRank = 1;
        for (var i = 0; i < leaderboardEntries.Count; i++)
        {
            var entry = leaderboardEntries[i];
            // Friends keep the gaps of their downloaded positions but never share a rank: values
            // 900, 800, 800 at positions 4, 9, 9 give 4, 9, 10.
            friendsRank = Math.Max(friendsRank, s_originalPositionForScore.GetValueOrDefault(entry.Value));
            entry.Position = requestType == LeaderboardRequestType.Friends ? friendsRank++ : GetRank(i, entry);
            var shown = trackDataMetadata.GetScoreForSaveInt(entry.Value);
            entry.DisplayValueOverride = shown;
            UniqueDisplayScoreCounts[shown] = UniqueDisplayScoreCounts.GetValueOrDefault(shown) + 1;
            leaderboardEntries[i] = entry;
        }
    }

    private int GetRank(int index, in LeaderboardEntry entry)
    {
        // The row above already has its rank, so values 900, 900, 800 give 1, 1, 3.
        if (index > 0 && leaderboardEntries[index - 1].Value == entry.Value) return leaderboardEntries[index - 1].Position;
        // The player's own row may stand below the best ones, and keeps its real rank there.
        var isOwnLast = entry.IsCurrentPlayer && index == leaderboardEntries.Count - 1;
        // An own row that is last at index 30 and was downloaded with position 5000 shows 5000;
        // another player's row there shows 31.
        return isOwnLast ? Math.Max(entry.Position, index + 1) : index + 1;
    }
}
