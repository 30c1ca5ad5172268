namespace Zelk.Services;

/// <summary>What providers without a platform of their own have in common.</summary>
public abstract class EngineBaseProvider
{
    private const string DeviceIdKey = "DeviceId";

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

    public uint CurrentUnixTime => BaseUnixTime;

    public void OpenURL(string url, bool preferExternal) => FileUtils.OpenURL(url);

    public string GetUserUID() => InstallationId;

    public virtual string? GetSaveDataPath() => Paths.Data;
}
