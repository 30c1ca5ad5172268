/*
 * Runs the save services without the rest of the game and checks how saves from several devices,
 * damaged ones and later versions are joined through one ScriptedGames.Server. Device.Run is one
 * start of the game: it copies the device's files in, starts the services, steps, lets the test
 * act, steps again, shuts down and copies the files back. What a device knows in its next run has
 * therefore come through its files or the server. _server.Change plays the part of another device,
 * and also serves to look at the save there.
 */
using Zelk.Framework;
using Zelk.Services;

namespace Zelk.Tests.Online;

/// <summary>Saves that follow a player to another device, and what happens when the way there is cut.</summary>
public sealed class SharedSaveTests : IDisposable
{
    /// <summary>
    /// The usual wait around each action. With an answer in every frame it is long enough to fetch
    /// a save, join it and send it.
    /// </summary>
    private const int Frames = 150;
    private const string PlayTime = "Stat.Time.InGame";

    private readonly ScriptedGames.Server _server = new();
    private readonly List<Device> _devices = [];

    /// <summary>
    /// Holds the devices made by Add, so their folders go even when a test fails.
    /// </summary>
    public void Dispose() => _devices.ForEach(static device => Directory.Delete(device.Folder, recursive: true));

    [Fact]
    public void Two_devices_that_played_apart_lose_nothing_and_the_later_one_wins()
    {
        var (first, second) = (Add(), Add());
        first.Run(isOnline: false, static device => device.Set(("both", 1), ("first", 7)));
        second.Run(isOnline: false, static device => device.Set(("both", 2), ("second", 8)));

        // The earlier save is the last one to arrive at the platform.
        second.Run(isOnline: true, static device => Assert.Equal("2 0 8", device.Values));
        // Values reads "both", "first" and "second" in that order. This device arrives last, but
        // its 1 was set earlier, so the 2 stays and only its 7 is added.
        first.Run(isOnline: true, static device => Assert.Equal("2 7 8", device.Values));
        second.Run(isOnline: true, static device => Assert.Equal("2 7 8", device.Values));
    }

    /// <summary>One of them has an older version of the game, in which a song has an older chart.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_reached_on_either_device_stays_however_often_they_part_and_meet(bool isNewerFirst)
    {
        var (old, @new) = (Add(), Add());
        for (var round = 1; round <= 2; round++)
        {
            // The old device runs first but reaches more: 9000 against 100 and level 7 against 2
            // in the first round. If the later save simply won, the better results would be lost.
            old.Run(isOnline: false, _ => Reach(chartVersion: 3, score: 9000 * round, level: 7 * round, song: 10 + round, achievement: 2, wheel: "old"));
            @new.Run(isOnline: false, _ => Reach(chartVersion: 4, score: 100 * round, level: 2 * round, song: 20 + round, achievement: 1, wheel: "new"));
            // Whoever goes first here cannot know yet what the other brings. Only the second pass,
            // in the same order, finds both complete.
            foreach (var device in isNewerFirst ? new[] { @new, old } : [old, @new]) device.Run(isOnline: true, static device => device.Step());
            foreach (var device in isNewerFirst ? new[] { @new, old } : [old, @new])
                device.Run(isOnline: true, _ => Check(device == old, round));
        }

        // Writes through the static instances of the services that Run has just started, so it
        // works only inside a run.
        static void Reach(int chartVersion, int score, int level, int song, int achievement, string wheel)
        {
            var settings = PlayerSettingsData.Instance!;
            // "Changed" is played with chart version 3 on one device and 4 on the other, so these
            // scores must stay apart. "Same" has one version on both, so its scores meet.
            Play("Changed", score, chartVersion);
            Play("Same", score, version: 1);
            settings.UnlockedTracks!.InsertInOrder(song);
            settings.DisplayLevel!.Value = level;
            settings.UnseenUnlocks!.Value = [$"level {level}"];
            PlayerServiceManager.Instance!.GetValue(Achievement.GetStateKey("first"))!.Value = achievement;
            PlayerProfileStore.GetProfile(0)!.EquippedWheel!.Value = wheel;
        }

        static void Check(bool isOld, int round)
        {
            var settings = PlayerSettingsData.Instance!;
            Assert.Equal(isOld ? 9000 * round : 100 * round, BestOf("Changed", isOld ? 3 : 4));
            Assert.Equal(9000 * round, BestOf("Same", 1));
            // Each play must be there exactly once: 100 and 9000 after the first round, and 200
            // and 18000 besides after the second. A play added again at each meeting would show up
            // here.
            var history = TrackInfoPlayerStats.GetStatsForKey("Same_Stats").GetHistoryForTrackData(Chart(1));
            Assert.Equal(
                Enumerable.Range(1, round).SelectMany(static round => new[] { 100 * round, 9000 * round }).Order(),
                history.Select(static text => PlayStateStats.Parse(text).finalScore).Order());
            // The old device unlocks 11 and 12, the new one 21 and 22. The joined list stays in
            // order and without duplicates.
            Assert.Equal(round == 1 ? [11, 21] : [11, 12, 21, 22], settings.UnlockedTracks!.Value!);
            // A lower bound only: 1800 after the first round and 3600 after the second.
            Assert.True(settings.Exp.Value >= 9000 * round / 10 * 2);
            // The higher level wins together with its own unseen unlocks. The other device's entry
            // is not added to the list.
            Assert.Equal((7 * round, $"level {7 * round}"), (settings.DisplayLevel!.Value, settings.UnseenUnlocks!.Value!.Single()));
            // The old device's 2 stays against the 1 that was set later.
            Assert.Equal(2, PlayerServiceManager.Instance!.GetValue(Achievement.GetStateKey("first"))!.Value);
            // Settings are the later one's; of two new devices that of the one that came first.
            if (round == 2) Assert.Equal("new", PlayerProfileStore.GetProfile(0)!.EquippedWheel!.Value);
        }
    }

