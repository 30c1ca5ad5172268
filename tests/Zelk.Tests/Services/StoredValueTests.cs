/*
 * Checks that stored player values survive a restart, fall back to their defaults and keep to
 * their own keys, from settings and profiles to colours, number lists and leaderboards. The
 * constructor starts a PlayerServiceManager with Player_Offline on a fresh TestHost, and the
 * static Instance properties then answer from that manager. Restart swaps the manager but keeps
 * the host and its data folder, so a value read afterwards has come from storage. The last test
 * leaves this setup and starts a small game instead, whose service and system note in a shared
 * list what they could read during their own start.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.XR;

namespace Zelk.Tests.Services;

public sealed class StoredValueTests : IDisposable
{
    /// <summary>
    /// Static because the game creates Reader from its type, so the test has no instance to hand a
    /// list to. It outlives a test run, so whoever uses it must clear it first.
    /// </summary>
    private static readonly List<string> Seen = [];

    private readonly TestHost _host = new();
    private PlayerServiceManager _manager = new();

    public StoredValueTests() => _manager.InitServices([typeof(Player_Offline)]);

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Settings_have_their_defaults_and_stay_as_they_were_left()
    {
        var settings = PlayerSettingsData.Instance!;
        Assert.Equal((100, 90, 80, -1), (
            settings.MasterVolume!.Value, settings.MusicVolume!.Value, settings.SFXVolume!.Value,
                settings.CurrentLanguageIndex!.Value));
        Assert.Equal((40, 1), (GraphicsSettingsDataStore.Instance!.BloomScale!.Value,
            GraphicsSettingsDataStore.Instance.ScreenWindowMode!.Value));
        Assert.Equal("Default", PlayerProfileStore.GetProfile(0)!.Title);

        settings.MusicVolume.Value = 12;
        // Five billion is more than an int can hold (2,147,483,647), so this fails if the value
        // passes through 32 bits anywhere on its way to storage and back.
        settings.Exp.Value = 5_000_000_000;
        // Inserted as 9 and then 2, but expected back as 2, 9: the order comes from the numbers,
        // not from the calls.
        settings.UnlockedTracks!.InsertInOrder(9);
        settings.UnlockedTracks.InsertInOrder(2);
        // The empty text in the middle must come back as an entry of its own. A format that drops
        // empty parts would return two entries instead of three.
        settings.UnseenUnlocks!.Value = ["a", "", "b"];
        Restart();
        settings = PlayerSettingsData.Instance!;
        Assert.Equal((12, 5_000_000_000), (settings.MusicVolume!.Value, settings.Exp.Value));
        Assert.Equal([2, 9], settings.UnlockedTracks!.Value!);
        Assert.Equal(["a", "", "b"], settings.UnseenUnlocks!.Value!);
    }

    [Fact]
    public void A_headset_has_settings_of_its_own()
    {
        var main = HUDPlayerSettings.Instance!;
        Wearing.Headset();
        // The headset's own default is 1, while the main settings stay at 0, as the last
        // comparison shows.
        Assert.Equal(1, HUDPlayerSettings.Instance!.HudLayout!.Value);
        // Asking twice must give one object, or a change made through one reference could be
        // missed by another.
        Assert.Same(HUDPlayerSettings.Instance, HUDPlayerSettings.Instance);
        HUDPlayerSettings.Instance.HudLayout.Value = 2;
        Wearing.Nothing();
        Assert.Same(main, HUDPlayerSettings.Instance);
        // The 2 written while wearing the headset lies under "XR.HudLayout"; the key without the
        // prefix still holds 0.
        Assert.Equal((0, 2), (main.HudLayout!.Value, _manager.GetValue("XR.HudLayout")!.Value));
        Assert.Contains("XR.", _manager.GetPrefixesForKey("HudLayout")!);
    }

    [Fact]
    public void A_profile_is_in_use_once_it_has_a_name()
    {
        // With nothing created yet the count is 1, for the profile at index 0.
        Assert.Equal(1, PlayerProfileStore.CalculateMinProfileCount());
        // The new profile takes index 1, and its values lie under the prefix "PP1.". If none is
        // created, the tuple falls back to its default of 0, null and 0, so the comparison fails
        // instead of throwing.
        Assert.Equal((1, "P1", 85), (PlayerProfileStore.CreateNewProfile() is { } created
            ? (created.Index, created.Title, _manager.GetValue("PP1.TrackOpacity")!.Value) : default));
        // Asking for index 3 is enough to raise the count to 3 + 1 = 4. That fills the places:
        // index 2 was not asked for, yet no further profile can be created, and index 4 gives
        // null.
        PlayerProfileStore.GetProfile(3);
        Assert.Equal(4, PlayerProfileStore.CalculateMinProfileCount());
        Assert.Null(PlayerProfileStore.CreateNewProfile());
        Assert.Null(PlayerProfileStore.GetProfile(4));
    }

    [Fact]
    public void Who_holds_a_value_finds_it_again_in_other_data()
    {
        var told = 0;
        PlayerServiceManager.OnSaveDataCacheCleared += () => told++;
        // The reference is made once and used on both sides of the reset, so it must find its
        // value again by key and not hold on to the old one.
        var reference = new IntValueReference("Deadzone");
        Assert.Equal((10, 10), (reference.GetValue(), reference.GetDefault()));
        reference.SetValue(50);
        // Stored as a whole number of hundredths: 50 reads as 0.5.
        Assert.Equal(0.5f, PlayerServiceManagerData.Instance!.DeadzoneNormalized);

        _manager.UpdateServices();
        _manager.ResetData();
        _manager.ClearCache();
        _manager.UpdateServices();
        // The 50 is gone and the default of 10 is back, and the event came once for the whole
        // sequence of reset, clearing and updates.
        Assert.Equal((10, 1), (reference.GetValue(), told));
        Assert.Null(new IntValueReference("").Value);
    }

    [Fact]
    public void Several_services_are_written_together_and_none_reads_defaults()
    {
        _manager.RegisterService(typeof(MemoryProvider));
        var volume = _manager.GetValue("MusicPreviewVolume")!;
        Assert.Equal(100, volume.Value);
        volume.Value = 5;
        // One write through the manager must reach both providers, so each is asked directly.
        Assert.Equal([5, 5], _manager.GetProviders<ISmallDataService>()
            .Select(static s => s.GetValue("MusicPreviewVolume")!.Value));

        _manager.Shutdown();
        // After the shutdown a write is accepted without an error but not kept: the next read
        // gives the default of 100, not 6. Asking for a value does not start the data service
        // again either.
        _manager.GetValue("MusicPreviewVolume")!.Value = 6;
        Assert.Equal(100, _manager.GetValue("MusicPreviewVolume")!.Value);
        Assert.False(_manager.DataServiceInitialized);
    }

    [Fact]
    public void Nothing_is_written_while_somebody_plays()
    {
        // The ban covers the current frame and the one after it, so it takes two steps to lift.
        // Code that renews it in every frame keeps the disk quiet throughout.
        _manager.DisableDiskWriteThisFrame();
        Assert.False(PlayerServiceManager.CanWriteToDisk);
        _host.Step();
        Assert.False(PlayerServiceManager.CanWriteToDisk);
        _host.Step();
        Assert.True(PlayerServiceManager.CanWriteToDisk);
    }

    [Fact]
    public void Note_colours_are_kept_by_set()
    {
        var color = ColorValueWrapper.GetColorValueWrapper(Zelk.Rendering.NoteColorType.NoteA, 1);
        color.Hue = 0.25f;
        // Set 0 ignores what is written to it: its hue still reads 0.9655 below, while set 1 takes
        // the same 0.25.
        ColorValueWrapper.GetColorValueWrapper(Zelk.Rendering.NoteColorType.NoteA, 0).Hue = 0.25f;
        // The store holds whole numbers, so the hue is kept as the bit pattern of the float and
        // not as a rounded number.
        Assert.Equal(BitConverter.SingleToInt32Bits(0.25f), _manager.GetValue("NoteAHue")!.Value);
        Assert.Equal(0.9655f, ColorValueWrapper.GetColorValueWrapper(Zelk.Rendering.NoteColorType.NoteA, 0).Hue);
        // A changed set counts as used, so the next free one is 2. Resetting set 1 to its defaults
        // frees it again.
        Assert.Equal(2, ColorValueWrapper.GetNextUnusedProfileIndex());
        color.ResetDefault();
        Assert.Equal(1, ColorValueWrapper.GetNextUnusedProfileIndex());
    }

    /// <summary>
    /// The second text begins like the first but ends in characters that base64 does not have; the
    /// number before them is kept. Text with no readable beginning gives an empty list, not null or
    /// an exception.
    /// </summary>
    [Theory]
    [InlineData("AQAAAAIAAAA=", "1 2")]
    [InlineData("AQAAAAIA!!!!", "1")]
    [InlineData("", "")]
    [InlineData("?", "")]
    public void A_list_is_read_as_far_as_its_text_is_whole(string text, string numbers)
    {
        _manager.GetStringValue("SeenTutorials")!.Value = text;
        Assert.Equal(numbers, string.Join(' ', PlayerSettingsData.Instance!.SeenTutorials!.Value!));
    }

    [Fact]
    public void A_list_of_numbers_stays_in_order_and_tells_of_changes()
    {
        var list = PlayerSettingsData.Instance!.UnlockedTracks!;
        var before = list.ChangeCount;
        Assert.True(list.InsertInOrder([4], []));
        // The 4 is there already, so nothing is added and the answer is false.
        Assert.False(list.InsertInOrder(4));
        // 2 is missing from the second list and stays out, while 9 is in both and goes in. An
        // empty second list, as in the first call, holds nothing back.
        Assert.True(list.InsertInOrder([2, 9], [4, 9]));
        Assert.Equal("4 9", string.Join(' ', list.Value!));
        Assert.True(list.ContainsAny([1, 9]) && !list.Contains(2) && list.ChangeCount > before);
    }

    [Fact]
    public void Scores_are_kept_in_files_whose_names_lead_nowhere_else()
    {
        var offline = _manager.GetPreferredServiceProvider<ILeaderboardsService>()!;
        const string key = "../../DI3_Song/ \u266b";
        // The scores rise from 0 to 50, so the best come last and the expected 50, 49, 48 must
        // have been sorted.
        for (var i = 0; i < 51; i++) offline.SetLeaderboardValue(new LeaderboardSubmission { key = key, score = i });
        Restart();
        offline = _manager.GetPreferredServiceProvider<ILeaderboardsService>()!;
        var result = new Result(key, 3);
        offline.DownloadLeaderboard(result);
        Assert.Equal([50, 49, 48], result.leaderboardEntries.Select(static entry => entry.Value));
        // The total is 3, the size asked for, and not the number of scores submitted.
        Assert.Equal((LeaderboardResult.RequestState.Success, 3), (result.State, result.totalLeaderboardEntries));
        // Used as a path, the key would climb out of the folder or make folders below it; one file
        // directly inside shows that it did neither.
        Assert.Single(Directory.GetFiles(Path.Combine(_host.DataFolder, "Leaderboards")));
    }

    [Fact]
    public void Equal_scores_share_a_rank_and_the_player_comes_first()
    {
        var result = new Result("", 5);
        (string Name, int Value)[] rows = [("A", 100), ("B", 90), ("P", 90), ("C", 90), ("D", 80)];
        foreach (var (name, value) in rows)
            result.AddEntry(new()
            {
                DisplayName = name, Value = value, Position = result.leaderboardEntries.Count + 1,
                IsCurrentPlayer = name == "P"
            });
        // The rows arrive with positions 1 to 5. Afterwards the three scores of 90 share position
        // 2, and D keeps 5 because four rows stand above it.
        result.FilterResults();
        Assert.Equal("A1 P2 B2 C2 D5",
            string.Join(' ', result.leaderboardEntries.Select(static e => $"{e.DisplayName}{e.Position}")));
    }

    /// <param name="secondsPerLook">So slow that each step of the start has a frame of its own.</param>
    [Theory]
    [InlineData(0.0)]
    [InlineData(0.005)]
    public void A_starting_game_reads_what_was_stored_before_anybody_asks_for_it(double secondsPerLook)
    {
        PlayerSettingsData.Instance!.MusicVolume!.Value = 12;
        // Shut down before the game starts, so that the game's own manager has to read the 12 from
        // storage.
        _manager.Shutdown();
        Seen.Clear();
        _host.SecondsPerLook = secondsPerLook;
        Game.Create<SmallGame>();
        _host.StepUntil(static () => Seen.Count == 2, atMost: 120);
        // Reader is listed before Player_Offline, yet already sees 12: stored data must be there
        // before the first service starts, and services start before the next system.
        Assert.Equal(["Service 12", "System 12"], Seen);
        Assert.Equal((100, 12), (PlayerSettingsData.Instance!.MasterVolume!.Value, PlayerSettingsData.Instance.MusicVolume!.Value));
    }

    private void Restart()
    {
        // The old manager must end before the new one reads the same folder. Services fetched from
        // it earlier have to be fetched again.
        _manager.Shutdown();
        _manager = new PlayerServiceManager();
        _manager.InitServices([typeof(Player_Offline)]);
    }

    private sealed class SmallGame : Game
    {
        public override void GetServices(List<Type> services) => services.AddRange([typeof(Reader), typeof(Player_Offline)]);

        protected override void GetGameSystems(List<GameSystem> gameSystemsToInit) =>
            gameSystemsToInit.AddRange([new PlayerServiceManager(), new NextSystem()]);
    }

    private sealed class NextSystem : GameSystemNoSetting
    {
        /// <summary>
        /// Without settings this notes "System " and no number, so a start in the wrong order shows
        /// up in the comparison and not as an exception.
        /// </summary>
        protected override void Init_Internal() => Seen.Add($"System {PlayerSettingsData.Instance?.MusicVolume?.Value}");
    }

    public sealed class Reader : InputService
    {
        public override bool InitService()
        {
            Seen.Add($"Service {PlayerSettingsData.Instance?.MusicVolume?.Value}");
            return true;
        }

        public override void UpdateService()
        {
        }

        public override void GetAllGameControllers(List<IGameController> controllers)
        {
        }
    }

    private sealed class Result(string id, int size) : LeaderboardResult(id, size, LeaderboardRequestType.GlobalTop);
}
