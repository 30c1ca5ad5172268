/*
 * Keeps score tables on this device, one file for each key, sorted from the highest value down and
 * cut at MostEntries. A table is read from disk when its key is first used and then stays in
 * memory. Submitting inserts a play, downloading copies the top rows into the result, and copying
 * merges one table into another. LastPlay follows the newest play of this run through each insert
 * and merge, so that a download can mark its row.
 */
using System.Security.Cryptography;
using System.Text;

namespace Zelk.Services;

public sealed partial class Player_Offline
{
    private const int MostEntries = 50;

    private readonly Dictionary<string, OfflineLeaderboard> _leaderboards = [];

    public void DownloadLeaderboard(LeaderboardResult leaderboard)
    {
        var board = GetLeaderboard(leaderboard.key);
        // A missing table counts as empty: the loop does not run, and the result is still a
        // success with no rows. Asking for 10 of 3 plays gives 3.
        var count = Math.Min(leaderboard.requestSize, board?.LeaderboardInFile.Count ?? 0);
        leaderboard.Clear();
        for (var i = 0; i < count; i++)
        {
            var entry = board!.LeaderboardInFile[i];
            leaderboard.AddEntry(new LeaderboardResult.LeaderboardEntry
            {
                DisplayName = entry.DisplayName,
                Value = entry.Value,
                MetaData = entry.MetaData,
                Position = i + 1,
                IsCurrentPlayer = i == board.LastPlay,
                // Each play stands for itself.
                PlayerId = $"play {i}",
            });
        }
        leaderboard.totalLeaderboardEntries = count;
        leaderboard.State = LeaderboardResult.RequestState.Success;
    }

    public void SetLeaderboardValue(LeaderboardSubmission submission)
    {
        // An empty key has no table, and the submission then stays unmarked.
        if (GetLeaderboard(submission.key) is not { } board) return;
        board.Add(new() { DisplayName = GetDisplayName(), Value = submission.score, MetaData = submission.metaData });
        submission.submittedAtTime = CurrentUnixTime;
        submission.Submitted = true;
    }

    public void CopyLeaderboard(string key, string newKey)
    {
        // The place of the last play goes along, so the same play is marked in the copy too.
        if (GetLeaderboard(key) is { LeaderboardInFile: { Count: > 0 } plays } known) GetLeaderboard(newKey)?.AddMissing(plays, known.LastPlay);
    }

    private OfflineLeaderboard? GetLeaderboard(string key)
    {
        if (key == "") return null;
        if (!_leaderboards.TryGetValue(key, out var known))
        {
            var path = Path.Combine(Paths.Data, "Leaderboards", ToFileName(key));
            _leaderboards.Add(key, known = new OfflineLeaderboard(path));
        }
        return known;
    }

    // Keys hold titles that other people have made up.
    private static string ToFileName(string key)
    {
        // Escaping turns separators into codes, so a key cannot lead into another folder: "a/b"
        // becomes "a%2Fb".
        var name = Uri.EscapeDataString(key).Replace("*", "%2A");
        // A leading dot would give a hidden file or a relative path: ".." becomes "%2E.".
        if (name[0] == '.') name = "%2E" + name[1..];
        // File systems limit the length of a name. A longer one keeps 150 characters and gains 32
        // of a hash, 182 in all. The hash covers the whole key, so keys that differ only behind
        // the cut still get different files.
        if (name.Length <= 200) return name;
        return name[..150] + Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key)));
    }

    private sealed class OfflineLeaderboard : BaseSaveDataFile
    {
        /// <summary>The best one first.</summary>
        public List<LeaderboardEntryInDisk> LeaderboardInFile = [];

        public OfflineLeaderboard(string path) : base(path) => ReadFromDisk();

        /// <summary>Where the last play since the start stands; -1 for none.</summary>
        [field: NotStored] public int LastPlay { get; private set; } = -1;

        public void Add(LeaderboardEntryInDisk play) => LastPlay = Insert(play);

        /// <summary>Whoever has played equally well twice stands there twice.</summary>
        /// <param name="lastPlay">Which of them is the last one since the start; -1 for none.</param>
        public void AddMissing(List<LeaderboardEntryInDisk> plays, int lastPlay)
        {
            // The mark travels with each play, because indexes shift as matches are removed below.
            var missing = plays.Select((play, i) => (Play: play, IsLast: i == lastPlay)).ToList();
            for (var i = 0; i < LeaderboardInFile.Count; i++)
            {
                var known = LeaderboardInFile[i];
                // Each row here uses up one equal play, so duplicates are counted, not merged:
                // with one 500 by the same name here and two arriving, one is added. MetaData
                // plays no part in the comparison.
                var place = missing.FindIndex(other => known.Value == other.Play.Value && known.DisplayName == other.Play.DisplayName);
                if (place < 0) continue;
                if (missing[place].IsLast) LastPlay = i;
                missing.RemoveAt(place);
            }
            // The insert stands left of the condition so that it happens for every missing play;
            // only the marked one then sets LastPlay. Inserts after it move LastPlay along.
            foreach (var (play, isLast) in missing)
                if (Insert(play) is var place && isLast) LastPlay = place;
        }

        public override void ResetData()
        {
            LeaderboardInFile.Clear();
            MarkDirty();
        }

        protected override bool CatchUp(string json)
        {
            // Both are held before the JSON replaces them. LastPlay is an index into the old list,
            // so it is cleared and found again by AddMissing: a last play of 300 at place 0 moves
            // to 1 if the file also holds a 500.
            var (known, lastPlay) = (LeaderboardInFile, LastPlay);
            if (!OverrideFromJson(json)) return false;
            LastPlay = -1;
            // Some may have come from the version before.
            AddMissing(known, lastPlay);
            return true;
        }

        protected override bool TryCopyValues()
        {
            // Later inserts go into the new list, so whoever holds the old one sees its rows
            // unchanged.
            LeaderboardInFile = [.. LeaderboardInFile];
            return true;
        }

        /// <summary>
        /// Restores what Insert relies on, the order and the limit. The sort is stable, so equal
        /// plays keep their order from the file, and a missing list becomes an empty one.
        /// </summary>
        protected override void FinishReading()
        {
            base.FinishReading();
            // Others may have written the file.
            LeaderboardInFile = [.. (LeaderboardInFile ?? []).OrderByDescending(static entry => entry.Value).Take(MostEntries)];
        }

        /// <summary>Of equal plays the earlier one stands higher.</summary>
        /// <returns>Its place; -1 below the last one.</returns>
        private int Insert(LeaderboardEntryInDisk play)
        {
            // Looks for a strictly lower value, which puts a play behind its equals: 300 into 500,
            // 300, 300, 100 goes to place 3.
            var place = LeaderboardInFile.FindIndex(other => other.Value < play.Value);
            if (place < 0) place = LeaderboardInFile.Count;
            LeaderboardInFile.Insert(place, play);
            if (LeaderboardInFile.Count > MostEntries)
                LeaderboardInFile.RemoveRange(MostEntries, LeaderboardInFile.Count - MostEntries);
            // The last play moves down if the new one lands at or above it. From 49 it would reach
            // 50, which has just been cut off, so it becomes -1.
            if (LastPlay >= place) LastPlay = LastPlay + 1 < MostEntries ? LastPlay + 1 : -1;
            MarkDirty();
            // In a full table a play below all others gets place 50, is cut off at once and yields
            // -1.
            return place < MostEntries ? place : -1;
        }

        public struct LeaderboardEntryInDisk
        {
            public string? DisplayName;
            public int Value;

            /// <summary>None in files from before it was kept.</summary>
            public int[]? MetaData;
        }
    }
}
