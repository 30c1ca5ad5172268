namespace Zelk.Services;

/// <summary>What a stored value reads before anybody has set it.</summary>
public static class PlayerValueDefaults
{
    public static readonly Dictionary<string, int> IntDefaults = [];

    static PlayerValueDefaults() => StaticState.OnReset(IntDefaults.Clear);

    public static int GetDefaultInt(string key) => IntDefaults.GetValueOrDefault(key);
}
