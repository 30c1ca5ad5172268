/*
 * Lists the faults of a pack as lines of text and changes nothing in it. FindFaults reads the
 * folder and gives back a single line if that fails; otherwise Check adds to _faults in turn what
 * can't be parsed, what the index and PackFolders found, doubled GUIDs, and then the faults of
 * each text, picture and sound. The tables _items and _lost have to be filled before the texts are
 * checked, because CheckReferences looks up GUIDs in them.
 */
using Zelk.Playback;

namespace Packer;

/// <summary>Finds what the game would refuse, and what players would miss.</summary>
internal sealed class PackCheck
{
    private readonly List<string> _faults = [];
    private readonly ContentIndex _pack;
    /// <summary>
    /// By GUID. Of several items with one GUID, the first stays here and the others are reported.
    /// </summary>
    private readonly Dictionary<string, ContentIndex.Item> _items = [];

    /// <summary>Music and pictures of which only the GUID is left.</summary>
    private readonly Dictionary<string, string> _lost = [];

    private PackCheck(ContentIndex pack) => _pack = pack;

    /// <summary>Each in one line, with the file.</summary>
    public static List<string> FindFaults(string folder)
    {
        var (pack, unreadable) = PackFolders.Read(folder);
        if (pack == null) return [$"{unreadable}"];
        var check = new PackCheck(pack);
        check.Check();
        return check._faults;
    }

