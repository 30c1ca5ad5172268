/*
 * Feeds the game a thousand broken or malicious songs, and the lyric editor as many clipboards,
 * and checks that the sound ones still work. One good song is made by a running game; Damage
 * spoils its bytes, while Twist keeps it valid JSON but puts absurd values in it through Change. A
 * second game then starts on the same folder, must list and load what it can, tell the player
 * about the rest and leave all files as they were. The clipboard test uses the same tools on a
 * short piece of lyrics.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Zelk.Chart;
using Zelk.Tests.Chart;
using Zelk.Tests.Editor;
using Zelk.UI;

namespace Zelk.Tests.Songs;

/// <summary>Songs come from friends of friends. Some are damaged, and some are meant to do harm.</summary>
public sealed class HostileSongTests
{
    private const int Songs = 1000;

    /// <summary>
    /// Each entry is JSON source and not a plain string, hence the quotes within quotes. They cover
    /// paths, numbers at or past the limits of their types, wrong kinds of value and names of types
    /// and assets.
    /// </summary>
    private static readonly string[] Values =
    [
        "null", "\"\"", "\"../../../outside\"", "\"/etc/passwd\"", "\"C:\\\\Windows\\\\win.ini\"",
        "\"<size=99999>x\"", "\"CUSTOM\"", "\"NaN\"", "\"-Infinity\"",
        "0", "-1", "1e308", "1e-320", "2147483647", "-2147483648", "99999999999999999999", "[]", "{}", "[null]", "true", "\"HALF\"",
        "\"System.Diagnostics.Process\"", "\"TrackList\"", "\"TrackData\"", "\"Info\"", "\"Normal\"",
    ];

    /// <summary>
    /// The fixed seed makes a failure come again. The draws form one sequence, so an added or
    /// removed draw changes every song after it.
    /// </summary>
    private readonly Random _random = new(7);

    [Fact]
    public void They_cost_only_themselves()
    {
        string kept;
        using (var first = new WholeGame())
        {
            first.Settle();
            MakeGoodSong();
            kept = first.EndAndKeep();
        }
        var folder = Path.Combine(kept, CustomSongs.FolderName);
        // Fails unless the first game left exactly one file, as all others are made from it.
        var good = File.ReadAllText(Assert.Single(Directory.GetFiles(folder)));
        // A folder with the ending of a song, which a search by name alone might try to open.
        Directory.CreateDirectory(Path.Combine(folder, "A folder.song"));
        for (var i = 0; i < Songs; i++) File.WriteAllBytes(Path.Combine(folder, $"{i}.song"), i % 2 == 0 ? Damage(good) : Encoding.UTF8.GetBytes(Twist(good)));
        // Of a later version, whose names nobody here can read.
        File.WriteAllText(Path.Combine(folder, "Strange.song"), good[..^1] + ""","\ud800":1}""");

        // Taken before the second game starts and compared at the end, so a file that was
        // repaired, rewritten or deleted on loading fails the test.
        var files = Read(folder);

        using var game = new WholeGame(saved: kept);
        var own = TrackListSystem.Instance!.CustomTrackList!;
        game.StepUntil(() => own.Handles.Count == own.tracks.Count && own.Handles.All(static song => song.IsMetadataReady(MetadataHandle.AlwaysRequired)));
        // At least 100 must be listed, or refusing everything would pass. At most 1000 means that
        // some were refused, as the good song and Strange lie there besides the 1000.
        Assert.InRange(own.tracks.Count, Songs / 10, Songs);
        game.StepUntil(static () => ModalMessageDialog.Instance!.CurrentMessage != null);
        Assert.Contains(".song", ModalMessageDialog.Instance!.CurrentMessage!.message);
        // The result does not matter here; each listed song just has to come to an end, loaded or
        // refused. The two named below must really load.
        foreach (var song in own.Handles) Load(game, song);
        foreach (var name in (string[])["New song", "Strange"])
            Assert.True(Load(game, own.Handles.Single(song => song.TrackInfoRef.customFile!.FileNameNoExtension == name)));
        Assert.Equal(files, Read(CustomSongs.Folder));
    }

    [Fact]
    public void Nor_does_a_clipboard()
    {
        using var own = new EditorGame(beatLength: 0.5);
        own.Press("Space");
        TrackEditorGUI.editorMode = TrackEditorGUI.EditorMode.LyricEditor;
        own.Editor.ChangeLyricsText("one two three");
        own.Step(40);
        const string good = """{"lyricEvents":[{"t":100000,"type":1},{"t":150000,"type":1},{"t":200000,"type":2}]}""";
        for (var i = 0; i < Songs; i++)
        {
            var text = JsonNode.Parse(good)!;
            if (i % 2 == 0) Change(text);
            // One backslash is enough, since the clipboard holds a single layer of JSON. Twist
            // writes two, because its assets are JSON inside a JSON string and the escape has to
            // outlast the outer layer.
            Clipboard.Text = i % 2 == 0 ? text.ToJsonString().Replace("HALF", @"\ud800") : Encoding.UTF8.GetString(Damage(good));
            own.Press(KeyCode.V, KeyCode.LeftControl);
        }
        // Whatever the pastes left is deleted, so the three events counted below come from the
        // good text, and the editor has shown that it still obeys.
        own.Press("Control-A Delete");
        Assert.Equal(0, Count());
        Clipboard.Text = good;
        own.Press("Control-V");
        Assert.Equal(3, Count());

        int Count() => own.Track.GetIndividualClipInfoRefForIndex(0)!.GetLoadedAsset()!.lyrics!.events.Count;
    }

    /// <summary>
    /// Sorted, since the order of files in a folder is not guaranteed, and gathered into a list at
    /// once, so that it shows the folder at the time of the call. The hash serves to compare
    /// contents.
    /// </summary>
    private static IEnumerable<(string, string)> Read(string folder) =>
        [.. Directory.GetFiles(folder).Order().Select(static path => (Path.GetFileName(path), Convert.ToHexString(MD5.HashData(File.ReadAllBytes(path)))))];

    private static bool Load(WholeGame game, MetadataHandle song)
    {
        // A twisted song may have lost its Normal chart, so the closest one is taken.
        var difficulty = song.GetClosestDifficulty(TrackData.DifficultyType.Normal, default);
        var handle = TrackLoadingSystem.Instance!.BorrowHandle(new PlayableTrackDataSetup(song, difficulty, new SetupParameters { editMode = true }));
        handle.LoadIfNeeded();
        // A broken song ends with a critical issue instead of data, so waiting for the load alone
        // would not end.
        game.StepUntil(() => handle.IsLoaded() || handle.HasAnyCriticalIssue());
        // Three is the number of notes MakeGoodSong puts in. Missing data gives false too. Read
        // before the handle is returned.
        var isLoaded = handle.Data is { NoteData.noteCount: 3 };
        TrackLoadingSystem.Instance.ReturnHandle(handle);
        return isLoaded;
    }

    private static void MakeGoodSong()
    {
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        var clip = file.GetAsset<ClipInfo>("Clip")!;
        clip.cuePoints.Add(new CuePoint { name = "Chorus", time = 8f });
        file.GetAsset<TrackData>("Normal")!.SetNotes(ChartNotes.Parse("400:m 500:m 600:m"));
        file.MarkDirty();
        file.WriteToDiskIfDirty(force: true);
    }

    /// <summary>As a bad disk or a broken download would.</summary>
    private byte[] Damage(string good)
    {
        var bytes = Encoding.UTF8.GetBytes(good);
        // Counts down to 0 inclusive, so one to four bytes are overwritten. A byte may happen to
        // get its old value, so some files stay readable.
        for (var i = _random.Next(4); i >= 0; i--) bytes[_random.Next(bytes.Length)] = (byte)_random.Next(256);
        // One file in three is also cut off, at any length down to an empty file.
        return _random.Next(3) == 0 ? bytes[.._random.Next(bytes.Length)] : bytes;
    }

    /// <summary>Sound JSON that says what nobody expects, in the file itself or in one of the assets in it.</summary>
    private string Twist(string good)
    {
        var file = JsonNode.Parse(good)!;
        var texts = file["largeStringValuesContainer"]!["values"]!.AsArray();
        // One to three assets are changed, and the same one may be hit again. Each lies as JSON
        // text in "val", so it is parsed, changed and written back as text.
        for (var i = _random.Next(3); i >= 0; i--)
        {
            var text = texts[_random.Next(texts.Count)]!;
            var asset = JsonNode.Parse((string)text["val"]!)!;
            Change(asset);
            text["val"] = asset.ToJsonString();
        }
        if (_random.Next(4) == 0) Change(file);
        // Half a character, which no writer of JSON lets through.
        return file.ToJsonString().Replace("HALF", @"\\ud800");
    }

    private void Change(JsonNode root)
    {
        // The root has no parent to replace it in, so it is left out and needs at least one child
        // that is not null.
        var places = new List<JsonNode>();
        Collect(root);
        var place = places[_random.Next(places.Count)];
        // One draw in six turns a list or an object into a huge list; otherwise the place gets one
        // of the fixed values, parsed anew because a node can have just one parent.
        var value = _random.Next(6) == 0 && place is JsonArray or JsonObject ? Many(place) : JsonNode.Parse(Values[_random.Next(Values.Length)]);
        if (place.Parent is JsonObject owner) owner[place.GetPropertyName()] = value;
        else if (place.Parent is JsonArray list) list[place.GetElementIndex()] = value;

        void Collect(JsonNode node)
        {
            // JSON null is a null reference here and has no node, so it is not among the places.
            if (node.Parent != null) places.Add(node);
            var children = node switch { JsonObject o => o.Select(static pair => pair.Value), JsonArray a => a, _ => [] };
            foreach (var child in children)
                if (child != null) Collect(child);
        }
    }

    private static JsonArray Many(JsonNode one)
    {
        var many = new JsonArray();
        // A list with entries repeats its first one; an object or an empty list is repeated
        // itself, so [] becomes 20,000 empty lists.
        var entry = one is JsonArray { Count: > 0 } list ? list[0] : one;
        for (var i = 0; i < 20_000; i++) many.Add(entry?.DeepClone());
        return many;
    }
}
