/*
 * Finds which stored number stands behind a setting's name at the moment, and makes the enabled
 * options look again when that may have changed. SetupProfilerChangeCallbacks takes over the
 * current menu profile and subscribes; a later profile, headset or save cache event ends in
 * RecheckValues, which walks AllActive. Options join that list in OnEnable and leave it in
 * OnDisable.
 */
namespace Zelk.UI;

/// <summary>One name may stand for several stored numbers: each profile has its own, and so has a headset.</summary>
public sealed partial class ZuNavigableOptionMultiChoice_IntValue
{
    private static readonly IndexedSet<ZuNavigableOptionMultiChoice_IntValue> AllActive = [];
    private static string? _globalOptionalPrefix;

    static ZuNavigableOptionMultiChoice_IntValue() => StaticState.OnReset(static () =>
    {
        AllActive.Clear();
        _globalOptionalPrefix = null;
    });

    /// <summary>
    /// Asks for the headset's number first, then the profile's, then the one under the bare name.
    /// allowCreation matters for that last step only, so a missing prefixed number is passed over.
    /// </summary>
    public static IIntValue? GetValueForName(string? name, bool allowCreation)
    {
        if (name.IsNullOrEmpty() || PlayerServiceManager.Instance is not { } stored) return null;
        var own = XRSystem.Connected && stored.GetPrefixesForKey(name!)?.Contains(XRPlayerSettingsData.Prefix) == true
            ? stored.GetExistingIntValue(XRPlayerSettingsData.Prefix + name)
            : null;
        if (own == null && _globalOptionalPrefix.IsNotNullOrEmpty()) own = stored.GetExistingIntValue(_globalOptionalPrefix + name);
        return own ?? (allowCreation ? stored.GetExistingIntValueOrCreateAsPlayerValue(name) : stored.GetExistingIntValue(name));
    }

    /// <summary>Once: from then on all options speak of the profile that drives the menus.</summary>
    public static void SetupProfilerChangeCallbacks()
    {
        // The event tells of later changes only, so the current profile is taken over by hand.
        OnPlayerProfileChanged(PlayerProfileStore.ActiveMenuProfileIndex);
        PlayerProfileStore.OnMenuProfileChanged += OnPlayerProfileChanged;
        XRSystem.OnConnectionChanged += static _ => RecheckValues();
        PlayerServiceManager.OnSaveDataCacheCleared += RecheckValues;
    }

    public static void OnPlayerProfileChanged(int profileChanged)
    {
        _globalOptionalPrefix = PlayerProfileStore.GetProfile(profileChanged)?.KeyPrefix;
        RecheckValues();
    }

    public static void RecheckValues()
    {
        for (var i = 0; i < AllActive.Count; i++)
        {
            // Otherwise the Value getter would hand SetupValues the number found before the
            // change.
            AllActive[i]._value = null;
            AllActive[i].SetupValues();
        }
    }
}