    private void Check()
    {
        // Sorted by character codes, so that the faults of the texts come in the same order under
        // any language setting.
        var texts = Directory.GetFiles(_pack.Folder, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToList();
        // IsBroken also reports, so the list is made at once: going through the query again would
        // report each fault again.
        var broken = texts.Where(IsBroken).ToList();
        // A GUID file without its picture or sound: Cover.png.json where Cover.png is gone.
        var lost = texts.Except(broken).Where(static file => PackFiles.IsRaw(file[..^".json".Length]) && !File.Exists(file[..^".json".Length])).ToList();
        foreach (var file in lost)
            if (PackFiles.ReadGuid(file) is { } guid) _lost.TryAdd(guid, Shorten(file)[..^".json".Length]);
        // Faults of broken files were reported by IsBroken, and lost files are reported where
        // something names them. From the others the folder and the separator behind it are cut.
        foreach (var fault in _pack.Faults)
            if (!broken.Concat(lost).Any(file => fault.StartsWith(file))) _faults.Add(fault[(_pack.Folder.Length + 1)..]);
        // A config that can't be parsed has its own line already, so the notice of a missing
        // description is left out. The place loses its first part: “Summer/Tune” becomes “Tune”,
        // and one without a slash stays whole, as -1 + 1 is 0.
        foreach (var fault in PackFolders.FindFaults(_pack))
            if (fault.Notice != Strings.Packs_NotDescribed || !broken.Contains(Path.Combine(_pack.Folder, PackFolders.ConfigName + ".json")))
                _faults.Add($"{fault with { Place = fault.Place[(fault.Place.IndexOf('/') + 1)..] }}");
        foreach (var item in _pack.Items)
            if (!_items.TryAdd(item.Guid, item)) _faults.Add($"{item.Path} has the GUID of {_items[item.Guid].Path}: delete one of them, or its “guid” and run this again.");
        // CheckText parses without a catch, so broken files must stay out.
        foreach (var file in texts.Except(broken)) CheckText(file);
        foreach (var file in Directory.GetFiles(_pack.Folder, "*", SearchOption.AllDirectories).Where(PackFiles.IsRaw)) CheckRaw(file);
        foreach (var song in Directory.GetFiles(_pack.Folder, "*" + CustomSongs.FileEnding, SearchOption.AllDirectories))
            _faults.Add($"{Shorten(song)}: name this song behind the folder, as it lies in “Songs”, to take it into the pack.");
    }

    /// <summary>
    /// With slashes on every system, as CheckText compares the result with the paths of items.
    /// </summary>
    private string Shorten(string file) => Path.GetRelativePath(_pack.Folder, file).Replace('\\', '/');

    private bool IsBroken(string file)
    {
        try
        {
            using var json = JsonText.Parse(File.ReadAllText(file));
            return false;
        }
        catch (JsonException e)
        {
            _faults.Add($"{Shorten(file)}{(e.LineNumber is { } line ? $", line {line + 1}" : "")}: {e.Message.Split(" Path:")[0].Split(" LineNumber:")[0]}");
            return true;
        }
    }

    private void CheckText(string file)
    {
        var path = Shorten(file)[..^".json".Length];
        // GUID files of pictures and sounds, and texts the index does not list, have nothing to
        // check here.
        if (_pack.Items.FirstOrDefault(item => item.Path == path && !PackFiles.IsRaw(file[..^".json".Length])) is not { } item) return;
        using var json = JsonText.Parse(File.ReadAllText(file));
        // Without an object this is an undefined element, which throws when asked for a member;
        // both callees therefore test its kind first.
        var data = json.RootElement.TryGetProperty("data", out var found) && found.ValueKind == JsonValueKind.Object ? found : default;
        foreach (var reference in PackReferences.All.Where(reference => reference.Owner == item.Type)) CheckReferences(path, data, reference);
        if (item.Type is nameof(TrackInfo) or nameof(TrackData) or nameof(ClipInfo) or nameof(TrackList)) CheckValues(path, item.Type, data);
    }

    private void CheckReferences(string path, JsonElement data, PackReferences reference)
    {
        var guids = data.ValueKind == JsonValueKind.Object && data.TryGetProperty(reference.Member, out var named) ? PackReferences.Read(named).ToList() : [];
        if (guids.Count == 0 && reference.IsNeeded) _faults.Add($"{path}: it names no {reference.Word}.");
        // Grouped, so that a missing GUID gives one line however often it is named.
        foreach (var times in guids.GroupBy(static guid => guid))
        {
            // Of a song, the game takes only what lies in the pack itself.
            var type = _items.TryGetValue(times.Key, out var item) ? item.Type
                : reference.Type == nameof(TrackInfo) ? null
                : ContentStore.Find(times.Key) != null || IsMusicOfTheGame(times.Key) ? reference.Type : null;
            // An item of the pack counts with its own type, so a GUID of the wrong kind is missing
            // too. If only its GUID file is left, the path of the lost file is shown instead of
            // the GUID.
            if (type != reference.Type) _faults.Add($"{path}: the {reference.Word} {_lost.GetValueOrDefault(times.Key, times.Key)} is missing.");
            else if (times.Count() > 1) _faults.Add($"{path}: the {reference.Word} {item?.Path ?? times.Key} is named {times.Count()} times.");
        }
    }

    /// <summary>
    /// The GUID may be any text from the pack, so it is tested as a file name before it goes into a
    /// path.
    /// </summary>
    private static bool IsMusicOfTheGame(string guid) =>
        FileUtils.IsFileName(guid) && File.Exists(Path.Combine(Paths.Content, guid + VorbisAudioClip.OGG_VORBIS_FILE_EXTENSION));

    private void CheckValues(string path, string type, JsonElement data)
    {
        // A throwaway asset is filled from the data, to see whether the values fit its type.
        if (data.ValueKind != JsonValueKind.Object || !StoredTypes.TryFind(type, out var known)) return;
        var asset = DataAsset.Create(known);
        try
        {
            ObjectJson.Overwrite(data.GetRawText(), asset);
        }
        catch (FormatException e)
        {
            _faults.Add($"{path}: {e.Message}");
            return;
        }
        if (asset is TrackData { NoteCount: 0 }) _faults.Add($"{path}: it has no notes.");
    }

    private void CheckRaw(string file)
    {
        try
        {
            // Only tried out: the result is dropped, and a failure becomes a fault.
            if (Path.GetExtension(file).ToLowerInvariant() is ".ogg" or ".mp3") AudioDecoder.Open(File.ReadAllBytes(file)).Dispose();
            else PictureData.Decode(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or IOException)
        {
            _faults.Add($"{Shorten(file)}: {e.Message}");
        }
    }
}
