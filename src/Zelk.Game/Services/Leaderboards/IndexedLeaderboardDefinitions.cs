/*
 * Stored table that turns leaderboard keys into the numbers a service uses, and track ids into
 * challenge keys. The lists are what is stored; the two dictionaries are derived from them for
 * lookup. OnAfterDeserialize fills the key lookup at once, while the challenge lookup is built on
 * first use and dropped around each serialization.
 */
namespace Zelk.Services;

/// <summary>The leaderboards of a service that knows them by number, with the scores that are possible on them.</summary>
[StoredType("IndexedLeaderboardDefinitions")]
public sealed class IndexedLeaderboardDefinitions : DataAsset, IStoredCallbacks
{
    public List<int> deletedIds = [];
    public List<ChallengeKeyForTrackId> _challengeKeyForTrackId = [];
    public List<LeaderboardDefinition> leaderboardDefinition = [];

    /// <summary>
    /// Filled only in OnAfterDeserialize: a definition added to the list later is not found by
    /// GetBoardId until that runs again. Of two boards with the same key, the later one wins.
    /// </summary>
    private readonly Dictionary<string, int> _keyToIndexLookup = [];
    private Dictionary<int, string>? _challengeKeyForTrackIdDict;

    /// <summary>Empty for none.</summary>
    public string GetChallengeKeyForTrackId(int trackId)
    {
        // Track ids count from 1, so 0 and negative ids have no key and don't cause the dictionary
        // to be built.
        if (trackId < 1) return "";
        if (_challengeKeyForTrackIdDict == null)
        {
            _challengeKeyForTrackIdDict = [];
            // Assigning through the indexer lets a repeated track id take the last key, where Add
            // would throw.
            foreach (var pair in _challengeKeyForTrackId) _challengeKeyForTrackIdDict[pair.trackId] = pair.challengeKey ?? "";
        }
        return _challengeKeyForTrackIdDict.GetValueOrDefault(trackId, "");
    }

    /// <summary>-1 for one that is not known.</summary>
    public int GetBoardId(string key) => _keyToIndexLookup.GetValueOrDefault(key, -1);

    /// <summary>
    /// The next lookup rebuilds the dictionary from the list, and so picks up pairs that were
    /// edited in between.
    /// </summary>
    public void OnBeforeSerialize() => _challengeKeyForTrackIdDict = null;

    public void OnAfterDeserialize()
    {
        _challengeKeyForTrackIdDict = null;
        foreach (var board in leaderboardDefinition) _keyToIndexLookup[board.key ?? ""] = board.index;
    }

    public struct ChallengeKeyForTrackId
    {
        public int trackId;
        public string? challengeKey;
    }

    public sealed class LeaderboardDefinition : IEquatable<LeaderboardDefinition>
    {
        public int index;
        public bool currentlyInUse;
        public string? key;
        public int maxScore, maxTiebreakScore;
        public TrackData.DifficultyType difficulty;
        public string? isTrackList;
        public bool isLocked;

        /// <summary>The largest number that the leaderboard can hold.</summary>
        public long maxScoreLimit => TrackDataMetadata.GetSaveIntForScore(maxScore, maxTiebreakScore, maxScore, maxTiebreakScore);

        /// <summary>
        /// The fields that make two definitions equal. A null isTrackList counts as an empty one,
        /// but a null key differs from an empty key. isLocked is left out, so boards that differ
        /// only there are equal.
        /// </summary>
        private (int, bool, string?, int, int, TrackData.DifficultyType, string) Identity =>
            (index, currentlyInUse, key, maxScore, maxTiebreakScore, difficulty, isTrackList ?? "");

        public bool Equals(LeaderboardDefinition? other) => other is not null && Identity == other.Identity;

        public override bool Equals(object? obj) => Equals(obj as LeaderboardDefinition);

        /// <summary>
        /// The hash follows fields that can be changed; don't change them while the object is in a
        /// hash set or a dictionary key.
        /// </summary>
        public override int GetHashCode() => Identity.GetHashCode();
    }

    /// <summary>By key, letter by letter.</summary>
    public sealed class LeaderboardKeyComparer : IComparer<LeaderboardDefinition>
    {
        public static readonly LeaderboardKeyComparer Instance = new();

        /// <summary>
        /// Null sorts first: with only a null, 0 - 1 = -1, and two nulls give 0. The ordinal order
        /// puts capitals before small letters, so "B" comes before "a".
        /// </summary>
        public int Compare(LeaderboardDefinition? a, LeaderboardDefinition? b) =>
            a is null || b is null ? (a is null ? 0 : 1) - (b is null ? 0 : 1) : string.CompareOrdinal(a.key, b.key);
    }
}
