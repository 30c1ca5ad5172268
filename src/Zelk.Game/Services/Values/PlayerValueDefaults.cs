/*
 * Holds the registered defaults by key in two shared dictionaries. A static reset empties both, so
 * defaults have to be registered again after it.
 */
namespace Zelk.Services;

/// <summary>What a stored value reads before anybody has set it.</summary>
public static class PlayerValueDefaults
{
    public static readonly Dictionary<string, int> IntDefaults = [];
    public static readonly Dictionary<string, string> StringDefaults = [];

    static PlayerValueDefaults() => StaticState.OnReset(static () =>
    {
        IntDefaults.Clear();
        StringDefaults.Clear();
    });

    /// <summary>
    /// A key without an entry reads 0, just like one whose registered default is 0.
    /// </summary>
    public static int GetDefaultInt(string? key) => key == null ? 0 : IntDefaults.GetValueOrDefault(key);

    public static string? GetDefaultString(string? key) => key == null ? null : StringDefaults.GetValueOrDefault(key);

    public static int GetDefault(IIntValue? value) => GetDefaultInt(value?.Key);

    public static string? GetDefault(IPlayerStringValue? value) => GetDefaultString(value?.Key);
}