    /// <summary>
    /// Data that this version does not know must survive being read, changed and sent again.
    /// </summary>
    [Fact]
    public void What_a_later_version_of_the_game_keeps_at_the_platform_stays()
    {
        var device = Add();
        device.Run(isOnline: true, static device =>
        {
            device.Set(("first", 7));
            Play("Song", 500, version: 1);
        });
        var (key, slot) = _server.Slots.Single();
        // Puts in three unknown things: a member at the top, a number too large for an int, and a
        // member inside a song's statistics, which are JSON within a string and therefore have
        // escaped quotes.
        var text = System.Text.Encoding.UTF8.GetString(slot.Data)
            .Replace("{\"playerValuesContainer\":{\"values\":[",
                "{\"later\":[1.50],\"playerValuesContainer\":{\"values\":[{\"key\":\"big\",\"val\":99999999999},")
            .Replace("\\\"lptcc\\\":0", "\\\"lptcc\\\":0,\\\"medals\\\":[{\\\"gold\\\":3}]");
        // Replace does nothing when its pattern is missing, and then the test would prove nothing.
        Assert.Contains("medals", text);
        // Dated later than what the device has, so the device has to take it over.
        _server.Slots[key] = slot with { Data = System.Text.Encoding.UTF8.GetBytes(text), ModifiedAt = slot.ModifiedAt.AddSeconds(1) };

        // This run changes a plain value and the next one the song's statistics, so the save is
        // rewritten at both levels around the unknown parts.
        device.Run(isOnline: true, static device => device.Set(("first", 8)));
        device.Run(isOnline: true, static _ => Play("Song", 600, version: 1));
        text = System.Text.Encoding.UTF8.GetString(_server.Slots[key].Data);
        // The 1.50 must keep its last zero, so the text itself has to be preserved and not just
        // the number. The 8 shows that the save really was written again.
        Assert.All(["\"later\":[1.50]", "{\"key\":\"big\",\"val\":99999999999}", "\\\"medals\\\":[{\\\"gold\\\":3}]", "{\"key\":\"first\",\"val\":8}"],
            part => Assert.Contains(part, text));
    }

    [Fact]
    public void A_damaged_save_at_the_platform_is_set_aside_before_it_is_written_over()
    {
        var device = Add();
        device.Run(isOnline: true, static device => device.Set(("first", 7)));
        var (key, slot) = _server.Slots.Single();
        // JSON that breaks off, with a later date than the device's own save, so the date alone
        // would speak for the damaged one.
        _server.Slots[key] = slot with { Data = "{\"play"u8.ToArray(), ModifiedAt = slot.ModifiedAt.AddSeconds(1) };
        device.Run(isOnline: true, static device => Assert.Equal("0 7 0", device.Values));
        // The bytes must be kept exactly as they came, and in one file only.
        Assert.Equal("{\"play", File.ReadAllText(Directory.GetFiles(device.Folder, "*.damaged").Single()));
        // The device's whole save has taken the damaged one's place.
        _server.Change(static save => Assert.Equal(7, save.GetValue("first")!.Value));
    }

