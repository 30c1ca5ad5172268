/*
 * Runs the whole game with packs made by TestPack and follows them through song list, play,
 * results, messages and the menu for looks. Packs are written in the prepare step of WholeGame,
 * since they have to lie in the folder before the game reads it. After that the tests step the
 * game until a state is reached, because packs, songs and pictures load over many frames. FindSong
 * and Play carry the steps that several tests or runs need.
 */
using AssetBundles;
using Zelk.Framework;
using Zelk.States;
using Zelk.Tests.Audio;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Packs;

/// <summary>The whole game, with packs that players have put into their folder.</summary>
public sealed class PackTests
{
    private static string Packs => Path.Combine(Paths.Data, "Packs");

    [Fact]
    public void A_song_of_a_pack_is_played_and_its_results_are_there_when_the_pack_comes_back()
    {
        string kept;
        // Outlives its game: the third run makes a pack anew but looks for it by this one's guid,
        // so both must get the same guid.
        TestPack pack = null!;
        using (var game = new WholeGame(prepare: () => pack = new TestPack(Packs)))
        {
            var song = FindSong(game, pack);
            Assert.Equal("Night", song.parentList!.dlcNickname);
            Play(game, song, pack);
            song.Stats!.IsFavourite = true;
            // Gives the folder with the saved data, which the next game takes over as its own.
            kept = game.EndAndKeep();
        }
        // Only the pack goes; favourite and score stay in the saved data and must survive a run
        // without the song.
        Directory.Delete(Path.Combine(kept, "Packs"), recursive: true);
        using (var game = new WholeGame(saved: kept))
        {
            GameStates.LevelSelect.BecomeActive();
            game.Settle();
            Assert.DoesNotContain(TitlesInList(), static title => title == TestPack.Title);
            kept = game.EndAndKeep();
        }
        using (var game = new WholeGame(saved: kept, prepare: static () => _ = new TestPack(Packs)))
        {
            var song = FindSong(game, pack);
            Assert.True(song.Stats!.IsFavourite);
            // The score comes from the first run, as nothing is played in this one.
            Assert.True(song.GetBestScoreForDifficulty(TrackData.DifficultyType.Easy) > 0);
        }
    }

    [Fact]
    public void One_that_arrives_while_the_list_is_open_brings_whole_songs_and_moves_nothing()
    {
        TestPack pack = null!;
        PackServer server = null!;
        using var game = new WholeGame(prepare: () =>
        {
            pack = new TestPack(Path.Combine(Paths.Data, "made"));
            // A damaged chart holds up nobody.
            var chart = Path.Combine(pack.Folder, "FirstRoad_Easy.json");
            File.WriteAllText(chart, File.ReadAllText(chart)[..900]);
            var file = Path.Combine(Paths.Data, "made.zip");
            PackArchive.Write(pack.Folder, file);
            // Started during the preparation, because its address has to be in the settings before
            // the game reads them.
            server = new PackServer(File.ReadAllBytes(file), ForeignPackTests.Answer.Whole);
            ContentStore.Load<AssetBundleSystemSettings>("settings", "AssetBundleSystem")!.externalAssetBundleReferences =
                [new ExternalAssetBundleReference { bundleName = "t_dlc_far_pack", hashString = PackArchive.GetHash(file), overrideURL = server.Address }];
        });
        using var serving = server;
        // Also where one of its songs was played last.
        PlayerSettingsData.Instance!.LastPlayedTrack!.Value = "DLC_" + pack.SongGuid;
        GameStates.LevelSelect.BecomeActive();
        var list = ZuSelectionListMenu.Instance!.TrackSelectionList;
        // Enough entries must be there for index 3 to exist before the list is moved to it.
        game.StepUntil(() => list.items.Count > 5);
        list.SnapToIndex(3);
        var target = list.TargetItem;
        MetadataHandle? arrived = null;
        // Ends at the first step in which the song is in the list, so the next line proves that it
        // does not appear before its metadata is ready.
        game.StepUntil(() => (arrived = list.items.OfType<MetadataHandle>().FirstOrDefault(track => track.TrackInfoRef.Guid == pack.SongGuid)) != null);
        Assert.True(arrived!.IsMetadataReady(MetadataHandle.AlwaysRequired));
        // The chosen entry must still be the same object, though the list has grown around it.
        Assert.Same(target, list.TargetItem);
    }

