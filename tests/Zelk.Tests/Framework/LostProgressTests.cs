/*
 * Runs the whole game on save files that are damaged, held by another program, or full of
 * impossible values, and checks what the player keeps and is told. A test lays its files in _saved
 * and passes that folder to WholeGame, whose own data folder is where the results are read.
 * Whatever must be in place before the game starts, such as a platform or a held file, is set up
 * in the prepare callback. OnlineServices.Games is then a ScriptedGames whose server holds the
 * slots.
 */
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Online;
using Zelk.UI;

namespace Zelk.Tests.Framework;

/// <summary>The whole game on the files of a player to whom something has happened.</summary>
public sealed class LostProgressTests : IDisposable
{
    /// <summary>
    /// Separate from the data folder of the game, so the files laid out here can still be compared
    /// with what the game made of them.
    /// </summary>
    private readonly string _saved = Directory.CreateTempSubdirectory("zelk-lost-").FullName;

    public void Dispose() => Directory.Delete(_saved, recursive: true);

    [Theory]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void Whoever_has_to_begin_anew_is_told_where_the_old_files_are(int width, int height)
    {
        // Save and backup are both cut off, as an intact backup would be used in silence. Their
        // texts differ, so the check at the end can tell which one was set aside.
        Directory.CreateDirectory(Path.Combine(_saved, "Previous Saves"));
        File.WriteAllText(Path.Combine(_saved, Player_Offline.SaveFile), "{\"play");
        File.WriteAllText(Path.Combine(_saved, "Previous Saves", Player_Offline.SaveFile), "{\"pl");
        using var game = new WholeGame(new Int2(width, height), _saved);
        // Waits until the dialog has come in completely, so the picture shows it in its final
        // place.
        game.StepUntil(static () => ModalMessageDialog.Instance is { IsActive: true, InAmount: 1f });
        Assert.Equal($"{Strings.ProgressIsLost.Translation}\n{game.Host.DataFolder}", ModalMessageDialog.Instance!.CurrentMessage!.message);
        game.Host.Step(30);
        Picture.Keep($"lost progress {width}");

        // A changed value gives the shutdown something to write. The damaged text must then lie
        // beside the new save under the name ending in .damaged.
        PlayerSettingsData.Instance!.TrackChangeCount!.Value = 1;
        Game.Instance!.Shutdown();
        Assert.Equal("{\"play", File.ReadAllText(Path.Combine(game.Host.DataFolder, Player_Offline.SaveFile + ".damaged")));
    }

    /// <summary>A platform answers later than the first menu appears.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_platform_brings_back_is_not_lost(bool hasKept)
    {
        // The local copy is unreadable in both cases; what differs is whether the platform has a
        // good one with the value 7.
        File.WriteAllText(Path.Combine(_saved, "synced_savedata.dat"), "{\"play");
        var server = new ScriptedGames.Server();
        var kept = new CloudSaveDataFile([], DateTime.UtcNow);
        kept.GetValue(nameof(PlayerSettingsData.TrackChangeCount))!.Value = 7;
        if (hasKept) server.Slots.Add(("ada", "synced_savedata.dat"), new SavedSlot("synced_savedata.dat", kept.Bytes, DateTime.UtcNow, default, ""));
        // The callback runs while WholeGame is being built, so the platform is there when the game
        // first asks for it.
        using var game = new WholeGame(saved: _saved, prepare: () =>
        {
            Web.IsReachable = static () => true;
            OnlineServices.Games = new ScriptedGames(server, "ada");
        });
        game.Settle();
        // 60 steps of a quarter second give the platform 15 seconds of game time to answer.
        game.Host.Step(60, seconds: 0.25);
        // With a save from the platform nothing is lost and no message may appear; without one the
        // player is told and starts from 0.
        Assert.Equal(hasKept ? null : $"{Strings.ProgressIsLost.Translation}\n{game.Host.DataFolder}", ModalMessageDialog.Instance!.CurrentMessage?.message);
        Assert.Equal(hasKept ? 7 : 0, PlayerSettingsData.Instance!.TrackChangeCount!.Value);
    }

