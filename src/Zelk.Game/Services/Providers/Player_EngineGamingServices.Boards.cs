using System.Runtime.InteropServices;
using System.Text.Json;

namespace Zelk.Services;

public sealed partial class Player_EngineGamingServices
{
    private const int LongestName = 30;

    public void DownloadLeaderboard(LeaderboardResult leaderboard) => _ = DownloadLeaderboardInternal(leaderboard);

    public void SetLeaderboardValue(LeaderboardSubmission submission) => _ = SetLeaderboardValueInternal(submission);

    /// <summary>The numbers that go with a score, as the service keeps them.</summary>
    public static string GetMetadataAsString(int[]? ints) => Convert.ToBase64String(MemoryMarshal.AsBytes(ints.AsSpan()));

    private static async Task DownloadLeaderboardInternal(LeaderboardResult result)
    {
        result.State = LeaderboardResult.RequestState.Pending;
        if (await Try(() => Download(result)) is not { } entries)
        {
            result.State = LeaderboardResult.RequestState.Failed;
            return;
        }
        // An earlier question may have been answered meanwhile.
        result.Clear();
        foreach (var entry in entries)
            if (GetEntryForServiceResult(entry) is { } row) result.AddEntry(row);
        result.State = LeaderboardResult.RequestState.Success;
    }

    /// <summary>Who asks for what is nearest to them means their own score.</summary>
    private static async Task<IReadOnlyList<BoardEntry>> Download(LeaderboardResult result)
    {
        var board = GetSafeLeaderboardKey(result.key);
        if (result.requestType != LeaderboardRequestType.Nearest) return await Boards!.GetScores(board, result.requestSize);
        return await Boards!.GetPlayerScore(board) is { } own ? [own] : [];
    }

    private static async Task SetLeaderboardValueInternal(LeaderboardSubmission submission)
    {
        var metadata = JsonSerializer.Serialize(new MetadataWrapper { s = GetMetadataAsString(submission.metaData) });
        if (!await Try(() => Boards!.AddScore(GetSafeLeaderboardKey(submission.key), submission.score, metadata))) return;
        submission.submittedAtTime = EngineBaseProvider.BaseUnixTime;
        submission.Submitted = true;
    }

    /// <returns>None for a row that nobody can read: any player could have sent it, and the others want their table.</returns>
    private static LeaderboardResult.LeaderboardEntry? GetEntryForServiceResult(BoardEntry entry)
    {
        try
        {
            return new LeaderboardResult.LeaderboardEntry
            {
                DisplayName = entry.PlayerName.ToShortLine(LongestName),
                Value = entry.Score.FloorToInt(),
                Position = entry.Rank,
                IsCurrentPlayer = entry.PlayerId == Boards?.PlayerId,
                PlayerId = entry.PlayerId,
                // The tables know no pictures, but the player's platform knows its own.
                ProviderUserHandle = entry.PlayerId == Boards?.PlayerId ? OnlineServices.Games?.LocalPlayer : null,
                MetaData = entry.Metadata.IsNullOrEmpty() ? null : GetInts(JsonSerializer.Deserialize<MetadataWrapper>(entry.Metadata)?.s ?? ""),
            };
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            return null;
        }
    }

    private static int[] GetInts(string base64)
    {
        var bytes = Convert.FromBase64String(base64);
        return MemoryMarshal.Cast<byte, int>(bytes).ToArray();
    }

    private static async Task<bool> Try(Func<Task> ask) => await Try(async () =>
    {
        await ask();
        return "";
    }) != null;

    /// <returns>None when the service has failed: a table that does not come is no fault of the game's.</returns>
    private static async Task<T?> Try<T>(Func<Task<T>> ask) where T : class
    {
        try
        {
            return await ask();
        }
        catch (Exception e)
        {
            // What the service says may name players.
            Log.Warning($"The common tables did not answer: {e.GetType().Name}");
            return null;
        }
    }

    /// <summary>How the service keeps what goes with a score.</summary>
    public sealed class MetadataWrapper
    {
        public string? s { get; set; }
    }
}
