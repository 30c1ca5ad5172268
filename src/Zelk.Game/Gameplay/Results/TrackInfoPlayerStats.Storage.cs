/*
 * Turns the statistics of a song into JSON text and back, and connects them to the player's
 * storage. UpdateFromSave fetches the text and hands it to Parse only if it differs from the last
 * one known; Serialize goes the other way and has to follow a change to the fields, or the next
 * differing text replaces it. Reading takes short and long names, writing uses the short ones, so
 * an old text is converted when it is next written. Members with unknown names are carried through
 * both ways.
 */
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Zelk.Gameplay;

/// <summary>
/// One text for each song, with the short names of the fields as keys. Older texts have long ones. A part that cannot
/// be read counts as empty, and all the rest is kept.
/// </summary>
public sealed partial class TrackInfoPlayerStats
{
    private const string OtherVersions = "others";

    private static JsonWriterOptions Plain => new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// Every name that Parse reads has to stand here, the long ones too. A name left out would also
    /// land in _unknownMembers, and Write would put it into the text a second time, or keep an old
    /// long name beside its short one.
    /// </summary>
    private static readonly string[] KnownMembers =
    [
        "scores", "streaks", "tries", "wins", "fails", "fav", "bExp", "hist", "performances", "lptcc", "bestScoresForDifficulty",
        "bestStreakForDifficulty", "timesAttemptedDifficulty", "timesCompletedDifficulty", "isFavourite", "bonusExpAwarded",
    ];

    /// <summary>
    /// The text last parsed or written, which spares parsing it again. It is null at first, so even
    /// an empty save differs from it and gets parsed once.
    /// </summary>
    private string? _serializedString;

    /// <summary>What a later version of the game has noted down.</summary>
    private Dictionary<string, object?> _unknownMembers = [];

    private void UpdateFromSave()
    {
        var text = PlayerServiceManager.Instance?.GetExistingJsonValueOrNull(_key)?.Value ?? "";
        if (text != _serializedString) Parse(text);
    }

    private void Parse(string text)
    {
        _serializedString = text;
        // The cached answer rests on scores and tries, which are replaced below.
        _hasUnlockedZiriZu = null;
        JsonObjectUtils.TryParse(text, out var json);
        scores = ReadArray(json, "scores", "bestScoresForDifficulty", ReadIntValue);
        streaks = ReadArray(json, "streaks", "bestStreakForDifficulty", ReadIntValue);
        tries = ReadArray(json, "tries", "timesAttemptedDifficulty", ReadInt);
        wins = ReadArray(json, "wins", "timesCompletedDifficulty", ReadInt);
        fails = ReadArray(json, "fails", null, ReadInt);
        fav = ReadInt(json.GetObj("fav", "isFavourite"));
        bExp = ReadInt(json.GetObj("bExp", "bonusExpAwarded"));
        hist = ReadArray(json, "hist", null, ReadHistory);
        performances = ReadArray(json, "performances", null, ReadStringValue);
        lptcc = ReadInt(json.GetObj("lptcc"));
        // The parsed object can be null here, which leaves no unknown members.
        _unknownMembers = (json ?? []).Where(static member => !KnownMembers.Contains(member.Key)).ToDictionary();
    }

    private void Serialize()
    {
        // The fields and this text agree from here on, so reading the same text back from storage
        // does not parse it.
        _serializedString = ToText();
        _hasUnlockedZiriZu = null;
        if (PlayerServiceManager.Instance?.GetLargeStringOrJson(_key) is { } storage) storage.Value = _serializedString;
    }

    private string ToText()
    {
        using var stream = new MemoryStream();
        // The writer has to be disposed before the buffer is read, as it passes its last bytes to
        // the stream only then. The buffer can be longer than what was written, so the stream's
        // length sets the end.
        using (var json = new Utf8JsonWriter(stream, Plain)) Write(json);
        return Encoding.UTF8.GetString(stream.GetBuffer(), 0, (int)stream.Length);
    }