    [Fact]
    public void What_was_played_before_there_was_a_platform_goes_along_though_somebody_holds_it_for_a_moment()
    {
        // Written under the offline name, as by a game without a platform. With one, the game must
        // carry it over to synced_savedata.dat.
        var save = new AllTypesSaveDataFile(Path.Combine(_saved, Player_Offline.SaveFile));
        save.GetValue(nameof(PlayerSettingsData.TrackChangeCount))!.Value = 7;
        save.WriteToDiskIfDirty(force: true);
        using var game = new WholeGame(saved: _saved, prepare: () =>
        {
            // Lets go by itself after a second, so nobody needs the reference. The start has to
            // wait that long instead of beginning with empty values.
            _ = new HeldFile(Path.Combine(Paths.Data, Player_Offline.SaveFile), milliseconds: 1000);
            OnlineServices.Games = new ScriptedGames(new ScriptedGames.Server(), "ada");
        });
        Assert.Equal(7, PlayerSettingsData.Instance!.TrackChangeCount!.Value);
        // The synced file must have the same text as the offline one, not just the value looked at
        // above.
        Assert.Equal(
            File.ReadAllText(Path.Combine(_saved, Player_Offline.SaveFile)), File.ReadAllText(Path.Combine(game.Host.DataFolder, "synced_savedata.dat")));
    }

    [Fact]
    public void A_new_device_tells_that_the_save_at_the_platform_cannot_be_read()
    {
        var server = new ScriptedGames.Server();
        // No folder is passed to WholeGame here, so the unreadable text can reach the device from
        // the platform alone.
        server.Slots.Add(("ada", "synced_savedata.dat"), new SavedSlot("synced_savedata.dat", "{\"play"u8.ToArray(), DateTime.UtcNow, default, ""));
        using var game = new WholeGame(prepare: () =>
        {
            Web.IsReachable = static () => true;
            OnlineServices.Games = new ScriptedGames(server, "ada");
        });
        game.Settle();
        game.Host.Step(60, seconds: 0.25);
        Assert.Equal($"{Strings.ProgressIsLost.Translation}\n{game.Host.DataFolder}", ModalMessageDialog.Instance!.CurrentMessage?.message);
        // Even a save that came from the platform is set aside on disk before a new one replaces
        // it.
        Assert.Equal("{\"play", File.ReadAllText(Path.Combine(game.Host.DataFolder, "synced_savedata.dat.damaged")));
    }

