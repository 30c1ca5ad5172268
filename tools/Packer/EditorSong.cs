/*
 * Turns one saved song of the editor into a folder of a pack. Take opens the file, then Read picks
 * the usable charts and collects them with their clips, music and cover in _assets and _copies,
 * and Write puts those two lists on disk. Missing pieces are refused in Read, before the pack is
 * touched. The GUID of the song is taken from an earlier import if there was one, and those of the
 * other files are derived from it and their names, so references can be set before a file exists
 * and stay valid when the song is imported again.
 */
using System.Security.Cryptography;
using System.Text;
using Zelk.Backgrounds;
using Zelk.Playback;

namespace Packer;

/// <summary>
/// Makes a song of the chart editor one of a pack: a folder of its name with its charts, its music and its cover. What lies in the
/// player's folders is only read.
/// </summary>
internal sealed class EditorSong
{
    private const string InfoName = "Song";

    /// <summary>After the songs of the game, and by title among others.</summary>
    private const int Order = 1000;

    /// <summary>Where own songs play that name no world.</summary>
    private const string UsualWorld = "6f1c2a90e3b74d51a8c0b1d2e3f40004";

    private readonly MultiAssetSaveFile _file;

    /// <summary>Its folders for songs, music and pictures lie side by side.</summary>
    private readonly string _data;

    private readonly string _folder;
    private readonly string _guid;
    /// <summary>
    /// The name serves as file name and as source of the GUID, so two entries must not share one.
    /// </summary>
    private readonly List<(string Name, DataAsset Asset)> _assets = [];
    private readonly List<(string Name, string Path)> _copies = [];
    /// <summary>
    /// Asset names of clips in the order they were first met; the place in this list gives the
    /// number in the file name.
    /// </summary>
    private readonly List<string> _clips = [];

    private EditorSong(string path, string pack)
    {
        // Two steps up from the file: /home/Songs/Tune.x gives /home. Take makes the path absolute
        // first, so that there are folders to go up.
        _data = Path.GetDirectoryName(Path.GetDirectoryName(path)) ?? "";
        var name = Path.GetFileNameWithoutExtension(path);
        // The name becomes a folder in the pack, so it is tested before it is joined to a path.
        if (!FileUtils.IsFileName(name)) throw new InvalidDataException("this is no name for a song.");
        _folder = Path.Combine(pack, name);
        // Must be read before Write replaces the file. Only a first import, or an unreadable file,
        // gets a new GUID.
        _guid = PackFiles.ReadGuid(Path.Combine(_folder, InfoName + ".json")) ?? PackFiles.NewGuid();
        _file = new MultiAssetSaveFile(path, create: false);
    }

    /// <exception cref="InvalidDataException">It can't become one, and nothing was written.</exception>
    public static void Take(string path, string pack)
    {
        if (!File.Exists(path)) throw new InvalidDataException("there is no such file.");
        foreach (var type in (Type[])[typeof(TrackInfo), typeof(TrackData), typeof(ClipInfo)])
            SaveableEngineObjectStoredInFile.RegisterSavableEngineObjectType(type);
        var song = new EditorSong(Path.GetFullPath(path), pack);
        song.Read();
        song.Write();
    }

    /// <summary>
    /// Changes the loaded objects in memory and fills the two lists; the disk is left alone.
    /// </summary>
    private void Read()
    {
        if (!_file.IsDataReady || _file.IsVersionBefore) throw new InvalidDataException("it is damaged. Does the game still open it? Then save it there.");
        var info = _file.AllEngineObjects.Where(static asset => asset.ObjectType == typeof(TrackInfo)).Select(static asset => asset.Value).OfType<TrackInfo>()
            .FirstOrDefault() ?? throw new InvalidDataException("there is no song in it.");
        // Only the first chart of each difficulty is taken, because the difficulty names the file
        // and its GUID. References that lead to nothing in the file drop out.
        var charts = (info.difficulties ?? []).Where(static reference => reference is { Active: true })
            .Select(reference => Find<TrackData>(reference.assetName)).OfType<TrackData>()
            .Where(static chart => chart.NoteCount > 0).DistinctBy(static chart => chart.difficultyType).ToList();
        if (charts.Count == 0) throw new InvalidDataException("it has no notes, or all its difficulties are switched off.");
        foreach (var chart in charts)
        {
            // Evaluated at once by the collection expression, so the clips are in _assets before
            // their chart. Charts that share a clip get the same GUID.
            chart.clipInfoAssetReferences = [.. chart.clipInfoAssetReferences.Select(TakeClip)];
            if (!chart.backgroundId.IsValid) chart.backgroundId = new BackgroundId(UsualWorld);
            _assets.Add((chart.difficultyType.ToString(), chart));
        }
        // The list is made anew from the charts that were kept, with the same GUIDs that Write
        // will give their files.
        info.difficulties = [.. charts.Select(chart => new TrackDataAssetReference { m_guid = GuidOf(chart.difficultyType.ToString()) })];
        info.trackOrder = Order;
        // Only a cover named by its file is copied. One that already has a GUID keeps its
        // reference.
        if (info.albumArtReference is { m_guid: null or "", assetName: { Length: > 0 } cover })
            info.albumArtReference = new Texture2DAssetReference { m_guid = Copy("Cover", ExternalTexture2DAsset.FolderName, cover, ExternalTexture2DAsset.GetPreferredFilePathWithExtension) };
        _assets.Add((InfoName, info));
    }

