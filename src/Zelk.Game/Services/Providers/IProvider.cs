namespace Zelk.Services;

/// <summary>Knows the player as one platform does.</summary>
public interface IProvider : IServiceWithStates
{
    bool IsSignedIn { get; }

    uint CurrentUnixTime { get; }

    /// <summary>The callback hears of the outcome, now or later.</summary>
    void Login(Action<PSMLoginResult>? callback);

    void Logout();

    void SetDisplayName(string? displayName);

    /// <summary>None without a signed-in player.</summary>
    string? GetDisplayName();

    /// <summary>Stays the same for a player, or for a device without one.</summary>
    string? GetUserUID();

    void RegisterProviderStoleGameFocusCallback(ProviderTookGameFocus callback);

    void RegisterRichPresenceJoinCallback(RichPresenceJoinCallback callback);

    void RegisterForNewCommandArguments(NewArgumentsReceivedCallback callback);
}