    /// <summary>By then the game has long been sounding and looking as if there were none.</summary>
    [Fact]
    public void All_of_a_save_comes_into_force_that_another_program_held_at_the_start()
    {
        const string Keys = "KeyboardUserInputMappingV2";
        string[] files = [Player_Offline.SaveFile, Player_Offline.DeviceFile];
        var device = new DeviceValuesSaveDataFile(Path.Combine(_saved, Player_Offline.DeviceFile));
        device.GetDeviceSpecificValue("SFXVolume")!.Value = 10;
        device.GetDeviceSpecificValue("VoiceVolume")!.Value = 20;
        device.WriteToDiskIfDirty(force: true);
        var save = new AllTypesSaveDataFile(Path.Combine(_saved, Player_Offline.SaveFile));
        // The hue is a float in an int slot; ToBinaryInt converts it, and exactly 0.25 must come
        // out below.
        save.GetValue("NoteAHue")!.Value = ByteUtils.ToBinaryInt(0.25f);
        save.GetValue(nameof(PlayerSettingsData.DisableScratchColorFlashing))!.Value = 1;
        // The mapping is JSON inside a string of another JSON, hence the escaped quotes. It puts
        // command 25 on key code 122, which is the Z pressed further down.
        save.GetLargeStringOrJson(Keys)!.Value = """
            {"userMappingAssetsJson":["{\"serializableControls\":[{\"command\":25,\"keyCode\":122,\"modifierFlags\":0}]}"]}
            """;
        save.GetStringValue("Exp")!.Value = "99999999";
        save.GetStringValue("EquippedWheel")!.Value = "wheel.razor";
        save.WriteToDiskIfDirty(force: true);
        // Declared out here because the files are taken inside the callback but released much
        // later. Without a time they stay held until Dispose.
        HeldFile[] held = [];
        using var game = new WholeGame(saved: _saved, prepare: () => held = [.. files.Select(static file => new HeldFile(Path.Combine(Paths.Data, file)))]);
        game.Host.ExpectErrors();
        game.Settle();
        game.Host.Step(120);
        // While the files are held the default wheel is in use, which shows that the game really
        // began without the save.
        Assert.Same(ItemSystem.Instance!.Wheels.Default, ItemSystem.Instance.Wheels.GetEquippedOrDefault(0, null));
        // Fetched before the files are released, so the later check on Hue shows that an object
        // already handed out follows the save.
        var colour = ColorValueWrapper.GetColorValueWrapper(NoteColorType.NoteA, 1);
        foreach (var file in held) file.Dispose();
        // Gives the game time to find the files free and to apply what they say.
        game.Host.Step(120);

        var mixer = SoundEffectAssets.Instance!.MixerSettings!;
        // Volumes come from the device file and the rest from the player save, so both files must
        // have been read late.
        foreach (var (name, value) in new[] { (mixer.sfxVolume, 10), (mixer.voiceVolume, 20) })
        {
            Assert.True(mixer.mainMixer!.GetFloat(name!, out var decibel));
            Assert.Equal(AudioUtils.GetSaveValueToDecibel(value), decibel);
        }
        Assert.Equal(0.25f, colour.Hue);
        Assert.Equal("wheel.razor", ItemSystem.Instance.Wheels.GetEquippedOrDefault(0, null)?.id);

        // The next key to be changed joins those that were there.
        game.Host.Keyboard.Press(KeyCode.Z);
        game.Host.Step();
        var keyboard = KeyboardInputService.Instance!.DefaultController!;
        // Z acts as the wheel button, so the stored mapping has reached the running controller.
        Assert.True(keyboard.GetKeyDown(ZelkCommands.TapWheelButton));
        keyboard.BeginModifyingMapping();
        keyboard.AddMapping(new KeyboardSerializableControl { command = ZelkCommands.TapDrumButton, keyCode = KeyCode.X });
        keyboard.EndModifyingMapping();
        // Adding X must not drop Z. The stored text escapes the inner quotes, and the comma after
        // the key code keeps 122 from matching a longer number.
        var stored = PlayerServiceManager.Instance!.GetLargeStringOrJson(Keys)!.Value;
        foreach (var (command, key) in new[] { (ZelkCommands.TapWheelButton, 122), (ZelkCommands.TapDrumButton, 120) })
            Assert.Contains($"\\\"command\\\":{(int)command},\\\"keyCode\\\":{key},", stored);
        Assert.Equal(0f, ShaderGlobals.GetFloat(ShaderIds.Of("_ScratchColorCyclingAmount")));
    }

    [Fact]
    public void What_fails_at_the_end_keeps_nothing_from_being_saved()
    {
        using var game = new WholeGame();
        game.Settle();
        game.Host.ExpectErrors();
        // Without its handler this system fails during the shutdown. Exactly one error may be
        // recorded, and the 7 must still reach the disk.
        AchievementSystem.Instance!.OnApplicationQuit = null!;
        PlayerSettingsData.Instance!.TrackChangeCount!.Value = 7;
        Game.Instance!.Shutdown();
        Assert.Single(game.Host.Errors);
        var saved = new AllTypesSaveDataFile(Path.Combine(game.Host.DataFolder, Player_Offline.SaveFile));
        Assert.Equal(7, saved.GetValue(nameof(PlayerSettingsData.TrackChangeCount))!.Value);
    }

    /// <summary>
    /// The level is worked out from the experience, not believed from the file: the largest long
    /// leads above 100 although the stored level is the smallest int, while 500 stays at 100 or
    /// below.
    /// </summary>
    [Theory]
    [InlineData(-7, 500)]
    [InlineData(int.MinValue, long.MaxValue)]
    public void A_save_with_impossible_values_or_names_starts_like_any_other(int level, long exp)
    {
        var file = new AllTypesSaveDataFile(Path.Combine(_saved, Player_Offline.SaveFile));
        file.GetValue(nameof(PlayerSettingsData.DisplayLevel))!.Value = level;
        file.GetStringValue(nameof(PlayerSettingsData.Exp))!.Value = $"{exp}";
        file.WriteToDiskIfDirty(force: true);
        // Takes off the closing brace and adds a key made of half a surrogate pair, which is no
        // valid text, and then closes the object again.
        File.WriteAllText(file.FilePath, File.ReadAllText(file.FilePath)[..^1] + ""","\ud800":1}""");
        using var game = new WholeGame(saved: _saved);
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Host.Step(60);
        Assert.Equal(exp > 500, PlayerSettingsData.Instance!.DisplayLevel!.Value > 100);
    }
}