    private void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        WriteArray(json, "scores", scores, WriteIntValue);
        WriteArray(json, "streaks", streaks, WriteIntValue);
        WriteArray(json, "tries", tries, static (json, value) => json.WriteNumberValue(value));
        WriteArray(json, "wins", wins, static (json, value) => json.WriteNumberValue(value));
        WriteArray(json, "fails", fails, static (json, value) => json.WriteNumberValue(value));
        json.WriteNumber("fav", fav);
        json.WriteNumber("bExp", bExp);
        WriteArray(json, "hist", hist, WriteHistory);
        WriteArray(json, "performances", performances, static (json, value) =>
        {
            json.WriteStartObject();
            json.WriteString("v", value.v ?? "");
            json.WriteNumber("c", value.c);
            json.WriteEndObject();
        });
        json.WriteNumber("lptcc", lptcc);
        foreach (var (name, value) in _unknownMembers)
        {
            // These come after the known members; their names cannot clash, since Parse took out
            // all that are in KnownMembers.
            json.WritePropertyName(name);
            JsonSerializer.Serialize(json, value);
        }
        json.WriteEndObject();
    }

    private static void WriteArray<T>(
        Utf8JsonWriter json, string name, IReadOnlyList<T> values, Action<Utf8JsonWriter, T> write)
    {
        json.WriteStartArray(name);
        foreach (var value in values) write(json, value);
        json.WriteEndArray();
    }

    private static void WriteIntValue(Utf8JsonWriter json, Versioned<int> value)
    {
        json.WriteStartObject();
        json.WriteNumber("v", value.v);
        json.WriteNumber("c", value.c);
        // Earlier versions are written in the same form, one level down, and left out where there
        // are none.
        if (value.others != null) WriteArray(json, OtherVersions, value.others, WriteIntValue);
        json.WriteEndObject();
    }

    private static void WriteHistory(Utf8JsonWriter json, Versioned<History> value)
    {
        json.WriteStartObject();
        json.WriteNumber("c", value.c);
        // No history is written as an empty list, which ReadHistory turns back into null.
        WriteArray(json, "h", value.v?.Entries ?? [], static (json, text) => json.WriteStringValue(text));
        if (value.others != null) WriteArray(json, OtherVersions, value.others, WriteHistory);
        json.WriteEndObject();
    }

    /// <summary>
    /// The position in the array is the difficulty's save index, so an unreadable element must keep
    /// its place: if the second of three numbers fails, it becomes 0 and the third stays at index
    /// 2. Anything but a list gives an empty array.
    /// </summary>
    private static T[] ReadArray<T>(
        Dictionary<string, object?>? json, string name, string? oldName, Func<object?, T> read) =>
        json.GetObj(name, oldName) is List<object?> values ? [.. values.Select(read)] : [];

    /// <summary>A number that cannot be read is 0: it costs itself only.</summary>
    private static int ReadInt(object? value)
    {
        // Only these three failures of conversion count as 0; other exceptions go on to the
        // caller.
        try
        {
            return JsonObjectUtils.GetInt(value);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            return 0;
        }
    }

    private static Versioned<int> ReadIntValue(object? value)
    {
        var json = value as Dictionary<string, object?>;
        // A missing list stays null rather than empty, because Versioned.For takes a slot as
        // unused, and free for any version, only if others is null and the value is 0.
        return new()
        {
            v = ReadInt(json.GetObj("valueForDifficulty", "v")),
            c = ReadInt(json.GetObj("compatibilityVersion", "c")),
            others = json.GetObj(OtherVersions) == null ? null : ReadArray(json, OtherVersions, null, ReadIntValue),
        };
    }

    private static VersionedStringValueForDifficulty ReadStringValue(object? value)
    {
        var json = value as Dictionary<string, object?>;
        return new()
        {
            v = JsonObjectUtils.GetString(json.GetObj("valueForDifficulty", "v")),
            c = ReadInt(json.GetObj("compatibilityVersion", "c")),
        };
    }

    private static Versioned<History> ReadHistory(object? value)
    {
        var json = value as Dictionary<string, object?>;
        // An empty list becomes null, not an empty History: GetBestPerformance takes the entry at
        // BestIndex from any history it finds, and that index is -1 without entries.
        return new()
        {
            c = ReadInt(json.GetObj("c")),
            v = json.GetObj("h") is List<object?> { Count: > 0 } entries ? new History(entries.ConvertAll(JsonObjectUtils.GetString)) : null,
            others = json.GetObj(OtherVersions) == null ? null : ReadArray(json, OtherVersions, null, ReadHistory),
        };
    }
}
