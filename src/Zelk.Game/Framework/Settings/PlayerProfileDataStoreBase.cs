namespace Zelk.Framework;

/// <summary>Settings that exist once for each of up to four profiles. The first one's keys have no prefix.</summary>
public abstract class PlayerProfileDataStoreBase<T> : DataStore, ISelectionListItem
    where T : PlayerProfileDataStoreBase<T>, new()
{
    public const int ProfileCount = 4;

    private static readonly T?[] _profiles = new T?[ProfileCount];
    private static readonly List<T> _unprocessedProfiles = [];

    private string _prefix = "";

    static PlayerProfileDataStoreBase() => StaticState.OnReset(static () =>
    {
        Array.Clear(_profiles);
        _unprocessedProfiles.Clear();
    });

    protected PlayerProfileDataStoreBase()
    {
        if (_profiles[0] == null) InitProfile(0);
    }

    /// <summary>Those that were not asked for yet are missing. Asking <see cref="GetProfile"/> makes them.</summary>
    public static IReadOnlyList<T?> Profiles => _profiles;

    public int Index { get; private set; }

    public override string KeyPrefix => _prefix;

    public string? Title => ProfileNameValue.GetValue();

    public Texture2DAssetReference? DisplayTexture => null;

    /// <summary>A profile is in use when it has a name.</summary>
    protected abstract IPlayerStringValue? ProfileNameValue { get; }

    /// <summary>Of the prefix, with a place for the index.</summary>
    protected abstract string PrefixFormat { get; }

    public abstract void OnItemSubmit();

    /// <summary>Null for a number out of range.</summary>
    public static T? GetProfile(int profile)
    {
        if (_profiles[0] == null || (uint)profile >= ProfileCount) return null;
        if (_profiles[profile] is { } known) return known;
        var store = new T();
        store.InitProfile(profile);
        PlayerServiceManager.Instance?.RegisterDataStoreDefaults(store);
        PlayerServiceManager.Instance?.InitDataStore(store);
        return store;
    }

    /// <summary>The first free one behind those in use; null when all are.</summary>
    public static T? CreateNewProfile()
    {
        var profile = GetProfile(CalculateMinProfileCount());
        profile?.ProfileNameValue?.ResetData();
        return profile;
    }

    /// <summary>Up to the last one in use. It asks for no profile, because that would give it a name.</summary>
    public static int CalculateMinProfileCount()
    {
        if (_profiles[0] is not { } first) return 0;
        for (var i = ProfileCount - 1; i > 0; i--)
        {
            var key = string.Format(first.PrefixFormat, i) + first.ProfileNameValue?.Key;
            if (PlayerServiceManager.Instance?.HasText(key) ?? false) return i + 1;
        }
        return 1;
    }

    /// <summary>What the profiles wear is to be checked again.</summary>
    public static void RegisterActiveProfilesForProcessing()
    {
        foreach (var profile in _profiles)
            if (profile != null) _unprocessedProfiles.AddUnique(profile);
    }

    /// <param name="resetInvalidEquips">Takes off what a profile wears and the game no longer has.</param>
    public static void HandleUnprocessedProfiles(Action<int> resetInvalidEquips)
    {
        // Checking one may bring the others into the list.
        for (var i = 0; i < _unprocessedProfiles.Count; i++) resetInvalidEquips(_unprocessedProfiles[i].Index);
        _unprocessedProfiles.Clear();
    }

    private void InitProfile(int index)
    {
        Index = index;
        _prefix = index == 0 ? "" : string.Format(PrefixFormat, index);
        _profiles[index] = (T)this;
        _unprocessedProfiles.AddUnique((T)this);
    }
}