    private ClipInfoAssetReference TakeClip(ClipInfoAssetReference reference)
    {
        if (reference.m_guid.IsNotNullOrEmpty()) return new ClipInfoAssetReference { m_guid = reference.m_guid };
        // Asked before the name is added, since afterwards each clip would look known and none
        // would be stored.
        var isKnown = _clips.Contains(reference.assetName);
        if (!isKnown) _clips.Add(reference.assetName);
        // The first clip gives 0 + 1 and becomes “Clip”, the second “Clip 2”. Its music takes the
        // same number, as “Music 2”.
        var number = _clips.IndexOf(reference.assetName) + 1;
        var name = Number("Clip", number);
        if (!isKnown)
        {
            var clip = Find<ClipInfo>(reference.assetName) ?? throw new InvalidDataException("the tempo of its music is missing.");
            if (clip.clipAssetReference is { m_guid: null or "", assetName: var music })
                clip.clipAssetReference = new AudioClipAssetReference
                {
                    m_guid = Copy(Number("Music", number), ExternalAudioClipAsset.CustomAudioClipFolderName, music, ExternalAudioClipAsset.GetPreferredFilePathWithExtension),
                };
            _assets.Add((name, clip));
        }
        return new ClipInfoAssetReference { m_guid = GuidOf(name) };
    }

    /// <summary>
    /// Null for a missing name or key. Read then skips the chart, while TakeClip refuses the song.
    /// </summary>
    private T? Find<T>(string? name) where T : DataAsset =>
        name != null && _file.HasEngineObjectValueForKey(name) ? _file.GetAsset<T>(name) : null;

    /// <returns>The GUID that the copy will have.</returns>
    private string Copy(string name, string folder, string? original, Func<string, string?> find)
    {
        // The stored name goes to the finder joined to its folder, and the finder gives the path
        // of the real file. Nothing is copied yet, only noted for Write.
        if (!FileUtils.IsFileName(original) || find(Path.Combine(_data, folder, original)) is not { Length: > 0 } path)
            throw new InvalidDataException($"“{original}” is missing in {Path.Combine(_data, folder)}.");
        _copies.Add((name, path));
        return GuidOf(name);
    }

    private void Write()
    {
        Directory.CreateDirectory(_folder);
        foreach (var (name, asset) in _assets) ContentWriter.Write(Path.Combine(_folder, name + ".json"), GuidOf(name), asset);
        // The pattern “Cover.*” also removes the GUID file beside an old copy, such as
        // Cover.jpg.json, and WriteGuid then makes one for the new copy. “Music.*” does not touch
        // “Music 2.ogg”.
        foreach (var (name, path) in _copies)
        {
            // It may have been of another kind before.
            foreach (var old in Directory.GetFiles(_folder, name + ".*")) File.Delete(old);
            var copy = Path.Combine(_folder, name + Path.GetExtension(path).ToLowerInvariant());
            File.WriteAllBytes(copy, File.ReadAllBytes(path));
            PackFiles.WriteGuid(copy, GuidOf(name));
        }
    }

    /// <summary>All follow from that of the song, which stays.</summary>
    private string GuidOf(string name) =>
        name == InfoName ? _guid : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{_guid}/{name}")));

    /// <summary>
    /// The first has no number, so a song with one clip gets plain names.
    /// </summary>
    private static string Number(string name, int number) => number == 1 ? name : $"{name} {number}";
}
