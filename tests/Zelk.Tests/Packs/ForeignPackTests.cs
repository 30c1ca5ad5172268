/*
 * Puts sound and broken packs into the player's folder, or offers them through a PackServer, and
 * checks which of them the game takes and what it says of the others. A test first writes its
 * packs and announcements, then calls Start, which creates a game with content only, and steps the
 * host until the packs are loaded. Downloads go through Announce, Start and Fetch in this order.
 * Paths, content and the game instance are static, so Dispose has to end both game and host after
 * each test.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using AssetBundles;
using Zelk.Framework;
using Zelk.Scenes;

namespace Zelk.Tests.Packs;

/// <summary>Packs come from strangers, and over wires that break: what is wrong with one costs only that one.</summary>
public sealed class ForeignPackTests : IDisposable
{
    private const string Bundle = "t_dlc_far_pack";

    /// <summary>
    /// Not readonly, because EndAndKeepData puts a new host in its place.
    /// </summary>
    private TestHost _host = new();

    /// <summary>
    /// Worked out at each use, so that it follows Paths.Data when the host changes.
    /// </summary>
    private static string Packs => Path.Combine(Paths.Data, "Packs");

    public void Dispose()
    {
        Game.Instance?.Shutdown();
        _host.Dispose();
    }

    [Fact]
    public void A_pack_with_anything_else_than_songs_and_looks_is_left_out()
    {
        var withShader = new TestPack(Packs, "shader");
        File.WriteAllText(Path.Combine(withShader.Folder, "a.glsl"), "void main() {}");
        var withSettings = new TestPack(Packs, "settings");
        // Settings are neither song nor look, so this one file costs the whole pack.
        withSettings.Write("Other", "TrackListSystemSettings", "{}");
        var thief = new TestPack(Packs, "thief");
        // The copy keeps the guid of a delivered song, which a pack must not take over.
        File.Copy(Path.Combine(Paths.Content, "t_songs", "FirstRoad", "FirstRoad.json"), Path.Combine(thief.Folder, "Mine.json"));
        if (!OperatingSystem.IsWindows())
        {
            // Reading /dev/zero never comes to an end, so a reader that followed the link would
            // hang or run out of memory.
            File.CreateSymbolicLink(Path.Combine(new TestPack(Packs, "linked").Folder, "Endless.png"), "/dev/zero");
            // Nobody ever writes into it.
            Process.Start("mkfifo", Path.Combine(new TestPack(Packs, "piped").Folder, "Pipe.json")).WaitForExit();
        }
        // A text file does no harm: this pack is one of the two that are loaded.
        File.WriteAllText(Path.Combine(new TestPack(Packs, "good").Folder, "Notes.txt"), "");
        // The last argument is the guid, here one that would lead out of the folder if it were
        // used as a path.
        new TestPack(Packs, "misnamed").Write("Other", "TrackList", "{}", "../../x");
        _ = new TestPack(Packs, "do_not_release_yet");
        var nameless = new TestPack(Packs, "nameless");
        File.WriteAllText(Path.Combine(nameless.Folder, "Pack.json"), "{ \"type\": ");
        // Only the song is lost here.
        var half = new TestPack(Packs, "half");
        // The first 900 characters are no complete JSON. The chart cannot be loaded then, but its
        // pack still counts.
        File.WriteAllText(Path.Combine(half.Folder, "FirstRoad_Easy.json"), File.ReadAllText(Path.Combine(half.Folder, "FirstRoad_Easy.json"))[..900]);

        var faults = new List<string>();
        // Has to listen before Start, as the packs are read during it.
        ContentStore.FaultFound += faults.Add;
        Start();
        _host.StepWhileLoading(static () => AssetBundleSystem.LoadedPacks.Count == 2);
        Assert.Equal(["t_dlc_good_pack", "t_dlc_half_pack"], ContentStore.Bundles.Where(static b => b.IsForeign).Select(static b => b.Name));
        Assert.Null(ContentStore.Load<TrackData>(half.Guid("FirstRoad_Easy")));
        Assert.Empty(faults);
    }

    [Fact]
    public void A_place_for_packs_that_cannot_be_read_costs_only_itself()
    {
        var (delivered, game) = (Paths.Content, Path.Combine(Paths.Data, "game"));
        _ = new TestPack(Path.Combine(game, "packs"));
        File.WriteAllText(Packs, "This is no folder.");
        // Packs are also looked for in "packs" beside the content folder, so moving the content
        // path brings the good pack into view. The path is put back before the asserts, so that a
        // failing one does not leave it changed.
        Paths.Content = Path.Combine(game, "content");
        var found = PackFolders.ReadAll([]);
        Paths.Content = delivered;
        Assert.Equal(["t_dlc_Night_pack", null], found.Select(static read => read.Pack?.Name));
        // The first find is the good pack and has no fault; the second has no pack, only the fault
        // and the path that could not be read.
        Assert.Equal((Zelk.UI.Strings.Packs_Unusable, Packs), (found[1].Fault!.Notice, found[1].Fault!.Place));
    }

    [Fact]
    public void The_player_hears_of_a_pack_that_may_not_be_read()
    {
        // File modes do not bind a privileged user, and Windows does not have them, so the pack
        // would be readable there.
        if (OperatingSystem.IsWindows() || Environment.IsPrivilegedProcess)
        {
            Assert.Skip("Nothing is closed to whoever runs this.");
            return;
        }
        var pack = new TestPack(Packs);
        File.SetUnixFileMode(pack.Folder, UnixFileMode.None);
        var found = PackFolders.ReadAll([]);
        // Opened again before the assert, or the folder could not be cleared away after a failure.
        File.SetUnixFileMode(pack.Folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        Assert.Equal(Path.GetFileName(pack.Folder), Assert.Single(found).Fault?.Place);
    }

    /// <summary>
    /// Half a surrogate pair as guid, a byte that is not UTF-8, a list where an object belongs, and
    /// half a surrogate pair in a reference inside the data.
    /// </summary>
    [Theory]
    [InlineData("""{ "type": "TrackInfo", "guid": "\ud800" }""")]
    [InlineData("""{ "type": "TrackInfo", "guid": "ÿ" }""")]
    [InlineData("""[{ "type": "TrackInfo", "guid": "0123456789abcdef0123456789abcdef" }]""")]
    [InlineData("""{ "type": "TrackInfo", "guid": "0123456789abcdef0123456789abcdef", "data": { "guid": "\ud800" } }""")]
    public void A_file_that_says_nothing_sensible_costs_no_more_than_itself(string text)
    {
        var pack = new TestPack(Packs);
        // Latin-1 turns "ÿ" into the single byte 0xFF, which occurs in no UTF-8 text. Writing it
        // as UTF-8 would give a valid file.
        File.WriteAllBytes(Path.Combine(pack.Folder, "Broken.json"), Encoding.Latin1.GetBytes(text));
        Start();
        _host.StepWhileLoading(static () => AssetBundleSystem.LoadedPacks.Count == 1);
        Assert.NotNull(ContentStore.Load<TrackInfo>(pack.SongGuid));
    }

    /// <summary>
    /// An empty fault means that the pack must arrive; any other text must occur in the error of
    /// the bundle.
    /// </summary>
    [Theory]
    [InlineData(Answer.Whole, "")]
    [InlineData(Answer.Whole, "", false)]
    [InlineData(Answer.Cut, "ended")]
    [InlineData(Answer.Redirect, "302")]
    [InlineData(Answer.Other, "announced")]
    [InlineData(Answer.LeadsOut, "leads out")]
    [InlineData(Answer.Zeros, "too large")]
    public void A_pack_from_the_web_counts_only_when_it_is_what_was_announced(Answer answer, string fault, bool readsInBackground = true)
    {
        ContentStore.ReadsInBackground = readsInBackground;
        var made = new TestPack(Path.Combine(Paths.Data, "made"));
        var file = Path.Combine(Paths.Data, "made.zip");
        PackArchive.Write(made.Folder, file);
        if (answer == Answer.LeadsOut) Add(file, "../../../x", 1);
        // 600 << 20 is 629,145,600 bytes, which pack into a small archive, so only unpacking shows
        // the size.
        if (answer == Answer.Zeros) Add(file, "zeros.png", 600 << 20);
        using var server = new PackServer(File.ReadAllBytes(file), answer);
        // The hash is taken after the entries were added. The altered archives therefore match
        // their announcement, and it is the entry that gets them refused, not the hash.
        var reference = new ExternalAssetBundleReference { bundleName = Bundle, hashString = PackArchive.GetHash(file), overrideURL = server.Address };
        Announce(reference);
        Start();
        var bundle = Fetch();
        if (fault == "") Assert.Equal("", bundle.Error);
        else Assert.Contains(fault, bundle.Error);
        // A pack that arrived lies in a folder named after bundle and hash; a refused one leaves
        // no folder. The game's own ".fetched" is not counted.
        Assert.Equal(fault == "" ? [$"{Bundle}_{reference.hashString}"] : [],
            Directory.GetDirectories(Packs).Select(Path.GetFileName).Where(static name => name != ".fetched"));
        // "../../../x" must not have left a file anywhere below the data folder.
        Assert.Empty(Directory.GetFiles(Paths.Data, "x", SearchOption.AllDirectories));
        if (fault != "") return;

        // From now on it is a pack like any other.
        _host.StepWhileLoading(static () => AssetBundleSystem.LoadedPacks.Count == 1);
        Assert.True(ContentStore.Find(made.SongGuid)!.Bundle.IsForeign);
    }

    [Theory]
    [InlineData(Answer.Whole)]
    [InlineData(Answer.Cut)]
    public void A_newer_version_of_a_pack_counts_from_the_next_start(Answer answer)
    {
        // Same bundle name but another hash, so the game has a version it can use and still sees
        // that a newer one is announced.
        var older = new TestPack(Packs, $"{Bundle}_{new string('0', 64)}");
        var newer = new TestPack(Path.Combine(Paths.Data, "made"));
        var file = Path.Combine(Paths.Data, "made.zip");
        PackArchive.Write(newer.Folder, file);
        using var server = new PackServer(File.ReadAllBytes(file), answer);
        var reference = new ExternalAssetBundleReference { bundleName = Bundle, hashString = PackArchive.GetHash(file), overrideURL = server.Address };
        var hasFailed = false;
        Log.Written += Hear;
        Announce(reference);
        Start();
        Assert.Equal("", Fetch().Error);
        // The download ends in one of two ways: the folder of the new hash appears, or the log
        // says that the pack stays as it was.
        _host.StepWhileLoading(() => hasFailed || Directory.Exists(PackFolders.GetFolder(reference)));
        Log.Written -= Hear;
        Assert.Equal(answer == Answer.Cut, hasFailed);
        // In this run the older version stays in use, even when the newer one has arrived whole.
        Assert.Equal((true, false), (ContentStore.Find(older.SongGuid) != null, ContentStore.Find(newer.SongGuid) != null));

        // The packs move to a new host, whose settings know nothing of the announcement, so it is
        // made again before Start.
        EndAndKeepData();
        Announce(reference);
        Start();
        var isNew = answer == Answer.Whole;
        Assert.Equal((!isNew, isNew), (ContentStore.Find(older.SongGuid) != null, ContentStore.Find(newer.SongGuid) != null));
        // Only one version is left on the disk: the newer one if it came whole, otherwise the
        // older.
        Assert.Single(Directory.GetDirectories(Packs), static folder => Path.GetFileName(folder) != ".fetched");

        void Hear(LogLevel level, string text) => hasFailed |= text.Contains("stays as it was");
    }

    [Fact]
    public void What_the_player_has_under_another_name_is_not_awaited_from_the_web()
    {
        var pack = new TestPack(Packs, "Mine");
        // The mapping says that the song comes from the web. Once the local pack with the same
        // guid is loaded, the mapping must name that pack instead.
        WillCome(pack.SongGuid);
        Start();
        _host.StepWhileLoading(static () => AssetBundleSystem.LoadedPacks.Count == 1);
        Assert.Equal("t_dlc_Mine_pack", AssetReferenceMappings.GetMappingForGUID(pack.SongGuid)!.bundle);
    }

    [Fact]
    public void What_needs_a_pack_that_does_not_come_says_so()
    {
        var pack = new TestPack(Packs);
        var missing = new string('a', 32);
        pack.Write("Dusk", "FacetedGroundSettings", $$"""{ "skyboxTexture": { "guid": "{{missing}}" } }""");
        // The texture is mapped to a bundle that nobody announces, so it can never come. The error
        // of the waiting pack has to name that bundle.
        WillCome(missing);
        Start();
        _host.StepWhileLoading(static () => AssetBundleManager.LoadAssetBundle("t_dlc_Night_pack").Error.Contains(Bundle));
        Assert.Empty(AssetBundleSystem.LoadedPacks);
    }

    private static void WillCome(string guid) =>
        ContentStore.Load<AssetReferenceMappings>("resources", AssetReferenceMappings.ResourceName)!.mappings
            .Add(new AssetReferenceMapping { guid = guid, bundle = Bundle, assetName = "Asset" });

    private static void Announce(ExternalAssetBundleReference pack) =>
        ContentStore.Load<AssetBundleSystemSettings>("settings", "AssetBundleSystem")!.externalAssetBundleReferences = [pack];

    /// <summary>As somebody does who looks at the songs.</summary>
    private ManagedAssetBundle Fetch()
    {
        AssetBundleSystem.Instance!.FetchPacks();
        var bundle = AssetBundleManager.LoadAssetBundle(Bundle);
        // Ends on success and on failure alike, so callers must look at Error.
        _host.StepWhileLoading(() => bundle.CanRequestAssets || bundle.Error != "");
        return bundle;
    }

    private void Start()
    {
        SceneContent.Register();
        Game.Create<ContentOnly>();
        _host.StepWhileLoading(static () => Game.Instance!.State == Game.GameState.Initialised);
    }

    private void EndAndKeepData()
    {
        Game.Instance!.Shutdown();
        // Both paths are fixed before the host goes, because Packs points elsewhere once the new
        // host is there.
        var (kept, packs) = (Directory.CreateTempSubdirectory("zelk-kept-").FullName, Packs);
        Directory.Move(packs, Path.Combine(kept, "Packs"));
        _host.Dispose();
        _host = new TestHost();
        Directory.Move(Path.Combine(kept, "Packs"), Packs);
        Directory.Delete(kept);
    }

    private static void Add(string archive, string name, int length)
    {
        using var zip = ZipFile.Open(archive, ZipArchiveMode.Update);
        using var entry = zip.CreateEntry(name, CompressionLevel.Fastest).Open();
        var zeros = new byte[1 << 20];
        // Writes slices of 1 MiB and a shorter last one: a length of 1 writes a single byte, 600
        // << 20 writes 600 full slices.
        for (; length > 0; length -= zeros.Length) entry.Write(zeros, 0, Math.Min(length, zeros.Length));
    }

    private sealed class ContentOnly : Game;

    /// <summary>
    /// PackServer acts on Cut, Redirect and Other. LeadsOut and Zeros change the archive beforehand
    /// and are sent like Whole.
    /// </summary>
    public enum Answer { Whole, Cut, Redirect, Other, LeadsOut, Zeros }
}