    /// <summary>Each with what the player reads, and below it what is meant.</summary>
    [Fact]
    public void Usual_mistakes_are_mended_or_told()
    {
        TestPack inner = null!;
        using var game = new WholeGame(prepare: () =>
        {
            inner = new TestPack(Path.Combine(Packs, "Inner"), "Inner");
            // A title is shown as it is, whatever it says.
            var text = Path.Combine(inner.Folder, "FirstRoad.json");
            File.WriteAllText(text, File.ReadAllText(text).Replace(TestPack.Title, "<size=900>Night"));
            // What has been unpacked may stay.
            PackArchive.Write(inner.Folder, Path.Combine(Packs, "Inner.zip"));
            // Unlike "Inner.zip", this archive has no unpacked folder beside it, so the player is
            // told to unzip it.
            PackArchive.Write(inner.Folder, Path.Combine(Packs, "Packed.zip"));
            // Another folder but the same pack name, so one of the two cannot be used and the
            // message names "Inner".
            _ = new TestPack(Path.Combine(Packs, "Other"), "Inner");
            File.WriteAllText(Path.Combine(new TestPack(Packs, "Wrong").Folder, "Pack.json"), "{ \"type\": ");
            File.WriteAllText(Path.Combine(new TestPack(Packs, "Shader").Folder, "a.glsl"), "void main() {}");
            // Takes the guid of a song in the first pack, which a file of another pack may not
            // share.
            new TestPack(Packs, "Thief").Write("Other", "TrackList", "{}", inner.SongGuid);
        });
        // Plain keeps the tag from being read as markup, so the player sees the characters
        // themselves.
        Assert.Equal(SdfText.Plain("<size=900>Night"), FindSong(game, inner).Title);
        var told = new List<string>();
        // One message is shown at a time and the next comes only after closing. Texts already
        // noted are skipped, so the same message is not counted twice.
        while (told.Count < 5)
        {
            game.StepUntil(() => ModalMessageDialog.Instance!.CurrentMessage is { } message && !told.Contains(message.message!));
            told.Add(ModalMessageDialog.Instance!.CurrentMessage!.message!);
            ModalMessageDialog.Instance.CloseMessage();
        }
        // The order in which the messages come is not fixed, so they are sorted before comparing.
        Assert.Equal(
        [
            "These packs can’t be used because others have the same names:\nInner",
            "These packs can’t be used because there is a mistake in their “Pack.json”:\nWrong",
            "These packs can’t be used because these files don’t belong in them:\nShader/a",
            "These packs can’t be used because these files need a “guid” of their own:\nThief/Other",
            "These packs need unzipping before you can play them:\nPacked.zip",
        ], told.Order());
    }