    /// <summary>On a new device everything is new, also what the game has set by itself.</summary>
    [Theory]
    [InlineData(3600, 60, 1)]
    [InlineData(60, 3600, 2)]
    public void A_new_device_does_not_outdo_the_one_that_was_played_longer(int playedThere, int playedHere, int expected)
    {
        var (old, @new) = (Add(), Add());
        old.Run(isOnline: true, device => device.Set(("both", 1), (PlayTime, playedThere)));
        // The new device sets its value last, so by date it would win both times. Playing time
        // decides instead: with 3600 there and 60 here the old 1 stays, and the other way round
        // the 2 wins.
        @new.Run(isOnline: false, device => device.Set(("both", 2), (PlayTime, playedHere)));
        @new.Run(isOnline: true, device => Assert.Equal(expected, device.Get("both")));
        old.Run(isOnline: true, device => Assert.Equal(expected, device.Get("both")));
    }

    [Fact]
    public void What_comes_while_somebody_plays_waits_until_they_are_done()
    {
        var device = Add();
        // Set by the callback at the end of Run, before the services start, so it is there when
        // the action needs it.
        ScriptedGames? games = null;
        device.Run(isOnline: true, device =>
        {
            _server.Change(static save => save.GetValue("second")!.Value = 8);
            games!.Slowness = 100;
            device.Set(("first", 7));
            // 90 frames are fewer than the 100 that an answer now takes, so the exchange is still
            // under way when play begins.
            device.Step(90);
            // Answers arrive during these 200 frames, but the other device's 8 must not appear
            // yet.
            device.Step(200, isPlaying: true);
            Assert.Equal("0 7 0", device.Values);
            // Once play is over, the 8 is taken in without a new start.
            device.Step(300);
            Assert.Equal("0 7 8", device.Values);
        }, known => games = known);
    }

    [Fact]
    public void What_another_device_has_saved_meanwhile_is_not_written_over()
    {
        var device = Add();
        device.Run(isOnline: true, device =>
        {
            device.Set(("first", 6));
            device.Step();
            // The device believes that the platform still holds what it sent last. Sending its 7
            // must not wipe out this 8.
            _server.Change(static save => save.GetValue("second")!.Value = 8);
            device.Set(("first", 7));
            device.Step();
            Assert.Equal("0 7 8", device.Values);
        });
        // The joined save must also have reached the platform, not just this device.
        _server.Change(static save => Assert.Equal((7, 8), (save.GetValue("first")!.Value, save.GetValue("second")!.Value)));
    }

    [Fact]
    public void Two_versions_at_the_platform_become_one()
    {
        var device = Add();
        device.Run(isOnline: true, static device => device.Set(("first", 7)));
        // A save that holds only "second". Given as Conflict, it makes OpenSlot call the game's
        // resolve with both versions and store the result.
        var other = new CloudSaveDataFile([], DateTime.UtcNow);
        other.GetValue("second")!.Value = 8;
        device.Run(isOnline: true, static device => Assert.Equal("0 7 8", device.Values),
            games => games.Conflict = new SavedSlot("", other.Bytes, DateTime.UtcNow, default, ""));
        Assert.StartsWith("Zelk Zu ", _server.Slots.Values.Single().Description);
    }

    [Fact]
    public void Who_refuses_the_sign_in_plays_on_with_a_save_of_this_device()
    {
        var device = Add();
        device.Run(isOnline: true, static device => device.Set(("first", 7)), static games => games.Refuses = true);
        // The first run's 7 can only come from the device's own files, as nothing is sent for a
        // player who has not signed in.
        device.Run(isOnline: true, static device => Assert.Equal("0 7 0", device.Values), static games => games.Refuses = true);
        Assert.Empty(_server.Slots);
    }

    [Fact]
    public void Who_has_played_before_there_was_a_service_goes_on_with_what_they_had()
    {
        var device = Add();
        // The first run uses the offline service and the next one the platform's. The value has to
        // move over to the new service's save and from there to the platform.
        device.Run(isOnline: true, static device => device.Set(("first", 7)), service: typeof(Player_Offline));
        device.Run(isOnline: true, static device => Assert.Equal("0 7 0", device.Values));
        _server.Change(static save => Assert.Equal(7, save.GetValue("first")!.Value));
    }

