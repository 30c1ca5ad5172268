/*
 * Joins two entries into the first one, by a rule that TryJoin picks from their type and key: the
 * larger number, united lists or merged track results. The helpers that join return true even if
 * nothing changed, so false means that no rule fits. DataValueInFileContainer.MergeIn then lets
 * one side win whole, while its CatchUp keeps the first.
 */
namespace Zelk.Framework;

/// <summary>
/// What players have reached, seen and been paid. It only grows: where two saves meet, none of it is lost, whichever is newer.
/// </summary>
public static class PlayerProgress
{
    /// <summary>
    /// Beginnings of keys: a new number under one of them is joined without being listed below.
    /// </summary>
    private static readonly string[] Counts = [Achievement.KeyPrefix, PlayerValueIntStat.KeyPrefix, PlayerStatsStore.Prefix];

    /// <summary>
    /// Whole keys. A number that neither stands here nor has such a beginning can be lowered when
    /// the preferred save wins.
    /// </summary>
    private static readonly HashSet<string> Numbers =
    [
        nameof(PlayerSettingsData.DisplayLevel), nameof(PlayerSettingsData.OpenedUnlockTabAtLevel),
        nameof(PlayerSettingsData.HasClaimedPreviousBonusExp), nameof(PlayerSettingsData.TrackChangeCount),
        nameof(PlayerSettingsData.ZiriZuPopup), nameof(PlayerSettingsData.HasSeenCustomsDisclaimer),
        nameof(PlayerSettingsData.LeaderboardSubmissionsMade), XRPlayerSettingsData.Prefix + nameof(XRPlayerSettingsData.HasPlayedXRDifficulty),
        nameof(PlayerServiceManagerData.HighestBuildExecutedByThisUser), nameof(PlayerServiceManagerData.HighestBuildLeaderboardByThisUser),
    ];

    /// <summary>Joins two values of one key into the first; false when they are no progress, and one of them has to win.</summary>
    /// <param name="preferTheirs">In what is only told along with it.</param>
    public static bool TryJoin(DataValueStoredInFile mine, DataValueStoredInFile theirs, bool preferTheirs) => (mine, theirs) switch
    {
        (IntValueStoredInFile number, IntValueStoredInFile other) => IsNumber(mine.key) && TakeLarger(number, other),
        (PlayerStringValueStoredInFile text, PlayerStringValueStoredInFile other) => mine.key switch
        {
            nameof(PlayerSettingsData.Exp) => TakeLarger(text, other),
            nameof(PlayerSettingsData.UnlockedTracks) or nameof(PlayerSettingsData.SeenTutorials) => Unite(text, other),
            _ => false,
        },
        (LargeStringOrJsonStoredInFile text, LargeStringOrJsonStoredInFile other) =>
            mine.key.EndsWith(TrackInfoPlayerStats.KeyEnding) && JoinResults(text, other, preferTheirs),
        _ => false,
    };

    /// <summary>
    /// Ordinal keeps the match independent of the device's language.
    /// </summary>
    private static bool IsNumber(string key) =>
        Numbers.Contains(key) || Array.Exists(Counts, start => key.StartsWith(start, StringComparison.Ordinal));

    private static bool TakeLarger(IntValueStoredInFile mine, IntValueStoredInFile theirs)
    {
        // 7 and 12 give 12; with 12 and 7 the setter finds no difference and signals nothing.
        mine.Value = Math.Max(mine.Value, theirs.Value);
        return true;
    }

    private static bool TakeLarger(IPlayerStringValue mine, IPlayerStringValue theirs)
    {
        var (known, other) = (new StringValueWrapper<long> { PlayerValue = mine }, new StringValueWrapper<long> { PlayerValue = theirs });
        // Compared as numbers, because as text "9" would beat "10". On a tie the first keeps its
        // text.
        if (other.Value > known.Value) mine.Value = theirs.Value;
        return true;
    }

    private static bool Unite(IPlayerStringValue mine, IPlayerStringValue theirs)
    {
        var (known, other) = (new StringValueIntListWrapper { PlayerValue = mine }, new StringValueIntListWrapper { PlayerValue = theirs });
        // A list that is null there adds nothing.
        known.InsertInOrder(other.Value ?? [], removeAnyNotInList: null);
        return true;
    }

    private static bool JoinResults(ILargeStringOrJson mine, ILargeStringOrJson theirs, bool preferTheirs)
    {
        // Only here does the preference count; the other rules give the same result whichever save
        // is newer.
        mine.Value = TrackInfoPlayerStats.Merge(mine.Value, theirs.Value, preferTheirs);
        return true;
    }
}
