namespace Zelk.Services;

/// <summary>What providers have in common. One for another platform only says what is different there.</summary>
public abstract class EngineBaseProvider
{
    private const string DeviceIdKey = "DeviceId";

    protected ProviderTookGameFocus? stoleFocusCallback;
    protected RichPresenceJoinCallback? richPresenceCallback;
    protected NewArgumentsReceivedCallback? newArgumentsCallback;

    public static uint BaseUnixTime => (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Made up at the first start on this device: it says nothing about the device or who uses it.</summary>
    public static string InstallationId
    {
        get
        {
            if (!Preferences.Has(DeviceIdKey)) Preferences.Set(DeviceIdKey, Guid.NewGuid().ToString());
            return Preferences.GetString(DeviceIdKey);
        }
    }

    public virtual uint CurrentUnixTime => BaseUnixTime;

    public virtual void OpenURL(string url, bool preferExternal) => FileUtils.OpenURL(url);

    public virtual string? GetUserUID() => InstallationId;

    public virtual void RegisterProviderStoleGameFocusCallback(ProviderTookGameFocus callback) => stoleFocusCallback += callback;

    public virtual void RegisterRichPresenceJoinCallback(RichPresenceJoinCallback callback) => richPresenceCallback += callback;

    /// <summary>Without any platform they come from who starts the game a second time.</summary>
    public virtual void RegisterForNewCommandArguments(NewArgumentsReceivedCallback callback)
    {
        if (newArgumentsCallback == null) App.ArgumentsReceived += line => newArgumentsCallback?.Invoke((IProvider)this, line, false);
        newArgumentsCallback += callback;
    }

    public virtual string? GetSaveDataPath() => Paths.Data;
}
