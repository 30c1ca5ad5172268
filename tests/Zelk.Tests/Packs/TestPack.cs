/*
 * Builds a complete pack on disk that the packer accepts as it stands, for tests to use or spoil.
 * The constructor copies a song of the game through CopySong and then writes the list, picture,
 * colouring, material and config that refer to it and to each other. The GUIDs it gives come from
 * Guid, which hashes the pack's name with an asset's name. So a file can name another before that
 * one is written, tests can predict a GUID, and packs with different names don't collide.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Zelk.Tests.Packs;

/// <summary>
/// A small pack in a folder: a song of the game under another name, with its own music and its own colouring of the world,
/// and a material for wheels.
/// </summary>
internal sealed partial class TestPack
{
    public const string Title = "Night Road", Material = "Copper";

    /// <summary>
    /// These must agree with the game's content, since CopySong finds the song's folder, title and
    /// music by them.
    /// </summary>
    private const string Like = "FirstRoad", TitleOfLike = "First Road", MusicOfLike = "5b1f0c3a9d7e4c62a8f4e0d1c2b3a401";

    private readonly string _name;

    /// <param name="places">The folder that holds packs.</param>
    public TestPack(string places, string name = "Night")
    {
        // Set before all else, because Guid reads it and each step below needs GUIDs.
        _name = name;
        Folder = Directory.CreateDirectory(Path.Combine(places, name)).FullName;
        CopySong();
        Write("Songs", "TrackList", $$"""{ "tracks": [ { "m_guid": "{{SongGuid}}" } ] }""");
        File.Copy(Path.Combine(Paths.Content, "t_songs", "NoCover.png"), Path.Combine(Folder, "Sky.png"));
        // A picture can't carry a GUID in JSON itself, so a file of the same name with .json added
        // holds it.
        File.WriteAllText(Path.Combine(Folder, "Sky.png.json"), $$"""{ "guid": "{{Guid("Sky")}}" }""");
        Write("Dusk", "FacetedGroundSettings", $$"""{ "skyboxTexture": { "guid": "{{Guid("Sky")}}" } }""");
        Write("Colours", "BackgroundList", $$"""{ "colorings": [ { "id": "{{ColouringGuid}}" } ] }""");
        Write("Copper", "Material", """{ "shader": "wheel/plate" }""");
        // The material is referred to in two ways: by its name for the awards and by its GUID for
        // the wheels. Taking Copper.json away therefore leaves a reference without a target.
        Write("Pack", "DLCConfig", $$"""
            {
              "trackListAssetReference": { "m_guid": "{{Guid("Songs")}}" },
              "backgroundList": { "m_permanentGuid": "{{Guid("Colours")}}" },
              "coloringFallbacks": [ { "coloring": { "id": "{{Guid("Dawn")}}" }, "fallback": { "id": "{{ColouringGuid}}" } } ],
              "awardsVisualAlternate": "{{Material}}",
              "visualAlternate": [ { "key": "PlateMaterial", "asset": { "guid": "{{Guid("Copper")}}" } } ]
            }
            """);
    }

    public string Folder { get; }

    /// <summary>
    /// Right only because CopySong derives a file's new GUID from its name, and the song's main
    /// file is called FirstRoad.
    /// </summary>
    public string SongGuid => Guid(Like);

    public string ColouringGuid => Guid("Dusk");

    /// <summary>
    /// The file is named after its GUID and has no JSON beside it, so once it is gone only the GUID
    /// is left to tell which music is missing.
    /// </summary>
    public string Music => Path.Combine(Folder, Guid("Music") + ".ogg");

    /// <summary>
    /// MD5 gives 16 bytes and so 32 lowercase hex digits, the form that the patterns below look
    /// for.
    /// </summary>
    public string Guid(string asset) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{_name}/{asset}")));

    /// <summary>
    /// The data goes in as raw text, so it has to be valid JSON unless a test wants it broken. An
    /// existing file is overwritten, which is how tests spoil a part.
    /// </summary>
    public void Write(string name, string type, string data, string? guid = null) =>
        File.WriteAllText(Path.Combine(Folder, name + ".json"), $$"""{ "type": "{{type}}", "guid": "{{guid ?? Guid(name)}}", "data": {{data}} }""");

    /// <summary>All that the song consists of becomes another asset; what it uses of the game stays that.</summary>
    private void CopySong()
    {
        var files = Directory.GetFiles(Path.Combine(Paths.Content, "t_songs", Like));
        // The music has no JSON in the song's folder that could supply its GUID, so it is entered
        // by hand.
        var guids = new Dictionary<string, string> { [MusicOfLike] = Guid("Music") };
        // Takes the first GUID in each file for the file's own. The new one comes from the name up
        // to its first dot: FirstRoad_Easy.json becomes Guid("FirstRoad_Easy").
        foreach (var file in files.Where(static file => file.EndsWith(".json")))
            guids[FirstGuid().Match(File.ReadAllText(file)).Groups[1].Value] = Guid(Path.GetFileName(file).Split('.')[0]);
        // The colourings that the song names all become the pack's one colouring. Single throws
        // unless exactly one file ends in _Colours.json.
        foreach (Match colouring in ColouringId().Matches(File.ReadAllText(files.Single(static file => file.EndsWith("_Colours.json")))))
            guids[colouring.Groups[1].Value] = ColouringGuid;
        // Rewriting starts only when the table is complete, because the files name each other's
        // GUIDs. A GUID that isn't in the table belongs to the game and stays.
        foreach (var file in files)
        {
            var copy = Path.Combine(Folder, Path.GetFileName(file));
            if (!file.EndsWith(".json")) File.Copy(file, copy);
            else
                File.WriteAllText(
                    copy, guids.Aggregate(File.ReadAllText(file).Replace(TitleOfLike, Title), static (text, guid) => text.Replace(guid.Key, guid.Value)));
        }
        File.Copy(Path.Combine(Paths.Content, MusicOfLike + ".ogg"), Music);
    }

    [GeneratedRegex("\"id\": \"([0-9a-f]{32})\"")]
    private static partial Regex ColouringId();

    [GeneratedRegex("\"guid\": \"([0-9a-f]{32})\"")]
    private static partial Regex FirstGuid();
}
