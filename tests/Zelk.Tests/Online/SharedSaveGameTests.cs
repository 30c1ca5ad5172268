/*
 * Starts the whole game again and again against one shared ScriptedGames.Server and checks what
 * the saves hold after devices have played apart or the service has broken off. _devices keeps
 * each device's data folder between runs: Use starts a game from it, lets the test act and puts
 * the folder from EndAndKeep in its place. The server is all that the devices have in common.
 * Known, Play and BindKey work on the running game's static instances, so they belong inside such
 * a run.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;
using Difficulty = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Online;

/// <summary>Shared saves in the whole game: several devices, and a service that comes and goes while somebody uses the menus.</summary>
public sealed class SharedSaveGameTests : IDisposable
{
    private readonly ScriptedGames.Server _server = new();
    /// <summary>
    /// An entry is null until that device has been used, and its first game then starts without a
    /// save.
    /// </summary>
    private readonly string?[] _devices = new string?[2];

    private static PlayerSettingsData Settings => PlayerSettingsData.Instance!;

    public void Dispose() => Array.ForEach(_devices, Delete);

    [Fact]
    public void Two_devices_that_played_apart_know_both_plays_when_they_meet()
    {
        // Both devices go online once before they part. The key bound here must reach the second
        // device too, and must not be doubled when the saves are joined.
        Use(0, isOnline: true, static _ => BindKey());
        Use(1, isOnline: true, static _ => { });
        Use(0, isOnline: false, static game => Play(game, song: 0, volume: 30));
        Use(1, isOnline: false, static game => Play(game, song: 1, volume: 40));
        // The second device's play has not been sent yet, so only the first one's win and volume
        // are known.
        Use(0, isOnline: true, static _ => Assert.Equal((1, 0, 30), Known));
        // It was used last, though not online.
        foreach (var device in new[] { 1, 0 })
            Use(device, isOnline: true, static _ =>
            {
                // Wins from both sides are kept, while the volume is a setting and comes from the
                // save used last.
                Assert.Equal((1, 1, 40), Known);
                Assert.Single(KeyboardUserInputMapping.Instance.UserMappingAssets);
            });
    }

    [Fact]
    public void Wherever_the_service_breaks_off_the_game_goes_on_with_a_whole_save()
    {
        // The fixed seed repeats the same sequence of failures. The same ScriptedGames serves the
        // whole test, so its limits can change while the game runs.
        var (games, random) = (new ScriptedGames(_server, "ada"), new Random(27));
        using var game = new WholeGame(prepare: () => OnlineServices.Games = games);
        game.Settle();
        // _server.Change needs exactly one slot, so the first save has to arrive before the loop.
        game.StepUntil(() => _server.Slots.Count > 0);
        for (var i = 1; i <= 100; i++)
        {
            (games.AnswersLeft, games.Slowness) = (random.Next(3), random.Next(1, 12));
            // The service now gives 0 to 2 more answers, each after 1 to 11 frames. With 2, a save
            // can be opened and written, and then the confirmation fails.
            Settings.TrackChangeCount!.Value = i;
            // Long enough to be written, and for the next attempt.
            game.Host.Step(random.Next(60, 100));
            BaseSaveDataFile.WaitForWrites();
            game.Host.Step(125, seconds: 0.25);
            BaseSaveDataFile.WaitForWrites();
            // The menu must still respond. Up and down take turns, so the selection moves back and
            // forth.
            var selected = EventSystem.Current!.SelectedObject;
            game.Press(i % 2 == 0 ? KeyCode.UpArrow : KeyCode.DownArrow);
            Assert.NotSame(selected, EventSystem.Current.SelectedObject);
            // Reads the file and not the game's memory: it has to be whole and hold the newest
            // value, whatever the service did.
            var file = new AllTypesSaveDataFile(Directory.GetFiles(game.Host.DataFolder, "synced_savedata_*.dat").Single());
            Assert.Equal((false, i), (file.HasFailedToRead, file.GetValue("TrackChangeCount")!.Value));
            // The platform may lag behind but must hold a readable save. Change also dates the
            // slot a millisecond later, so the game meets a save that is not the one it sent.
            _server.Change(save => Assert.InRange(save.GetValue("TrackChangeCount")!.Value, 0, i));
        }
        games.AnswersLeft = int.MaxValue;
        // With the service back for good, 62.5 s must be enough to send the last value.
        game.Host.Step(250, seconds: 0.25);
        _server.Change(static save => Assert.Equal(100, save.GetValue("TrackChangeCount")!.Value));
    }

    private static (int Wins, int OtherWins, int Volume) Known => (GetWins(0), GetWins(1), Settings.MusicPreviewVolume!.Value);

    private static int GetWins(int song) => TrackListSystem.PrimaryTrackList!.Handles[song].Stats!.GetTimesCompletedDifficulty(Difficulty.Easy);

    private static void BindKey()
    {
        var keyboard = PlayerServiceManager.Instance!.GetAllGameControllers().OfType<KeyboardGameController>().First();
        keyboard.BeginModifyingMapping();
        keyboard.AddMapping(new KeyboardSerializableControl { command = ZelkCommands.SearchShortcut, keyCode = KeyCode.N });
        keyboard.EndModifyingMapping();
    }

    /// <summary>From the start of the game to its end.</summary>
    private void Use(int device, bool isOnline, Action<WholeGame> act)
    {
        // With no answers left, even the sign-in throws, which is how a device is offline here.
        using var game = new WholeGame(saved: _devices[device], prepare: () =>
            OnlineServices.Games = new ScriptedGames(_server, "ada") { AnswersLeft = isOnline ? int.MaxValue : 0 });
        game.Settle();
        // Time for the platform's save to arrive before the test acts. The same wait afterwards
        // lets the changes go out before the game ends.
        game.Host.Step(200);
        act(game);
        game.Host.Step(200);
        // The old folder has to go before its path is overwritten, or nothing would know of it any
        // more.
        Delete(_devices[device]);
        _devices[device] = game.EndAndKeep();
    }

    private static void Play(WholeGame game, int song, int volume)
    {
        Settings.MusicPreviewVolume!.Value = volume;
        LoadIntoPlayingGameState.LoadTrack(
            new PlayableTrackDataSetup(TrackListSystem.PrimaryTrackList!.Handles[song], Difficulty.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        PlayState.Active!.CurrentTrackTick = PlayState.Active.TrackData!.GameplayEndTick;
        Track.CompleteSong();
        game.StepToResults();
    }

    private static void Delete(string? folder)
    {
        if (folder != null) Directory.Delete(folder, recursive: true);
    }
}
