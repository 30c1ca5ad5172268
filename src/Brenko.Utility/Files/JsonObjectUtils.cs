using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Brenko.Utility;

/// <summary>
/// Reads values of a parsed JSON object: a dictionary whose values are null, texts, bools, int, long, double, further
/// dictionaries or lists. What is missing reads as 0, false or empty; GetInt and GetBool throw for what is there but
/// cannot be converted.
/// </summary>
public static class JsonObjectUtils
{
    /// <returns>Whether the text is a sound JSON object. Of a name that stands twice the last value counts.</returns>
    public static bool TryParse(string? json, [NotNullWhen(true)] out Dictionary<string, object?>? obj)
    {
        obj = null;
        // Whoever has nothing stored yet has many of these, and exceptions are slow.
        if (json.IsNullOrEmpty()) return false;
        try
        {
            using var document = JsonDocument.Parse(json);
            obj = ReadValue(document.RootElement) as Dictionary<string, object?>;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // The second is how the parser tells of texts with half characters.
        }

        return obj != null;
    }

    public static int GetInt(object? value) => Convert.ToInt32(value);

    public static int GetInt(this IReadOnlyDictionary<string, object?>? obj, string name) => GetInt(obj.GetObj(name));

    public static bool GetBool(object? value) => Convert.ToBoolean(value);

    public static string GetString(object? value) => value switch
    {
        string text => text,
        bool or int or long or double => value.ToString()!,
        _ => "",
    };

    /// <summary>The value under one name or, when that is absent, under another.</summary>
    public static object? GetObj(this IReadOnlyDictionary<string, object?>? obj, string? name, string? altName = null)
    {
        if (obj == null)
            return null;
        if (name.IsNotNullOrEmpty() && obj.TryGetValue(name, out var value))
            return value;
        return altName.IsNotNullOrEmpty() ? obj.GetValueOrDefault(altName) : null;
    }

    private static object? ReadValue(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => ReadObject(element),
        JsonValueKind.Array => element.EnumerateArray().Select(ReadValue).ToList(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number => ReadNumber(element),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };

    private static Dictionary<string, object?> ReadObject(JsonElement element)
    {
        var obj = new Dictionary<string, object?>();
        foreach (var member in element.EnumerateObject())
            obj[member.Name] = ReadValue(member.Value);
        return obj;
    }

    private static object ReadNumber(JsonElement element)
    {
        if (element.TryGetInt32(out var small))
            return small;
        return element.TryGetInt64(out var large) ? large : element.GetDouble();
    }
}
