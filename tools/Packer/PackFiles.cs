/*
 * Gives packs their GUIDs, their config and their list of songs. Complete first checks that the
 * folder is a pack or has a song, then lets AddGuid see to each file, and last AddList, whose
 * index needs those GUIDs. It only adds: GUIDs and references that are there stay, so it can be
 * run again after songs were added. Files that exist are edited as text through Change and
 * JsonText, while TryRead gives null for what it can't use, which leaves such files alone.
 * ReadGuid and WriteGuid also serve the import of editor songs.
 */
namespace Packer;

/// <summary>Writes what a pack lacks: identities, by which its files name each other and players' results are kept, and the list of its songs.</summary>
internal static class PackFiles
{
    private const string ConfigFile = PackFolders.ConfigName + ".json", ListFile = "Songs.json";

    private static readonly HashSet<string> RawEndings = new(StringComparer.OrdinalIgnoreCase) { ".png", ".jpg", ".jpeg", ".ogg", ".mp3" };

    /// <summary>
    /// As 32 digits without hyphens, the form that AddGuid and AddList test for.
    /// </summary>
    public static string NewGuid() => Guid.NewGuid().ToString("N");

    public static bool IsRaw(string path) => RawEndings.Contains(Path.GetExtension(path));

    /// <summary>Nothing is written through a link, nor around packs: the game would not find it there.</summary>
    /// <returns>Null where a pack may be made.</returns>
    public static string? FindObstacle(string folder)
    {
        // The folder must not end in a separator, or this name is empty.
        var name = Path.GetFileName(folder);
        if (name == Path.GetFileName(PackFolders.Own)) return $"{name}: this folder is for all packs. Name one in it, such as {name}/Summer.";
        if (!Directory.Exists(folder)) return null;
        if (PackFolders.Read(folder).Fault is { } fault) return $"{fault}";
        // With its own config the folder is a pack, whatever lies deeper. Without one, a config
        // further down means that the folder around a pack was named: for Summer/New/Pack.json the
        // answer points to Summer/New.
        if (File.Exists(Path.Combine(folder, ConfigFile))) return null;
        return Directory.GetFiles(folder, ConfigFile, SearchOption.AllDirectories).Order(StringComparer.Ordinal).FirstOrDefault() is { } inner
            ? $"{name}: the pack lies in {name}/{Path.GetRelativePath(folder, Path.GetDirectoryName(inner)!).Replace('\\', '/')}. Name that folder."
            : null;
    }

    /// <exception cref="InvalidDataException">This is no pack yet, and no song is there that would make it one.</exception>
    public static void Complete(string folder)
    {
        if (!Directory.Exists(folder)) throw new InvalidDataException("there is no such folder.");
        var config = Path.Combine(folder, ConfigFile);
        // Listed before anything is written, so GUID files made in the loop are not visited. A
        // picture sorts before its GUID file, and an existing one that lacks its GUID gets it on
        // its own turn.
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToList();
        // Tested before the first change, so that a folder named by mistake stays as it was.
        if (!File.Exists(config) && !files.Exists(static file => ReadMember(file, "type") == nameof(TrackInfo)))
            throw new InvalidDataException("there is neither a Pack.json nor a song in it. A sound file becomes a song in the game’s chart editor.");
        foreach (var file in files) AddGuid(file);
        AddList(folder, config);
    }

    /// <summary>Null where the file has none, or can't be read.</summary>
    public static string? ReadGuid(string file) => ReadMember(file, "guid");

    /// <summary>That of a picture or a sound stands beside it.</summary>
    public static void WriteGuid(string file, string guid) => File.WriteAllText(file + ".json", $$"""{ "guid": "{{guid}}" }""" + "\n");

    /// <summary>
    /// Null also when the member is there but is no text.
    /// </summary>
    private static string? ReadMember(string file, string name) =>
        TryRead(file) is { } root && root.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;

