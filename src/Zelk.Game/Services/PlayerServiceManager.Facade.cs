/*
 * Passes requests about accounts, web pages, the save path and leaderboards on to the registered
 * services, so that callers need not know the platform. Some go to the single preferred service,
 * others, such as LogoutAll and IsOverlayOpen, to all that fit. Names and leaderboards need a
 * signed-in player and are looked up through GetPreferredSignedInServiceProvider. Where no service
 * fits, callers get a fallback such as null, false or a failed state.
 */
namespace Zelk.Services;

public sealed partial class PlayerServiceManager
{
    private const string NamelessPlayer = "Anonymous";

    /// <summary>Seconds since the beginning of 1970.</summary>
    public static uint CurrentUnixTime =>
        Instance?.GetPreferredServiceProvider<IProvider>()?.CurrentUnixTime ?? EngineBaseProvider.BaseUnixTime;

    /// <summary>What the platform says; unknown without one that knows.</summary>
    public SupportedLanguage CurrentLanguage =>
        GetPreferredServiceProvider<ILocaleService>()?.CurrentLanguage ?? SupportedLanguage.Unknown;

    public bool IsOverlayOpen
    {
        get
        {
            foreach (var service in GetProviders<ISystemOverlayService>())
                if (service.IsOverlayOpen) return true;
            return false;
        }
    }

    public void Login(Action<PSMLoginResult>? callback) => GetPreferredServiceProvider<IProvider>()?.Login(callback);

    public void Logout() => GetPreferredServiceProvider<IProvider>()?.Logout();

    public void LogoutAll()
    {
        foreach (var provider in GetProviders<IProvider>()) provider.Logout();
    }

    public void SetDisplayName(string? displayName)
    {
        foreach (var provider in GetProviders<IProvider>()) provider.SetDisplayName(displayName);
    }

    /// <summary>
    /// Only the provider preferred at this moment gets the callback, and without one it is dropped.
    /// Services must therefore be registered before this is called; the same holds for the two
    /// methods below.
    /// </summary>
    public void RegisterProviderStoleGameFocusCallback(ProviderTookGameFocus callback) =>
        GetPreferredServiceProvider<IProvider>()?.RegisterProviderStoleGameFocusCallback(callback);

    public void RegisterRichPresenceJoinCallback(RichPresenceJoinCallback callback) =>
        GetPreferredServiceProvider<IProvider>()?.RegisterRichPresenceJoinCallback(callback);

    public void RegisterForNewCommandArguments(NewArgumentsReceivedCallback callback) =>
        GetPreferredServiceProvider<IProvider>()?.RegisterForNewCommandArguments(callback);

    /// <summary>
    /// A null or empty name counts as none, and no second provider is asked for a better one.
    /// </summary>
    public string GetDisplayName() =>
        GetPreferredSignedInServiceProvider<IProvider>()?.GetDisplayName() is { Length: > 0 } name
            ? name
            : NamelessPlayer;

    public string? GetUserUID() => GetPreferredServiceProvider<IProvider>()?.GetUserUID();

    public void OpenURL(string url, bool preferExternal) =>
        GetPreferredServiceProvider<IWebService>()?.OpenURL(url, preferExternal);

    public string? GetSaveDataPath() => GetPreferredServiceProvider<IBaseDataService>()?.GetSaveDataPath();

    public void DownloadLeaderboard(LeaderboardResult leaderboard)
    {
        // Without a service nobody would ever report an outcome, so the request is marked as
        // failed here.
        if (GetPreferredSignedInServiceProvider<ILeaderboardsService>() is { } service)
            service.DownloadLeaderboard(leaderboard);
        else leaderboard.State = LeaderboardResult.RequestState.Failed;
    }

    /// <summary>The highest priority among those with a signed-in player.</summary>
    public T? GetPreferredSignedInServiceProvider<T>() where T : class
    {
        // The list runs from highest to lowest priority, so the first match is the answer. It is
        // not kept as in GetPreferredServiceProvider, because a player may sign in or out while
        // the registered services stay the same. A service that is no IProvider is not found here,
        // as it has no IsSignedIn.
        foreach (var provider in GetProviders<IProvider>())
            if (provider is T found && provider.Priority > int.MinValue && provider.IsSignedIn) return found;
        return null;
    }
}
