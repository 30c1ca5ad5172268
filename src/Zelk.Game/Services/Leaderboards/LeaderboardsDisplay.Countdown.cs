/*
 * Writes into one label either the time left until the next daily or weekly table or, when the key
 * of the shown table lacks the current seed, a date reckoned from that seed. It relies on
 * timelyService, which OnStart sets, and on the shown result; without both the label is hidden.
 */
namespace Zelk.Services;

/// <summary>When the next leaderboard of the day or the week comes, or from when an earlier one is.</summary>
public sealed partial class LeaderboardsDisplay
{
    private const int SecondsPerDay = 86_400, SecondsPerWeek = 7 * SecondsPerDay;

    public SdfText? dailyLeaderboardCountdown;

    /// <summary>So many days or weeks ago.</summary>
    public int offset;

    [NotStored] private ITimelyLeaderboardsService? timelyService;
    /// <summary>
    /// The seconds last written. The text is built again only when they change, and -1 lets the
    /// first value through.
    /// </summary>
    [NotStored] private int _countdownShows = -1;

    /// <summary>The largest unit first.</summary>
    public static (int, int, int) GetCountdown(LeaderboardGameType type, int seconds) => type == LeaderboardGameType.Weekly
        ? (seconds / SecondsPerDay, seconds / 3600 % 24, seconds / 60 % 60)
        : (seconds / 3600, seconds / 60 % 60, seconds % 60);

    private void UpdateCountdown()
    {
        if (!dailyLeaderboardCountdown.IsAlive()) return;
        var isTimely = timelyService != null && _leaderboardResult is { gameType: LeaderboardGameType.Daily or LeaderboardGameType.Weekly };
        dailyLeaderboardCountdown.SceneObject.SetActiveIfNeeded(isTimely);
        if (!isTimely) return;
        var isWeekly = _leaderboardResult!.gameType == LeaderboardGameType.Weekly;
        var seconds = isWeekly ? timelyService!.SecondsUntilWeeklyReset : timelyService!.SecondsUntilDailyReset;
        if (!Utils.UpdateValue(ref _countdownShows, seconds)) return;
        var seed = isWeekly ? timelyService.WeeklySeed : timelyService.DailySeed;
        // Daily, 3725 seconds give 1, 2, 5; weekly, 200000 give 2 days, 7 hours, 33 minutes. For
        // the date, seed 20000 and offset -1 give day 19999 after 1970-01-01. The product is taken
        // in long because seconds since then leave the int range in 2038.
        dailyLeaderboardCountdown.Text = _leaderboardResult.key.Contains($"{seed}")
            ? Format(GetCountdown(_leaderboardResult.gameType, seconds))
            : DateTime.UnixEpoch.AddSeconds((long)(offset + seed) * (isWeekly ? SecondsPerWeek : SecondsPerDay)).ToString("d", App.PlayerCulture);

        static string Format((int A, int B, int C) left) => Strings.NextLeaderboard.Formated($"{left.A:00}", $"{left.B:00}", $"{left.C:00}");
    }
}
