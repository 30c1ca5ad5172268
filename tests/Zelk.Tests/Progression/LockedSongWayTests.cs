/*
 * Follows a locked song from the list to its case on the unlock screen and on into play, once per
 * input device. GoToCase scrolls to the song, goes to the screen as a player would and has
 * NameCases label the cases by title, because MenuPlayer is told by name what to use.
 * PlayUntilThereIsAKey earns the key by playing songs through. The shorter tests cover the list
 * behind the preview, a celebration whose song is missing, and the joint where the preview music
 * starts again.
 */
using GameSystems.TrackPlayback;
using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Progression;

/// <summary>A key is earned, a locked song heard, opened and played.</summary>
public sealed class LockedSongWayTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void A_locked_song_is_heard_opened_and_played(Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        player.Agree(game);
        var songs = ZuSelectionListMenu.Instance!;
        var song = UnlockableTracksTier.GetFirstLockedTrackOrLastUnlockable()!;
        var screen = GoToCase(game, player, song);
        // Full volume means that the preview has finished fading in, so the song is really heard
        // before the case is tried.
        game.StepUntil(static () => ZuTrackUnlockListMenu.ActivePlaybackHandle is { Volume: 1f } music && music.IsMusicPlaying());

        // Without a key the case stays closed.
        player.Use(screen, song.Title!);
        Assert.False(song.IsUnlocked);
        player.Back(screen);
        // Earning the key by play is slow, so the keyboard run does it for all three; the others
        // are simply given the experience for the level after firstTrackKeyAfterLevel.
        if (device == Device.Keyboard) PlayUntilThereIsAKey(game);
        else PlayerSettingsData.Instance!.Exp.Value =
            UnlockProgressionConfig.Instance!.GetLevel(UnlockProgressionConfig.Instance.firstTrackKeyAfterLevel + 1).Required;
        game.Settle();
        GoToCase(game, player, song);
        player.Use(screen, song.Title!);
        Assert.True(song.IsUnlocked);
        // The case has to finish its opening before it is used again; that second use leads back
        // to the list, where the celebration runs.
        game.StepUntil(static () => UnlockableTrackItemHandler.ActiveUnlockSequences.Count == 0);
        game.Host.Step(5);
        player.Use(screen, song.Title!);
        game.StepUntil(() => !songs.trackUnlockSequence!.SceneObject.ActiveSelf);
        game.Settle();
        Assert.Same(song, songs.ActiveList.TargetItem);
        player.Use(songs, "Play");
        // Whoever has skipped the lesson is asked once more.
        player.Use(ModalMessageDialog.Instance!, "Alternative", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
    }

    [Fact]
    public void Nothing_is_said_of_the_song_before()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.TrackUnlocksMenu.BecomeActive();
        game.Settle();
        game.Host.Step(60);
        // This is the live list and not a copy, so the same variable shows the old song, then
        // nothing, then the new one.
        var shown = ZuSelectionListOverride.GetOrCreateList("TrackUnlockSelected")!.items;
        var before = Assert.Single(shown);
        game.Host.Keyboard.Press(KeyCode.RightArrow);
        game.Host.Step(3);
        // Three steps after the key goes down the old song must be gone already, though the next
        // one is not yet shown.
        Assert.Empty(shown);
        game.Host.Keyboard.Release(KeyCode.RightArrow);
        game.Host.Step(60);
        Assert.NotSame(before, Assert.Single(shown));
    }

    [Fact]
    public void A_celebration_ends_when_the_list_does_not_hold_its_song()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.Host.Step(10);
        var menu = ZuSelectionListMenu.Instance!;
        // The song list holds no such item, so there is nothing to scroll to; the sequence must
        // switch itself off and not wait.
        menu.trackUnlockSequence!.DisplayUnlock(new UnlockableTracksTier(0));
        game.Host.Step(5);
        Assert.False(menu.trackUnlockSequence.SceneObject.ActiveSelf);
    }

    [Fact]
    public void A_preview_goes_round_without_a_gap()
    {
        var music = new ZuTrackUnlockListMenu.PreviewClip();
        var samples = new List<TrackPlaybackHandle.FrameSample>();
        // These are the last 4096 samples of a loop of 1,437,696, which is 29.952 s at 48,000
        // samples a second. The loop starts 716,800 samples into the clip, so the frame's start
        // maps to 1,433,600 + 716,800 = 2,150,400 and fades out. Over it the 4096 samples just
        // before the loop's start, from 712,704, fade in.
        music.FillFrame(new IntRange(1_433_600, 1_437_696), samples);
        Assert.Equal([new IntRange(2_150_400, 2_154_496), new IntRange(712_704, 716_800)], samples.Select(static sample => sample.sampleRange));
        Assert.Equal([new FloatRange(1f, 0f), new FloatRange(0f, 1f)], samples.Select(static sample => sample.volume));
        samples.Clear();
        // The next frame begins one whole loop later and so reads from 716,800, exactly where the
        // fade-in stopped. One sample range is enough again.
        music.FillFrame(new IntRange(1_437_696, 1_441_792), samples);
        Assert.Equal([new IntRange(716_800, 720_896)], samples.Select(static sample => sample.sampleRange));
        Assert.Equal((29.952, 14.933),
            (Math.Round(ZuTrackUnlockListMenu.PreviewClip.LoopTime, 3), Math.Round(ZuTrackUnlockListMenu.PreviewClip.FirstOffsetTime, 3)));
    }

    private static ZuTrackUnlockListMenu GoToCase(WholeGame game, MenuPlayer player, MetadataHandle song)
    {
        ZuSelectionListMenu.Instance!.ScrollToTrack(song);
        game.Host.Step(60);
        player.Use(ZuSelectionListMenu.Instance, "Unlock");
        var screen = ZuTrackUnlockListMenu.Instance!;
        Assert.Same(screen, GameStateManager.Instance!.CurrentMenu);
        NameCases(screen);
        return screen;
    }

    /// <summary>Each open song once, from its first note to its last.</summary>
    private static void PlayUntilThereIsAKey(WholeGame game)
    {
        // The list is fixed before the first song starts, so songs opened on the way do not change
        // the loop.
        foreach (var song in TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked).ToList())
        {
            // Asked before each song, so no more is played than the key needs. A key from the last
            // song is caught by the assertion after the loop.
            if (UnlockProgressionConfig.KeyCount > 0) return;
            LoadIntoPlayingGameState.LoadTrack(song.GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
            game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
            // The game steers and hits for the whole song, as this frame is never reached.
            PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
            // At most 6000 steps of a thirtieth of a second, or 200 seconds of play, so a song
            // that never ends cannot hang the test.
            for (var i = 0; i < 6000 && GameStates.PlayingTrack.IsActive(); i++) game.Host.Step(1, 1.0 / 30.0);
            game.StepUntil(static () => GameStates.LevelComplete.IsActive() || GameStates.CompleteSequence.IsActive());
            GameStates.LevelSelect.BecomeActive();
            game.StepUntil(static () => GameStates.LevelSelect.IsActive());
            game.Host.Step(120);
            // What is new is explained once.
            ModalMessageDialog.Instance!.CloseMenu(immediate: true);
            game.Host.Step(10);
        }
        Assert.True(UnlockProgressionConfig.KeyCount > 0, $"{PlayerSettingsData.Instance!.Exp.Value} XP bring no key.");
    }

    /// <summary>The cases are told apart by their songs.</summary>
    private static void NameCases(ZuTrackUnlockListMenu screen)
    {
        var cases = new List<UnlockableTrackItemHandler>();
        screen.SceneObject.GetAllInDescendants(cases);
        // The title goes on the navigable object inside the case, as that is what the player's Use
        // is given to look for.
        foreach (var one in cases)
            one.SceneObject.FindInDescendants<ZuNavigable>()!.SceneObject.Name = one.SceneObject.Get<ZuSelectionListItemDisplay>()!.Item.item!.Title!;
    }
}
