/*
 * Plays the road of a new player with keyboard, gamepad and mouse: leave the first lesson, play
 * songs until a reward appears, wear it, then earn a key and open a song. The game is saved and
 * started anew in the middle, so the worn look has to survive that. PlayNext is Choose followed by
 * Play; Choose moves the list to a song, and Play runs it and returns to the list, which the next
 * call relies on. OpenSong and WearReward also end in the list.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Progression;

/// <summary>What songs are played for: something to wear, and further songs. Only the notes are hit by the game itself.</summary>
public sealed class RewardWayTests
{
    private const string FirstReward = "track.hexagons";

    private static ZuSelectionListMenu Songs => ZuSelectionListMenu.Instance!;

    /// <summary>
    /// Null when the list's target is not a song, as the list can hold other items too.
    /// </summary>
    private static MetadataHandle? Chosen => (Songs.ActiveList.TargetItem as ITrackItem)?.Metadata;

    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Songs_bring_a_look_and_a_key(Device device)
    {
        string kept;
        using (var game = new WholeGame())
        {
            var player = MenuPlayer.With(device, game);
            game.Settle();
            LeaveFirstLesson(game, player);
            while (PlayerSettingsData.Instance!.UnseenUnlocks!.Value is not { Length: > 0 }) PlayNext(game, player);
            WearReward(game, player);
            // One more song before saving shows that the look is worn in play and not just marked
            // as equipped.
            PlayNext(game, player, FirstReward);
            kept = game.EndAndKeep();
        }

        using (var game = new WholeGame(saved: kept))
        {
            // The second game has started from the folder by now, so it can go before the long
            // part of the test.
            Directory.Delete(kept, recursive: true);
            var player = MenuPlayer.With(device, game);
            game.Settle();
            player.Use(GameStateManager.Instance!.CurrentMenu!, "Play");
            game.StepUntil(static () => GameStates.LevelSelect.IsActive());
            player.Agree(game);
            // At least one song is played even if a key is already there, so the look is checked
            // after the restart in any case.
            do PlayNext(game, player, FirstReward);
            while (UnlockProgressionConfig.KeyCount == 0);
            OpenSong(game, player);
            Play(game, player, FirstReward);
        }
    }

    private static void LeaveFirstLesson(WholeGame game, MenuPlayer player)
    {
        // A new game goes from here straight into the lesson and not to the song list, so the
        // lesson has to be paused and left through "Songs".
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play");
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        game.Host.Step(60);
        player.Pause();
        game.Settle();
        player.Use(Songs, "Songs");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        player.Agree(game);
    }

    /// <summary>Each song once: a second time it brings little.</summary>
    private static void PlayNext(WholeGame game, MenuPlayer player, string? worn = null)
    {
        // Fails in Choose when no open song is left untried, so a ladder that gives too little
        // ends the test and does not loop forever.
        Choose(game, player, static song => song.IsUnlocked && !song.Stats!.HasAttemptedAnyDifficulty);
        Play(game, player, worn);
    }

    private static void Choose(WholeGame game, MenuPlayer player, Predicate<MetadataHandle> isWanted)
    {
        // Items that are not songs are passed over, but still count in the index, which is
        // therefore comparable with targetPosition.
        var (list, wanted) = (Songs.ActiveList, Songs.ActiveList.items.FindIndex(item => item is ITrackItem { Metadata: { } song } && isWanted(song)));
        Assert.True(wanted >= 0);
        // The direction is worked out anew for each move. Twelve moves are the limit: a song
        // farther away than that fails the assertion below.
        for (var i = 0; i < 12 && list.targetPosition.index != wanted; i++)
        {
            player.MoveList(Songs, Songs.mainSelection!.Name, isDown: wanted > list.targetPosition.index);
            // The list needs time to come to rest before its target is read again.
            game.Host.Step(40);
        }
        Assert.Equal(wanted, list.targetPosition.index);
    }

    private static void Play(WholeGame game, MenuPlayer player, string? worn)
    {
        // This press leaves the menus, so the player must not expect to remain in them.
        player.Use(Songs, "Play", staysInMenus: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        var play = PlayState.Active!;
        // The equipped look has to arrive at the track itself: the renderer's material is
        // compared, not the setting. With no look named, nothing is checked.
        if (worn != null) Assert.Equal("Hexagons", play.Container!.SplineRenderer!.splineMaterialOverride?.Name);
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        // Up to 9000 steps of a thirtieth of a second, so a song has 300 seconds to end.
        for (var i = 0; i < 9000 && GameStates.PlayingTrack.IsActive(); i++) game.Host.Step(1, 1.0 / 30.0);
        // A level is told of before the results are counted to their end.
        game.StepUntil(static () => GameStates.LevelComplete.IsActive() || ModalMessageDialog.Instance!.IsActive);
        // Agreed to twice, because a dialog can come before the results are complete and another
        // once they are.
        player.Agree(game);
        game.StepUntil(static () => GameStates.LevelComplete.IsActive());
        player.Agree(game);
        player.Use(Songs, "BackButton");
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        player.Agree(game);
    }

    private static void WearReward(WholeGame game, MenuPlayer player)
    {
        player.Use(Songs, "Tab LevelUnlocks");
        game.Host.Step(40);
        var news = Songs.SceneObject.FindInDescendants<UnlocksTabHandler>()!.unseenUnlocksContainer!;
        // The first unseen item gets a name of its own, given to the navigable object around it,
        // so that the player can be sent there.
        news.FindInDescendants<UnlockableItemHandler>()!.SceneObject.FindInAncestors<ZuNavigable>()!.SceneObject.Name = "News";
        player.Use(Songs, "News");
        game.StepUntil(static () => ZuDropdownPopout.ActiveSelectedListAndItem.List != null);
        game.Settle();
        var looks = ZuCustomiseMenu.Instance!;
        var rows = new List<ZuSelectionListItemDisplay_EquipableUnlock>();
        looks.SceneObject.GetAllInDescendants(rows);
        // Rows are named by the ID of what they equip, which lets the reward be picked by the same
        // constant that is checked afterwards.
        foreach (var row in rows) row.SceneObject.Name = ((IUnlockable)row.Item.item!).ID;
        player.Use(looks, FirstReward);
        Assert.Equal(FirstReward, ItemSystem.Instance!.TrackSkins.GetEquippedOrDefault(0, null)?.id);
        // How many steps lead back depends on what is open, so Back is pressed until the song list
        // is reached, four times at most.
        for (var i = 0; i < 4 && !GameStates.LevelSelect.IsActive(); i++)
        {
            player.Back(looks);
            game.Settle();
        }
        player.Agree(game);
        // Where the rewards were listed, the song is seen again.
        player.Use(Songs, "Tab LevelUnlocks");
        game.Host.Step(40);
    }

    /// <summary>Heard first, then opened with a key.</summary>
    private static void OpenSong(WholeGame game, MenuPlayer player)
    {
        Choose(game, player, static song => !song.IsUnlocked);
        var song = Chosen!;
        player.Use(Songs, "Unlock");
        var screen = ZuTrackUnlockListMenu.Instance!;
        game.StepUntil(static () => ZuTrackUnlockListMenu.ActivePlaybackHandle is { Volume: 1f } music && music.IsMusicPlaying());
        var cases = new List<UnlockableTrackItemHandler>();
        screen.SceneObject.GetAllInDescendants(cases);
        // The case is found by the song it holds, not by its place on the screen.
        cases.Find(one => one.SceneObject.Get<ZuSelectionListItemDisplay>()!.Item.item == song)!
            .SceneObject.FindInDescendants<ZuNavigable>()!.SceneObject.Name = "Case";
        player.Use(screen, "Case");
        Assert.True(song.IsUnlocked);
        game.StepUntil(static () => UnlockableTrackItemHandler.ActiveUnlockSequences.Count == 0);
        // The case is used a second time to go back to the list, which works once its opening
        // sequence is over and a few steps have passed.
        game.Host.Step(5);
        player.Use(screen, "Case");
        game.StepUntil(static () => !Songs.trackUnlockSequence!.SceneObject.ActiveSelf);
        player.Agree(game);
        // After the celebration the list must rest on the song that was just opened.
        Assert.Same(song, Chosen);
    }
}