    [Fact]
    public void Wherever_the_service_breaks_off_the_save_here_is_whole()
    {
        // The fixed seed repeats the same breaks. Each start gets 0 to 7 answers, each after 0 to
        // 11 frames, so the service can end at the sign-in, while reading or while writing.
        var (device, random) = (Add(), new Random(27));
        for (var i = 1; i <= 100; i++)
        {
            device.Run(isOnline: true, device =>
            {
                // What the last start has set must be here, however far the exchange with the
                // platform came.
                Assert.Equal(i - 1, device.Get("first"));
                device.Set(("first", i));
                // A random wait of up to 89 frames shifts the end of the run against the service's
                // answers.
                device.Step(random.Next(90));
            }, games => (games.AnswersLeft, games.Slowness) = (random.Next(8), random.Next(12)));
            // Another device finds some earlier state, and a whole one.
            if (_server.Slots.Count > 0) _server.Change(save => Assert.InRange(save.GetValue("first")!.Value, 0, i));
        }
        // The service holds out this time, so a single start must bring the platform up to the
        // last value.
        device.Run(isOnline: true, static device => device.Step());
        _server.Change(static save => Assert.Equal(100, save.GetValue("first")!.Value));
    }

    /// <summary>
    /// Charts made here differ only in their version, so that alone decides whether scores belong
    /// together.
    /// </summary>
    private static TrackDataMetadata Chart(int version) =>
        new() { DifficultyType = TrackData.DifficultyType.Hard, CompatibilityVersion = version, MaxScore = 100_000, MaxTieBreaker = 500 };

    /// <summary>
    /// Enters a result straight into the song's statistics, without a game being played.
    /// </summary>
    private static void Play(string song, int score, int version) => TrackInfoPlayerStats.GetStatsForKey(song + TrackInfoPlayerStats.KeyEnding)
        .UpdateStatsFromPlayStateStats(
            new PlayStateStats { lengthInBytes = PlayStateStats.SizeInBytes, finalScore = score, scoreAtFailure = score }, Chart(version));

    private static int BestOf(string song, int version) =>
        TrackInfoPlayerStats.GetStatsForKey(song + TrackInfoPlayerStats.KeyEnding).GetBestScoreForDifficulty(Chart(version));

    private Device Add()
    {
        _devices.Add(new Device(_server));
        return _devices[^1];
    }

    /// <summary>Keeps its files from one start of the game to the next.</summary>
    private sealed class Device(ScriptedGames.Server server)
    {
        /// <summary>
        /// Both are replaced at each Run and null before the first, so Get, Set and Step belong
        /// inside the action given to Run.
        /// </summary>
        private TestHost? _host;
        private PlayerServiceManager? _manager;

        /// <summary>
        /// The device's lasting storage. The services work in the host's own folder, and Run copies
        /// between the two.
        /// </summary>
        public string Folder { get; } = Directory.CreateTempSubdirectory("zelk-device-").FullName;

        public string Values => $"{Get("both")} {Get("first")} {Get("second")}";

        public int Get(string key) => _manager!.GetValue(key)!.Value;

        public void Set(params (string Key, int Value)[] values)
        {
            foreach (var (key, value) in values) _manager!.GetValue(key)!.Value = value;
        }

        public void Step(int frames = Frames, bool isPlaying = false)
        {
            for (var i = 0; i < frames; i++)
            {
                // Asked for again before each frame, since it holds for one frame only. This is
                // how the services learn that somebody is playing.
                if (isPlaying) _manager!.DisableDiskWriteThisFrame();
                _host!.Step();
                _manager!.UpdateServices();
                // Files are written by another thread.
                if (i % 10 == 0) BaseSaveDataFile.WaitForWrites();
            }
        }

        /// <summary>
        /// One start of the game from loading to shutdown. Being offline means both that the web is
        /// out of reach and that the first answer already fails.
        /// </summary>
        public void Run(bool isOnline, Action<Device> act, Action<ScriptedGames>? prepare = null, Type? service = null)
        {
            using var host = _host = new TestHost();
            Copy(Folder, host.DataFolder);
            Web.IsReachable = () => isOnline;
            var games = new ScriptedGames(server, "ada") { AnswersLeft = isOnline ? int.MaxValue : 0 };
            // Comes after the defaults, so it can override them, and before the services start, so
            // the first sign-in already feels it.
            prepare?.Invoke(games);
            OnlineServices.Games = games;
            _manager = new PlayerServiceManager();
            _manager.InitServices([service ?? typeof(Player_GooglePlay)]);
            // Lets the sign-in and the platform's save come through before the action. The same
            // wait afterwards gives its changes time to be written and sent.
            Step();
            act(this);
            Step();
            _manager.ShutdownServices();
            Preferences.Save();
            // Has to come last, to take along what the shutdown and the saved preferences have
            // written.
            Copy(host.DataFolder, Folder);
        }

        private static void Copy(string from, string to)
        {
            // Takes only the files at the top of the folder and replaces those of the same name.
            // Nothing is removed from the target.
            foreach (var file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
        }
    }
}
