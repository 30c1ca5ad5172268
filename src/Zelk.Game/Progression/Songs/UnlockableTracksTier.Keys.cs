/*
 * Splits the songs at the end of the primary track list into tiers, and tells which of them a key
 * opens. The tiers are built on the first read that finds the list and its song data loaded; reads
 * before that find none and try again. What follows from the player's unlocked songs is cached
 * beside them and renewed when that list's ChangeCount differs. UnlockTrack asks CanTriggerUnlock
 * and then enters the song in the list, which in turn can make the next tier available.
 */
namespace Unlocks;

/// <summary>Which songs open with keys, and which of them a key opens now.</summary>
public sealed partial class UnlockableTracksTier
{
    private static readonly List<UnlockableTracksTier> _trackTiers = [];
    private static readonly HashSet<int> s_allUnlockableTracks = [];
    private static readonly Dictionary<int, int> s_tierForUnlockableTrack = [];
    private static int s_cachedPlayerStateChangeCount, s_cachedHighestAvailableTier;
    private static int? s_lockedTrackCount;

    /// <summary>
    /// These go together: tiers left behind would stop a rebuild, and an old change count could
    /// keep the old tier and locked count.
    /// </summary>
    static UnlockableTracksTier() => StaticState.OnReset(static () =>
    {
        _trackTiers.Clear();
        s_allUnlockableTracks.Clear();
        s_tierForUnlockableTrack.Clear();
        (s_cachedPlayerStateChangeCount, s_cachedHighestAvailableTier, s_lockedTrackCount) = (0, 0, null);
    });

    /// <summary>None until all songs are known: whoever took a part for the whole would close songs that are paid for.</summary>
    public static IReadOnlyList<UnlockableTracksTier> TrackTiers
    {
        get
        {
            BuildTiersOnce();
            return _trackTiers;
        }
    }

    /// <summary>The numbers of all songs that are closed at first.</summary>
    public static HashSet<int> AllUnlockableTracks
    {
        get
        {
            BuildTiersOnce();
            return s_allUnlockableTracks;
        }
    }

    public static int HighestAvailableTier
    {
        get
        {
            UpdatePlayerState();
            return s_cachedHighestAvailableTier;
        }
    }

    /// <summary>None while it is not known.</summary>
    public static int? LockedTrackCount
    {
        get
        {
            UpdatePlayerState();
            return s_lockedTrackCount;
        }
    }

    private static StringValueIntListWrapper? Unlocked => PlayerSettingsData.Instance?.UnlockedTracks;

    public static bool IsTierAvailable(UnlockableTracksTier? tier) => IsTierAvailable(tier?.tierIndex ?? -1);

    /// <summary>
    /// A negative index stands for no tier, which is never closed. Tier 0 is available from the
    /// start, as the highest tier is at least 0.
    /// </summary>
    public static bool IsTierAvailable(int index) => index < 0 || HighestAvailableTier >= index;

    /// <summary>-1 for a song that is never closed.</summary>
    public static int GetTierIndexForTrack(int trackId) =>
        AllUnlockableTracks.Contains(trackId) ? s_tierForUnlockableTrack[trackId] : -1;

    public static UnlockableTracksTier? GetTierForTrack(MetadataHandle? track) =>
        TrackTiers.GetElementOrDefault(GetTierIndexForTrack(track?.TrackInfoMetadata?.trackId ?? 0));

    /// <summary>
    /// Without player settings Contains gives null and not false, so the answer is no. UnlockTrack
    /// relies on this when it uses Unlocked without a check.
    /// </summary>
    public static bool CanTriggerUnlock(int trackId) =>
        AllUnlockableTracks.Contains(trackId) && IsTierAvailable(GetTierIndexForTrack(trackId)) &&
        Unlocked?.Contains(trackId) == false && UnlockProgressionConfig.KeyCount > 0;

    /// <summary>Spends a key on the song.</summary>
    public static bool UnlockTrack(int trackId) => CanTriggerUnlock(trackId) && Unlocked!.InsertInOrder(trackId);

    public static MetadataHandle? GetLastUnlockableTrack() =>
        TrackTiers.Count == 0 ? null : (_trackTiers[^1].itemList.items.LastOrDefault() as ITrackItem)?.Metadata;

    /// <summary>What a player with a key looks for.</summary>
    public static MetadataHandle? GetFirstLockedTrackOrLastUnlockable()
    {
        // Reading the count also builds the tiers, so the field can be used directly below. An
        // unknown count is not above 0 and leads to the last song.
        if (LockedTrackCount > 0)
            foreach (var tier in _trackTiers)
                foreach (var item in tier.itemList.items)
                    if (item is ITrackItem { Metadata: { IsUnlocked: false } song }) return song;
        return GetLastUnlockableTrack();
    }

    private static void BuildTiersOnce()
    {
        if (_trackTiers.Count > 0 || UnlockProgressionConfig.Instance is not { lockedTrackCount: > 0, trackTierCount: > 0 } ladder ||
            TrackListSystem.PrimaryTrackList.Alive() is not { Handles: { Count: > 0 } songs } list || !list.IsDoneLoading()) return;
        // Who hears that songs are loaded may have asked for the tiers meanwhile.
        if (_trackTiers.Count > 0) return;
        var (count, tiers) = (ladder.lockedTrackCount, ladder.trackTierCount);
        var start = songs.Count - count;
        // One song without data puts off the whole build, since Add needs its number. The start is
        // held at 0 because the ladder may ask for more songs than there are.
        for (var i = Math.Max(start, 0); i < songs.Count; i++)
            if (songs[i].TrackInfoMetadata == null) return;

        // A tier's place in the list must equal its tierIndex, for others look tiers up by it.
        for (var i = 0; i < tiers; i++)
        {
            var tier = new UnlockableTracksTier(i);
            // Whole-number division shares out every song without gaps. With 10 songs, 7 of them
            // closed, and 3 tiers, start is 3 and the tiers take 3 to 4, 5 to 6 and 7 to 9.
            for (var at = Math.Max(start + count * i / tiers, 0); at < start + count * (i + 1) / tiers; at++) tier.Add(songs[at]);
            _trackTiers.Add(tier);
        }
    }

    private static void UpdatePlayerState()
    {
        if (TrackTiers.Count == 0 || Unlocked is not { } unlocked ||
            !Utils.UpdateValue(ref s_cachedPlayerStateChangeCount, unlocked.ChangeCount)) return;
        // One open song makes the next tier available: open songs in tiers 0 and 1 give 2, none
        // gives 0. An open song in the last tier gives the number of tiers, one past the last
        // index.
        s_cachedHighestAvailableTier = _trackTiers.FindLastIndex(tier => unlocked.ContainsAny(tier.trackIds)) + 1;
        s_lockedTrackCount = s_allUnlockableTracks.Count - unlocked.Count;
    }

    private void Add(MetadataHandle song)
    {
        var id = song.TrackInfoMetadata!.trackId;
        // Songs without a number and repeated ones are left out. The set and the dictionary must
        // hold the same numbers, as GetTierIndexForTrack reads the dictionary after asking only
        // the set.
        if (id == 0 || !s_allUnlockableTracks.Add(id)) return;
        s_tierForUnlockableTrack[id] = tierIndex;
        itemList.items.Add(song);
        trackIds.Add(id);
    }
}
