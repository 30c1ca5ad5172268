namespace Zelk.Services;

/// <summary>
/// The player as their platform knows them: it signs them in, keeps their achievements, and their save follows them to other
/// devices. It takes the place of the provider that keeps all on this device.
/// </summary>
public sealed partial class Player_GooglePlay : EngineBaseProvider, ISocialProvider, ILocaleService, IWebService
{
    private DeviceValuesSaveDataFile _dataOffline = null!;
    private CloudSaveDataStore? _cloudSaveDataStore;

    public Player_GooglePlay() => achievements = new(definition => new PlayerAchievement(definition, this));

    public int Priority => 2;

    public string? _serviceName { get; set; }

    public bool RequiresDataStore => false;

    public bool IsSignedIn => LocalPlayer != null;

    public SupportedLanguage CurrentLanguage => TranslationSystem.GetSupportedLanguageFromSystemLanguage(App.SystemLanguage);

    private static IPlatformGames? Games => OnlineServices.Games;

    private static IPlatformPlayer? LocalPlayer => Games?.LocalPlayer;

    public bool InitService()
    {
        if (Games == null) return false;
        InitDataService();
        _ = SignIn(isSilent: true);
        return true;
    }

    public void UpdateService()
    {
        SendLoadedImageRequest();
        UpdateDataService();
        InitAchievements();
        if (PlayerServiceManager.CanWriteToDisk) WriteToDiskIfDirty(force: false);
    }

    public void ShutdownService() => WriteToDiskIfDirty(force: true);

    public void Login(Action<PSMLoginResult>? callback) => _ = SignIn(isSilent: false);

    public void Logout()
    {
    }

    public void SetDisplayName(string? displayName)
    {
    }

    public string? GetDisplayName() => LocalPlayer?.DisplayName;

    public override string GetUserUID() => LocalPlayer?.Id ?? "";

    /// <summary>Nothing is said when it fails: everything goes on here, and the player can try again.</summary>
    private static async Task SignIn(bool isSilent)
    {
        try
        {
            if (!await Games!.SignIn(isSilent) || OnlineServices.Boards is not { } boards) return;
            await boards.SignIn(await Games.RequestServerAuthCode());
            if (LocalPlayer?.DisplayName is { Length: > 0 } name) await boards.SetPlayerName(name);
        }
        catch (Exception e)
        {
            // What the services say may hold codes and names.
            Log.Warning($"The sign-in did not work: {e.GetType().Name}");
        }
    }
}
