using System.Text;

namespace Packer;

/// <summary>Adds to a file that somebody has written by hand: all that stands there stays, with its order, its spaces and its comments.</summary>
internal static class JsonText
{
    private static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <exception cref="JsonException">It is no JSON, or has texts that are none, such as half a character.</exception>
    public static JsonDocument Parse(string text)
    {
        var json = JsonDocument.Parse(text, Lenient);
        try
        {
            using var writer = new Utf8JsonWriter(Stream.Null);
            json.RootElement.WriteTo(writer);
            return json;
        }
        catch (InvalidOperationException e)
        {
            json.Dispose();
            throw new JsonException(e.Message);
        }
    }

    /// <param name="entry">Such as "name": "value".</param>
    public static string AddFirst(string text, string entry)
    {
        var (start, _, isEmpty) = Find(Encoding.UTF8.GetBytes(text), []);
        return Insert(text, start, isEmpty ? $"\n  {entry}\n" : $"\n  {entry},");
    }

    /// <param name="path">The members that lead to the object or list that gets the entry; what is missing of them is added.</param>
    public static string AddLast(string text, string entry, params string[] path)
    {
        for (var i = 0; i < path.Length; i++)
            if (Find(Encoding.UTF8.GetBytes(text), path[..(i + 1)]).Start < 0)
            {
                var isList = i == path.Length - 1 && !entry.StartsWith('"');
                text = AddLast(text, $"\"{path[i]}\": {(isList ? "[]" : "{}")}", path[..i]);
            }
        var bytes = Encoding.UTF8.GetBytes(text);
        var (start, end, isEmpty) = Find(bytes, path);
        if ((bytes[start - 1] == '{') != entry.StartsWith('"'))
            throw new FormatException($"“{string.Join('/', path)}” should be {(entry.StartsWith('"') ? "in braces: { }" : "a list: [ ]")}.");
        var line = $"\n{new string(' ', 2 * (path.Length + 1))}{entry}";
        return isEmpty ? Insert(text, start, $"{line}\n{new string(' ', 2 * path.Length)}") : Insert(text, end, $",{line}");
    }

    /// <returns>Behind the bracket and behind the last entry, in bytes; -1 for one that is not there.</returns>
    private static (int Start, int End, bool IsEmpty) Find(byte[] text, ReadOnlySpan<string> path)
    {
        var reader = new Utf8JsonReader(text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        reader.Read();
        foreach (var name in path)
        {
            var isFound = false;
            while (!isFound && reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                isFound = reader.ValueTextEquals(name);
                reader.Read();
                if (!isFound) reader.Skip();
            }
            if (!isFound) return (-1, -1, false);
        }
        if (reader.TokenType is not (JsonTokenType.StartObject or JsonTokenType.StartArray))
            throw new FormatException($"“{string.Join('/', path.ToArray())}” can’t hold anything.");
        var start = (int)reader.BytesConsumed;
        var end = start;
        while (reader.Read() && reader.TokenType is not (JsonTokenType.EndObject or JsonTokenType.EndArray))
        {
            if (reader.TokenType == JsonTokenType.PropertyName) reader.Read();
            reader.Skip();
            end = (int)reader.BytesConsumed;
        }
        return (start, end, end == start);
    }

    private static string Insert(string text, int place, string addition)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        return Encoding.UTF8.GetString(bytes.AsSpan(0, place)) + addition + Encoding.UTF8.GetString(bytes.AsSpan(place));
    }
}
