using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

public static partial class CollectionUtils
{
    /// <summary>The value stored under a key, made and stored when there is none.</summary>
    public static T GetOrCreateForKey<TKey, T>(this Dictionary<TKey, T> dict, TKey key)
        where TKey : notnull
        where T : class, new()
    {
        dict.GetOrCreateForKey(key, out var value);
        return value;
    }

    /// <summary>The same; true when the value was made now.</summary>
    public static bool GetOrCreateForKey<TKey, T>(this Dictionary<TKey, T> dict, TKey key, out T outValue)
        where TKey : notnull
        where T : class, new()
    {
        if (dict.TryGetValue(key, out outValue!)) return false;

        outValue = new T();
        dict.Add(key, outValue);
        return true;
    }

    [return: NotNullIfNotNull(nameof(defaultVal))]
    public static T? GetValueOrDefault<TKey, T>(this Dictionary<TKey, T>? dict, TKey key, T? defaultVal = default)
        where TKey : notnull => dict != null && dict.TryGetValue(key, out var value) ? value : defaultVal;
}
