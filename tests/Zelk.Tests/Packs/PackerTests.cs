/*
 * Runs the packer on folders that the tests fill themselves, and checks the faults it reports and,
 * in two tests, what the game then loads. Run calls Packing.Run within the test's own process and
 * ties its exit code to whether any faults were written. A host or a game comes first in each
 * test, because Packs is resolved below Paths.Data. The two tests that load a pack fill the folder
 * in the prepare step of a WholeGame, and the packer's own results are asserted in there. TestPack
 * supplies a valid pack, which a test then spoils or partly replaces.
 */
using System.Text.RegularExpressions;
using Packer;
using Zelk.States;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Packs;

/// <summary>What players make into a pack, and what they are told when it is wrong.</summary>
public sealed partial class PackerTests
{
    /// <summary>
    /// The name, without its extension, of a music file that lies directly in Paths.Content.
    /// MakeSong copies that file to give a song a tune of its own.
    /// </summary>
    private const string FirstRoad = "5b1f0c3a9d7e4c62a8f4e0d1c2b3a401";

    /// <summary>
    /// Computed at each use and not kept in a field, so it follows whatever Paths.Data is at that
    /// time.
    /// </summary>
    private static string Packs => Path.Combine(Paths.Data, "Packs");

    [Fact]
    public void A_song_of_the_editor_is_played_from_a_pack_and_keeps_its_identity()
    {
        // MakeSong is evaluated as an argument, so the game in which the song is made has ended
        // before this one is constructed. What it returns is the saved state that this game starts
        // from.
        using var game = new WholeGame(saved: MakeSong(), prepare: static () =>
        {
            var (pack, song) = (Path.Combine(Packs, "Summer"), Path.Combine(CustomSongs.Folder, "New song.song"));
            // Kept to show further down that packing only reads the player's song and leaves its
            // bytes as they were.
            var original = File.ReadAllBytes(song);
            Assert.Equal([], Run(pack, song));
            var guids = ReadGuids(pack);
            // The count gives the comparison below its worth: two empty lists would be equal too.
            Assert.Equal(7, guids.Count);
            // Packing again, once with the song and once with the folder alone, must find the
            // GUIDs already given and hand out no new ones.
            Assert.Equal([], Run(pack, song));
            Assert.Equal([], Run(pack));
            Assert.Equal(guids, ReadGuids(pack));
            Assert.Equal(original, File.ReadAllBytes(song));
            // With the song, its music and its cover gone from the player's folders, what is found
            // and played below can only come from the pack.
            Directory.Delete(CustomSongs.Folder, recursive: true);
            Directory.Delete(Path.Combine(Paths.Data, "AudioClips"), recursive: true);
            Directory.Delete(Path.Combine(Paths.Data, "AlbumArt"), recursive: true);
        });
        MetadataHandle? song = null;
        // The list is searched anew at each step, since the track turns up some time after the
        // start. Being listed isn't enough: the wait goes on until its metadata is there, because
        // the track is started from it below.
        game.StepUntil(() =>
        {
            foreach (var other in TrackListSystem.AllTracks)
                if (other.Title == "New song") song = other;
            return song is { TrackDataMetadata: not null };
        });
        Assert.Equal("Summer", song!.parentList!.dlcNickname);
        // MakeSong's picture was called Sun, but in the pack the asset is Cover. Only the part
        // after the last slash is compared, so the folder in front of it doesn't matter.
        Assert.Equal("Cover", song.albumArtRef!.AssetName.Split('/')[^1]);
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Normal), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = PlayState.Active!;
        Assert.Equal(BackgroundSystem.DefaultCustomBackground!.Guid, play.TrackData!.TrackDataList[0].backgroundId.backgroundId);
        // The computer steers for the whole test, so the score can rise without any input.
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        game.StepUntil(() => play.TotalScore > 0);
    }

    /// <summary>
    /// Each case makes a sound pack, spoils one thing and lists the lines expected, in their order.
    /// The name becomes the pack's folder and enters its GUIDs, so the cases don't disturb each
    /// other under their one host. In an expected line, {Music}, {x} and {Copper} stand for GUIDs,
    /// and a star at the end means that only the beginning is compared. The case "good" proves that
    /// an unspoilt pack gives no line, so the lines of the others come from what was spoilt.
    /// </summary>
    [Fact]
    public void What_is_wrong_is_said_in_one_line_each()
    {
        using var host = new TestHost();
        (string Name, Action<TestPack> Spoil, string[] Said)[] cases =
        [
            ("good", static _ => { }, []),
            ("mute", static pack => File.Delete(pack.Music), ["FirstRoad_Clip: the music {Music} is missing."]),
            ("lost", static pack =>
            {
                // As in the case before, the music is gone, but here a JSON file beside it still
                // claims its GUID. The fault can therefore name Tune.ogg, where the other could
                // only give the GUID.
                File.Delete(pack.Music);
                File.WriteAllText(Path.Combine(pack.Folder, "Tune.ogg.json"), $$"""{ "guid": "{{pack.Guid("Music")}}" }""");
            }, ["FirstRoad_Clip: the music Tune.ogg is missing."]),
            ("noise", static pack => File.WriteAllText(pack.Music, "OggS"), ["{Music}.ogg: *"]),
            ("list", static pack => pack.Write("Songs", "TrackList", $$"""{ "tracks": [{ "m_guid": "{{pack.SongGuid}}" }, { "m_guid": "{{pack.SongGuid}}" }, { "m_guid": "{{pack.Guid("x")}}" }] }"""),
                ["Songs: the song FirstRoad is named 2 times.", "Songs: the song {x} is missing."]),
            ("comma", static pack => File.WriteAllText(Path.Combine(pack.Folder, "Pack.json"), "{\n  \"type\": \"DLCConfig\"\n  \"guid\": \"\"\n}"), ["Pack.json, line 3: *"]),
            ("braces", static pack => pack.Write("Songs", "TrackList", """{ "tracks": { "a": 1 } }"""), ["braces: in Songs.json, “data/tracks” should be a list: [ ]."]),
            ("half a letter", static pack => pack.Write("Dusk", "FacetedGroundSettings", """{ "x": "\ud800" }"""), ["Dusk.json: *"]),
            ("shader", static pack => File.WriteAllText(Path.Combine(pack.Folder, "a.glsl"), ""), ["a: it is no song, picture, sound or colour but a Shader."]),
            ("twin", static pack => File.Copy(Path.Combine(pack.Folder, "Copper.json"), Path.Combine(pack.Folder, "Tin.json")), ["Tin has the GUID of Copper: *"]),
            ("half", static pack => pack.Write("FirstRoad_Easy", "TrackData", """{ "difficultyRating": "hard" }"""), ["FirstRoad_Easy: it names no tempo.", "FirstRoad_Easy: *"]),
            ("bare", static pack => File.Delete(Path.Combine(pack.Folder, "Copper.json")), ["Pack: the material {Copper} is missing."]),
            ("raw", static pack => File.WriteAllText(Path.Combine(pack.Folder, "Mine.song"), ""), ["Mine.song: name this song *"]),
        ];
        foreach (var (name, spoil, said) in cases)
        {
            var pack = new TestPack(Packs, name);
            spoil(pack);
            var lines = Run(pack.Folder);
            // The number is compared first, because Zip stops at the shorter list and would let a
            // surplus or missing line pass. The lines themselves serve as the message.
            Assert.True(lines.Count == said.Length, string.Join('\n', lines));
            foreach (var (line, expected) in lines.Zip(said))
            {
                // The GUIDs depend on the pack's name, and no pack exists when the table is built,
                // so they are filled in only here.
                var wanted = expected.Replace("{Music}", pack.Guid("Music")).Replace("{x}", pack.Guid("x")).Replace("{Copper}", pack.Guid("Copper"));
                if (wanted.EndsWith('*')) Assert.StartsWith(wanted[..^1], line);
                else Assert.Equal(wanted, line);
            }
        }
    }

    /// <summary>The game looks for a pack in each folder of "Packs", and nowhere above.</summary>
    [Fact]
    public void A_pack_is_made_neither_of_the_folder_of_all_packs_nor_around_another_one()
    {
        using var host = new TestHost();
        // TestPack adds its name to the folder it is given, so this pack lies in
        // Packs/Summer/Summer and the outer Summer holds nothing but that folder.
        _ = new TestPack(Path.Combine(Packs, "Summer"), "Summer");
        Assert.StartsWith("Packs: this folder is for all packs.", Assert.Single(Run(Packs)));
        Assert.Equal(["Summer: the pack lies in Summer/Summer. Name that folder."], Run(Path.Combine(Packs, "Summer")));
        // A refused folder must not be left with a config of its own, for then the outer folder
        // would look like a pack.
        Assert.False(File.Exists(Path.Combine(Packs, "Summer", "Pack.json")));
    }

    [Fact]
    public void What_somebody_wrote_by_hand_stays()
    {
        using var host = new TestHost();
        var pack = new TestPack(Packs);
        // Without its list of songs the pack is incomplete, so the packer has to write one. That
        // it names the song is checked below.
        File.Delete(Path.Combine(pack.Folder, "Songs.json"));
        var config = Path.Combine(pack.Folder, "Pack.json");
        // The hand-written config has a comment, a trailing comma and neither a type nor a GUID.
        // The packer has to accept all of that.
        File.WriteAllText(config, """
            {
              // Mine
              "data": { "awardsVisualAlternate": "Copper", },
            }
            """);
        Assert.Equal([], Run(pack.Folder));
        // Read after the first run, which may add to the file. The second run has nothing left to
        // add and must leave the text exactly so.
        var text = File.ReadAllText(config);
        Assert.Contains("// Mine", text);
        Assert.Contains("\"awardsVisualAlternate\": \"Copper\"", text);
        Assert.Contains(pack.SongGuid, File.ReadAllText(Path.Combine(pack.Folder, "Songs.json")));
        Assert.Equal([], Run(pack.Folder));
        Assert.Equal(text, File.ReadAllText(config));
    }

    /// <summary>Whoever copies them from there has a pack.</summary>
    [Fact]
    public void The_files_in_the_guide_make_a_pack()
    {
        var guide = File.ReadAllText(Path.Combine(Paths.Content, "..", "tools", "Packer", "README.md"));
        using var game = new WholeGame(prepare: () =>
        {
            var folder = new TestPack(Packs, "Guide").Folder;
            // TestPack's own versions go first. Otherwise a file that the guide lacks would be
            // covered up by the one already there.
            foreach (var old in (string[])["Pack", "Songs", "Colours", "Dusk", "Copper"]) File.Delete(Path.Combine(folder, old + ".json"));
            // Group 1 is the file's name and group 2 its content, written just as a reader would
            // copy it.
            foreach (Match file in FileInGuide().Matches(guide)) File.WriteAllText(Path.Combine(folder, file.Groups[1].Value), file.Groups[2].Value);
            Assert.Equal([], Run(folder));
        });
        game.StepUntil(static () => AssetBundleSystem.LoadedPacks.Count == 1);
        var config = AssetBundleSystem.LoadedPacks[0].Config!;
        Assert.Equal("PlateMaterial", Assert.Single(config.WheelMaterials).key);
        Assert.Contains(BackgroundSystem.Instance!.AvailableGroundSettings, static colouring => colouring.Guid.EndsWith("0005"));
        // Loading the list by the GUID in the config shows that the reference leads somewhere, and
        // not just that it is filled in.
        Assert.NotEmpty(ContentStore.Load<TrackList>(config.trackListAssetReference!.Guid)!.tracks);
    }

    /// <summary>They come from friends of friends.</summary>
    [Theory]
    [InlineData("../../secret")]
    [InlineData("/etc/secret")]
    public void A_song_takes_nothing_from_outside_its_folders(string music)
    {
        using var host = new TestHost();
        File.Copy(Path.Combine(Paths.Content, FirstRoad + ".ogg"), Path.Combine(Paths.Data, "secret.ogg"));
        _ = new SaveDataSystem();
        var song = new MultiAssetSaveFile(Path.Combine(CustomSongs.Folder, "Bad.song"), create: true);
        var clip = TestSongs.Clip();
        clip.clipAssetReference = new AudioClipAssetReference { bundle = AssetReference.CustomBundleName, assetName = music };
        song.SetAsset("Clip", clip);
        var chart = TestSongs.Chart("400:m", TestSongs.Clip());
        // The chart came with a clip of its own, which is replaced by the one stored in this song.
        // That closes the chain that the packer has to follow: Info names Hard, Hard names Clip,
        // and Clip names the music outside.
        chart.clipInfoAssetReferences = [new ClipInfoAssetReference { bundle = AssetReference.CustomBundleName, assetName = "Clip", customFile = song }];
        song.SetAsset("Hard", chart);
        song.SetAsset("Info", new TrackInfo
        {
            title = "Bad",
            difficulties = [new TrackDataAssetReference { bundle = AssetReference.CustomBundleName, assetName = "Hard", customFile = song }],
        });
        // Run is given only a path, so the song must be on disk before it is packed.
        song.WriteToDiskIfDirty(force: true);
        var pack = Path.Combine(Packs, "Bad");
        Assert.StartsWith($"Bad.song: “{music}” is missing", Assert.Single(Run(pack, song.FilePath)));
        // The refusal must come before anything is written: not even the pack's folder may be left
        // behind.
        Assert.False(Directory.Exists(pack));
    }

    /// <summary>
    /// Finds a file name in backquotes, then text without backquotes up to a colon, then a block
    /// marked as json. Singleline lets the dot cross line ends, and the lazy group stops at the
    /// first closing fence. A name with a space or a hyphen isn't found, nor is a block whose
    /// opening line ends in a carriage return.
    /// </summary>
    [GeneratedRegex(@"`(\w+\.json)`[^`]*?:\s+```json\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex FileInGuide();

    /// <summary>
    /// Gives back the faults, one per line, and drops ordinary output. Each call also asserts that
    /// the exit code is 0 without faults and 1 with any, so callers need only compare lines.
    /// </summary>
    private static List<string> Run(params string[] words)
    {
        var faults = new StringWriter();
        var code = Packing.Run(words, TextWriter.Null, faults);
        var lines = faults.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(lines.Length == 0 ? 0 : 1, code);
        return [.. lines];
    }

    /// <summary>
    /// Puts path and GUID into one string per item, so comparing two lists shows a changed GUID as
    /// well as a renamed, added or missing file.
    /// </summary>
    private static List<string> ReadGuids(string pack) =>
        [.. new ContentIndex(pack).Items.Select(static item => $"{item.Path} {item.Guid}")];

    /// <summary>As a player makes one, with music and a cover of their own.</summary>
    private static string MakeSong()
    {
        using var game = new WholeGame();
        game.Settle();
        // The music and the picture are put into the player's folders first. The song then refers
        // to them by name without an extension.
        Copy(FirstRoad + ".ogg", "AudioClips", "Tune.ogg");
        Copy("t_songs/NoCover.png", "AlbumArt", "Sun.png");
        var file = (MultiAssetSaveFile)CustomSongs.Create()!.customFile!;
        file.GetAsset<ClipInfo>("Clip")!.clipAssetReference!.ChangeAssetSource("", "Tune", "");
        file.GetAsset<TrackInfo>("Info")!.albumArtReference = new Texture2DAssetReference { assetName = "Sun" };
        file.GetAsset<TrackData>("Normal")!.SetNotes(ChartNotes.Parse("400:m 500:m 600:m"));
        // The assets were changed in place and not through SetAsset, so the file is marked as
        // changed by hand before it is written.
        file.MarkDirty();
        file.WriteToDiskIfDirty(force: true);
        // Ends the game but keeps its saved data, and returns the string that the next WholeGame
        // takes as its saved state.
        return game.EndAndKeep();
    }

    private static void Copy(string content, string folder, string name)
    {
        Directory.CreateDirectory(Path.Combine(Paths.Data, folder));
        File.Copy(Path.Combine(Paths.Content, content), Path.Combine(Paths.Data, folder, name));
    }
}
