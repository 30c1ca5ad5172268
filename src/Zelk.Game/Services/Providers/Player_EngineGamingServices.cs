using System.Diagnostics.CodeAnalysis;

namespace Zelk.Services;

/// <summary>Common tables for all players, where there is a service for them.</summary>
public sealed partial class Player_EngineGamingServices : EngineBaseProvider, ISocialProvider, ILeaderboardServiceWithErrorResolution
{
    public int Priority => 1;

    public string? _serviceName { get; set; } = nameof(Player_EngineGamingServices);

    public bool RequiresDataStore => false;

    /// <summary>The platform's player is handed on by its provider: there is no sign-in here.</summary>
    public bool IsSignedIn => Boards?.PlayerId != null;

    /// <summary>Whoever has not signed in has no part in the tables, and can do that now.</summary>
    public bool ErrorOccuredRequiringUserAction => !IsSignedIn && OnlineServices.Games != null;

    public bool IsResolvingError => false;

    /// <summary>Who has refused is not asked again and again.</summary>
    public bool AttemptResolutionOnMenuOpen => false;

    private static IOnlineBoards? Boards => OnlineServices.Boards;

    public bool InitService()
    {
        if (Boards is not { } boards) return false;
        _ = Try(boards.Initialize);
        return true;
    }

    public void UpdateService()
    {
    }

    public void ShutdownService()
    {
    }

    public void OnUserRequestedErrorResolution() => PlayerServiceManager.Instance?.Login(null);

    public string? GetDisplayName() => Boards?.PlayerName;

    public override string? GetUserUID() => Boards?.PlayerId;

    public void Login(Action<PSMLoginResult>? callback)
    {
    }

    public void Logout()
    {
    }

    public void SetDisplayName(string? displayName)
    {
    }

    public void RequestAvatar(object handle, AvatarSize size, Action<object, Texture?> callback)
    {
    }

    public void GetDisplayNameForUser(object handle, Action<object, string> callback)
    {
    }

    public bool GetUserHandleFromString(string stringifiedUserHandle, [NotNullWhen(true)] out object? handle)
    {
        handle = null;
        return false;
    }
}