    [Fact]
    public void Its_music_may_be_mp3_and_is_missed_where_there_is_none()
    {
        TestPack tape = null!, mute = null!;
        using var game = new WholeGame(prepare: () =>
        {
            (tape, mute) = (new TestPack(Packs, "Tape"), new TestPack(Packs, "Mute"));
            File.Delete(tape.Music);
            File.Delete(mute.Music);
            // The ending is in capitals on purpose: it must be found on file systems that tell
            // capitals from small letters.
            File.WriteAllBytes(Path.ChangeExtension(tape.Music, ".MP3"), AudioDecoderTests.Load("chirp.mp3"));
        });
        // Loading starts even without music; the fault shows only later, as a notice and a return
        // to the song list.
        Assert.NotNull(LoadIntoPlayingGameState.LoadTrack(FindSong(game, mute).GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false));
        game.StepUntil(static () => NotificationSystemGUI.Instance!.ActiveMessages.Any(
            static notice => notice.notificationText!.Text == "This file is damaged."));
        // The second song may be loaded only when the game is back in the list.
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        LoadIntoPlayingGameState.LoadTrack(FindSong(game, tape).GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        Assert.Equal(Path.ChangeExtension(tape.Music, ".MP3"), GetMusic());
    }

    [Fact]
    public void Its_colours_and_its_wheel_material_can_be_chosen()
    {
        TestPack pack = null!;
        using var game = new WholeGame(new Int2(1280, 720), prepare: () =>
        {
            pack = new TestPack(Packs);
            // Two that bring no colours, though they say so, are in nobody's way.
            new TestPack(Packs, "Faded").Write("Colours", "BackgroundList", "[]");
            // The guid of a real asset, but of another type than the colour list that refers to
            // it.
            var other = ContentStore.FindBundle("settings")!.Find("BackgroundSystem", typeof(BackgroundSystemSettings))!.Guid;
            new TestPack(Packs, "Odd").Write("Pack", "DLCConfig", $$"""{ "backgroundList": { "m_permanentGuid": "{{other}}" } }""");
        });
        game.Settle();
        var player = MenuPlayer.With(MenuPlayer.Device.Keyboard, game);
        var looks = ZuCustomiseMenu.Instance!;
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
        player.Use(looks, "Tab CustomiseWheelSkin");
        // The wheel is loaded after the tab opens, and its parts can be looked up only when it is
        // there.
        game.StepUntil(() => looks.ActivePlayState?.Container?.WheelVisuals != null);
        player.Set(looks, "Wheel material", 1);
        Assert.Equal(TestPack.Material, PlayerProfileStore.ActiveMenuProfile!.WheelMaterialAlt!.Value);
        var plate = (MeshRenderer)looks.ActivePlayState!.Container!.WheelVisuals!.SceneObject.Get<ReplaceableObjectsRoot>()!
            .replaceableAssets.Find(static part => part.key == "PlateMaterial")!.componentsToDrive[0]!;
        // The profile changes at once, but the material has to load before the plate wears it.
        game.StepUntil(() => plate.SharedMaterial!.Name == TestPack.Material);
        game.Host.Step(30);
        Picture.Keep("finish of a pack");

        var colours = BackgroundSystem.Instance!.AvailableGroundSettings.Single(colouring => colouring.Guid == pack.ColouringGuid);
        // A ground of the pack falls back to the colours that the same pack brings.
        Assert.Equal(colours.Guid, BackgroundSystem.Instance.GetColoringFallback(new FacetedGroundSettingsId(pack.Guid("Dawn")))?.Guid);
        new AssetScope().ChangeReference(colours);
        // Loaded colours are not enough: the sky they refer to has to be there as well.
        game.StepUntil(() => colours.LoadedObject is FacetedGroundSettings { skyboxTexture: not null });
    }

    /// <summary>
    /// Asks for the clip at track time 1 and gives the path of its file, so a track must be active.
    /// </summary>
    private static string GetMusic() =>
        ExternalAudioClipAsset.GetPath(PlayState.Active!.TrackData!.GetBestClipForTrackTime(1)!.Asset!.clipAssetReference!);

    private static MetadataHandle FindSong(WholeGame game, TestPack pack)
    {
        MetadataHandle? found = null;
        // Searches again at each step, because songs of packs join the list late, and goes on
        // until the metadata of the charts is there too.
        game.StepUntil(() =>
        {
            foreach (var song in TrackListSystem.AllTracks)
                if (song.TrackInfoRef.Guid == pack.SongGuid) found = song;
            return found is { TrackDataMetadata: not null };
        });
        return found!;
    }

    private static List<string> TitlesInList()
    {
        var titles = new List<string>();
        foreach (var song in TrackListSystem.AllTracks) titles.Add(song.TrackInfoMetadata!.title);
        return titles;
    }

    /// <summary>
    /// Plays the song to its results and checks that sky and music come from the pack, then plays
    /// another song to see that the pack's picture is let go.
    /// </summary>
    private static void Play(WholeGame game, MetadataHandle song, TestPack pack)
    {
        LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        var play = PlayState.Active!;
        // The wheel steers itself for the rest of the song, so points come without any input.
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        game.StepUntil(() => play.TotalScore > 0);
        Assert.Equal(pack.Guid("Sky"), Scene.Find<BackgroundActiveLayer>()!.CurrentVisualBlend.a.skyboxTexture!.Guid);
        Assert.Equal(pack.Music, GetMusic());
        // Jumps to the end of the song, so that the results come without playing it through.
        Track.CompleteSong();
        game.StepToResults();

        // Pictures of packs would add up over an evening.
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[0].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        // The sky may be unloaded some frames after the other song has started, so this waits
        // instead of checking once.
        game.StepUntil(() => ContentStore.Find(pack.Guid("Sky"))!.Loaded == null);
    }
}