    /// <summary>Null for what is no JSON, or no object.</summary>
    private static JsonElement? TryRead(string file)
    {
        if (!file.EndsWith(".json") || !File.Exists(file)) return null;
        try
        {
            using var json = JsonText.Parse(File.ReadAllText(file));
            // The clone outlives the document, which is disposed on return; the bare element would
            // throw when read later.
            return json.RootElement.ValueKind == JsonValueKind.Object ? json.RootElement.Clone() : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static void AddGuid(string file)
    {
        if (IsRaw(file))
        {
            // Needs no GUID file if it has one, or if its name is itself a GUID.
            if (!File.Exists(file + ".json") && !Guid.TryParseExact(Path.GetFileNameWithoutExtension(file), "N", out _)) WriteGuid(file, NewGuid());
            return;
        }
        if (TryRead(file) is not { } root) return;
        var isConfig = Path.GetFileName(file) == ConfigFile;
        // Only the config, content with a type and the GUID files of pictures and sounds get one.
        // Other JSON in the folder is left alone.
        if (!root.TryGetProperty("guid", out _) && (isConfig || root.TryGetProperty("type", out _) || IsRaw(file[..^".json".Length])))
            Change(file, static text => JsonText.AddFirst(text, $"\"guid\": \"{NewGuid()}\""));
        // Still asks the content read before the first change, which is enough, as only the GUID
        // was added. Change reads the file again, so both entries stay and the type lands above
        // the GUID.
        if (isConfig && !root.TryGetProperty("type", out _)) Change(file, static text => JsonText.AddFirst(text, $"\"type\": \"{nameof(DLCConfig)}\""));
    }

    private static void AddList(string folder, string config)
    {
        var items = new ContentIndex(folder).Items;
        var songs = items.Where(static item => item.Type == nameof(TrackInfo)).Select(static item => item.Guid).ToList();
        // A pack without songs gets neither config nor list.
        if (songs.Count == 0) return;
        if (!File.Exists(config)) File.WriteAllText(config, $$"""
            {
              "type": "{{nameof(DLCConfig)}}",
              "guid": "{{NewGuid()}}",
              "data": {}
            }

            """);
        if (TryRead(config) is not { } root) return;
        string? guid;
        // A reference that is already there is followed and not replaced, even if no GUID can be
        // read from it; the GUID is then null and no list is written below.
        if (root.TryGetProperty("data", out var data) && data.ValueKind == JsonValueKind.Object && data.TryGetProperty("trackListAssetReference", out var named))
            guid = named.ValueKind == JsonValueKind.Object && named.TryGetProperty("m_guid", out var value) ? value.ToString() : null;
        else
        {
            // A list that lies in the pack already is preferred to a new one.
            guid = items.FirstOrDefault(static item => item.Type == nameof(TrackList))?.Guid ?? NewGuid();
            Change(config, text => JsonText.AddLast(text, $$"""
                "trackListAssetReference": { "m_guid": "{{guid}}" }
                """, "data"));
        }
        // The list may lie anywhere in the pack under any name. If the index has none with this
        // GUID, it is looked for, or made, as Songs.json beside the config.
        var list = items.FirstOrDefault(item => item.Guid == guid && item.Type == nameof(TrackList)) is { } known
            ? Path.Combine(folder, known.Path + ".json")
            : Path.Combine(folder, ListFile);
        if (!File.Exists(list) && Guid.TryParseExact(guid, "N", out _)) File.WriteAllText(list, $$"""
            {
              "type": "{{nameof(TrackList)}}",
              "guid": "{{guid}}",
              "data": {}
            }

            """);
        // A file at this place with another GUID is not the list the config names, so it gets no
        // songs.
        if (TryRead(list) is not { } content || ReadGuid(list) != guid) return;
        // With A in the list and A, B, C in the pack, B and C are added behind A, so an order set
        // by hand stays. Each turn reads the file again and so keeps the entry before.
        foreach (var song in songs.Except(FindGuids(content)))
            Change(list, text => JsonText.AddLast(text, $$"""{ "m_guid": "{{song}}" }""", "data", "tracks"));
    }

    /// <summary>
    /// Empty when the list has no tracks yet; AddLast then adds the missing members.
    /// </summary>
    private static IEnumerable<string> FindGuids(JsonElement list) =>
        list.TryGetProperty("data", out var data) && data.ValueKind == JsonValueKind.Object && data.TryGetProperty("tracks", out var songs)
            ? PackReferences.Read(songs)
            : [];

    /// <summary>
    /// The new text is complete before the file is written, so a failed edit leaves the old one.
    /// The exception is thrown again with the file name, which JsonText does not know.
    /// </summary>
    private static void Change(string file, Func<string, string> change)
    {
        try
        {
            SafeFile.Write(file, change(File.ReadAllText(file)));
        }
        catch (FormatException e)
        {
            throw new FormatException($"in {Path.GetFileName(file)}, {e.Message}");
        }
    }
}
