using System.Security.Cryptography;
using System.Text;

namespace Zelk.Services;

public sealed partial class Player_Offline
{
    private const int MostEntries = 50;

    private readonly Dictionary<string, OfflineLeaderboard> _leaderboards = [];

    public void DownloadLeaderboard(LeaderboardResult leaderboard)
    {
        var entries = GetLeaderboard(leaderboard.key)?.LeaderboardInFile ?? [];
        var count = Math.Min(leaderboard.requestSize, entries.Count);
        leaderboard.leaderboardEntries.Clear();
        for (var i = 0; i < count; i++)
            leaderboard.leaderboardEntries.Add(new LeaderboardResult.LeaderboardEntry
            {
                DisplayName = entries[i].DisplayName,
                Value = entries[i].Value,
                Position = i + 1,
            });
        leaderboard.totalLeaderboardEntries = count;
        leaderboard.timeCreated = Clock.UnscaledNow;
        leaderboard.State = LeaderboardResult.RequestState.Success;
    }

    public void SetLeaderboardValue(LeaderboardSubmission submission) =>
        GetLeaderboard(submission.key)?.Add(submission.score);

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
        var name = Uri.EscapeDataString(key).Replace("*", "%2A");
        if (name[0] == '.') name = "%2E" + name[1..];
        if (name.Length <= 200) return name;
        return name[..150] + Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key)));
    }

    private sealed class OfflineLeaderboard : BaseSaveDataFile
    {
        public List<LeaderboardEntryInDisk> LeaderboardInFile = [];

        public OfflineLeaderboard(string path) : base(path) => ReadFromDisk();

        public void Add(int score)
        {
            LeaderboardInFile.Add(new LeaderboardEntryInDisk { DisplayName = "NA", Value = score });
            LeaderboardInFile.Sort(static (a, b) => b.Value.CompareTo(a.Value));
            if (LeaderboardInFile.Count > MostEntries)
                LeaderboardInFile.RemoveRange(MostEntries, LeaderboardInFile.Count - MostEntries);
            MarkDirty();
            WriteToDiskIfDirty(force: true);
        }

        public override void ResetData()
        {
            LeaderboardInFile.Clear();
            MarkDirty();
        }

        public struct LeaderboardEntryInDisk
        {
            public string? DisplayName;
            public int Value;
        }
    }
}
