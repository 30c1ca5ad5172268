namespace Zelk.Services;

/// <summary>What providers without a platform of their own have in common.</summary>
public abstract class EngineBaseProvider
{
    private const string DeviceIdKey = "DeviceId";

    public static uint BaseUnixTime => (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public uint CurrentUnixTime => BaseUnixTime;

    public void OpenURL(string url, bool preferExternal) => FileUtils.OpenURL(url);

    /// <summary>Made up at the first start on this device.</summary>
    public string GetUserUID()
    {
        if (!Preferences.Has(DeviceIdKey)) Preferences.Set(DeviceIdKey, Guid.NewGuid().ToString());
        return Preferences.GetString(DeviceIdKey);
    }

    public virtual string? GetSaveDataPath() => Paths.Data;
}
