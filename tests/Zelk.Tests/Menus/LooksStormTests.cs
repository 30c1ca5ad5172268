/*
 * Sends random keys and menu actions through five evenings of a game shared by two players, and
 * checks that nothing they own is lost. Each evening starts from the folder its player left behind
 * and must find the same belongings. After each step, experience, opened songs, keys and worn
 * rewards are checked against the state before it, and now and then the way out to the first menu
 * is tried. An evening ends with a song played to its end, after which the belongings are noted
 * and the game is kept.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Two players who share a machine, and cannot decide what to wear and which song to open, over several evenings.</summary>
public sealed class LooksStormTests
{
    /// <summary>
    /// 10,000 / 5 makes 2,000 steps an evening. The number of evenings should divide 10,000, else
    /// the division drops the rest.
    /// </summary>
    private const int Evenings = 5, Steps = 10_000 / Evenings;

    private static readonly string[] Screens = ["CustomiseMenu", "CustomiseWheelSkin", "LevelSelect", "TrackUnlocksMenu", "MainMenuHome"];
    /// <summary>
    /// Return stands here twice, so it is pressed in 2 of 7 steps and more gets opened than left.
    /// </summary>
    private static readonly KeyCode[] Keys =
        [KeyCode.DownArrow, KeyCode.UpArrow, KeyCode.LeftArrow, KeyCode.RightArrow, KeyCode.Return, KeyCode.Return, KeyCode.Escape];

    /// <summary>What must neither be lost nor come from nothing.</summary>
    private sealed record Belongings(string Worn, long Exp, string Unseen, string Songs, int KeyCount);

    private static PlayerSettingsData Player => PlayerSettingsData.Instance!;

    /// <summary>
    /// Lists are joined into strings because a record compares its members with their own equality,
    /// and two lists with the same content would count as different.
    /// </summary>
    private static Belongings Now => new(
        string.Join(' ', Rewards.Where(static reward => ((IEquipableItem)reward).IsEquippedForSlot(0, "")).Select(static reward => reward.ID)),
        Player.Exp.Value, string.Join(' ', Player.UnseenUnlocks!.Value ?? []), string.Join(' ', OpenSongs), UnlockProgressionConfig.KeyCount);

    private static IEnumerable<IUnlockable> Rewards => UnlockProgressionConfig.Instance!.AllUnlockable.Values;

    /// <summary>
    /// Follows the order of the tiers and not the order of unlocking, so the joined text does not
    /// depend on which song was opened first.
    /// </summary>
    private static List<int> OpenSongs => [.. UnlockableTracksTier.AllUnlockableTracks.Where(Player.UnlockedTracks!.Contains)];

    [Fact]
    public void Ten_thousand_random_steps_lose_nothing_and_end_in_no_dead_end()
    {
        // A fixed seed repeats the same choices. Adding or removing a call to random changes
        // everything that follows it.
        var random = new Random(24);
        var players = new (string? Saved, Belongings? Left)[2];
        for (var evening = 0; evening < Evenings; evening++)
        {
            // A reference into the array, so that what is noted at the end of the evening is there
            // when the player returns. Evenings 0, 2 and 4 belong to the first player, 1 and 3 to
            // the second.
            ref var player = ref players[evening % 2];
            using var game = new WholeGame(saved: player.Saved);
            // The folder goes once the new game has been built from it. Another one is kept at the
            // end of the evening.
            if (player.Saved != null) Directory.Delete(player.Saved, recursive: true);
            game.Settle();
            if (player.Left != null) Assert.Equal(player.Left, Now);
            for (var i = 1; i <= Steps; i++)
            {
                // Taken before the step, for the comparisons after it. With 3 keys and 5 songs the
                // sum is 8: opening one leaves 2 + 6 = 8 and passes, while a key gone without a
                // song gives 7 and fails. A new level may raise the sum.
                var (exp, songs, keys) = (Player.Exp.Value, OpenSongs, UnlockProgressionConfig.KeyCount);
                Act(game, random);
                Assert.True(Player.Exp.Value >= exp);
                Assert.Empty(songs.Except(OpenSongs));
                // A key is spent on a song, and on nothing else.
                Assert.True(UnlockProgressionConfig.KeyCount + OpenSongs.Count >= keys + songs.Count);
                foreach (var reward in Rewards)
                    if (((IEquipableItem)reward).IsEquippedForSlot(0, "")) Assert.True(reward.IsUnlocked, reward.ID);
                // Four times an evening, after steps 500, 1000, 1500 and 2000.
                if (i % 500 == 0) AssertWayOut(game);
            }
            Play(game, random);
            // Noted after the song, whose experience belongs to what must be found again, and
            // before the game ends.
            player.Left = Now;
            player.Saved = game.EndAndKeep();
        }
        foreach (var (saved, left) in players)
        {
            Directory.Delete(saved!, recursive: true);
            // A player who never opened a song would have proved nothing about keeping them.
            Assert.NotEqual("", left!.Songs);
        }
    }

    private static void Act(WholeGame game, Random random)
    {
        // Numbers 14 to 39 have no case, so in 26 of 40 steps the key below is all that happens.
        // Pick gives null where the open menu has nothing of the kind, and the step then does no
        // more than that either.
        switch (random.Next(40))
        {
            case 0: GameStates.FindRelativeToDeepestState(Screens[random.Next(Screens.Length)]).BecomeActive(); break;
            case 1: Player.Exp.Value += random.Next(200); break;
            case 2 or 3: Pick<ZuDropdownPopoutOpener>(random)?.OpenPopout(); break;
            case 4 or 5: Pick<UnlockableTrackItemHandler>(random)?.OnPressed(); break;
            case 6 or 7: Pick<ZuSelectionListItemDisplay_EquipableUnlock>(random)?.SceneObject.Get<ZuNavigable>()?.BecomeSelected(); break;
            case 8 or 9: Pick<ZuSelectionListItemDisplay_EquipableUnlock>(random)?.EquipItem(); break;
            case 10: Pick<UnlockableItemHandler>(random)?.NavigateToItem(); break;
            case 11: ZuSelectionListMenu.Instance!.tabGroup!.ChangeSelectedTab(ZuTabPanelGroup.TabNames.LevelUnlocks); break;
            case 12: Player.FilterLockedTracks!.Value = random.Next(3); break;
            case 13: ZuSelectionListMenu.Instance!.SearchString = random.Next(2) == 0 ? "" : "engine"; break;
        }
        var key = Keys[random.Next(Keys.Length)];
        game.Host.Keyboard.Press(key);
        // The key is held for one frame of 0.002 to 0.052 seconds, so short and long frames both
        // occur.
        game.Host.Step(1, 0.002 + random.NextDouble() * 0.05);
        game.Host.Keyboard.Release(key);
        // One step in ten is followed by up to 39 frames of rest. The others come so close
        // together that they fall into changes still under way.
        if (random.Next(10) == 0) game.Host.Step(random.Next(40));
    }

    /// <summary>One of those that can be seen.</summary>
    private static T? Pick<T>(Random random) where T : Component
    {
        // Nothing is picked while no menu takes input, as a player could not reach it then either.
        if (GameStateManager.Instance!.CurrentMenu is not { InputIsActive: true } menu) return null;
        var all = new List<T>();
        menu.SceneObject.GetAllInDescendants(all);
        return all.Count == 0 ? null : all[random.Next(all.Count)];
    }

    /// <summary>Escape leads to the first menu from anywhere, and there the keys go on.</summary>
    private static void AssertWayOut(WholeGame game)
    {
        // Counts the frames across calls of the condition below, which presses Escape on the first
        // and then every 60th. The frames between give a menu time to close before the next press.
        var frame = 0;
        game.StepUntil(() =>
        {
            if (GameStates.Find("MainMenuHome").IsActive()) return true;
            if (frame++ % 60 != 0) return false;
            // A key may have started a song.
            if (!GameStates.WorldMenu.IsAndShouldBeActive()) GameStates.LevelSelect.BecomeActive();
            game.Press(KeyCode.Escape);
            return false;
        });
        game.Settle();
        // Being in the first menu is not enough: after a key press something must be selected that
        // can be navigated from, or a keyboard player would be stuck there.
        game.Press(KeyCode.DownArrow);
        Assert.True(MenuStage.Selected?.Get<ZuNavigable>().IsNavigable());
    }

    /// <summary>A song brings experience, and with it levels.</summary>
    private static void Play(WholeGame game, Random random)
    {
        var songs = TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked).ToList();
        LoadIntoPlayingGameState.LoadTrack(songs[random.Next(songs.Count)].GetSetupForDifficulty(TrackData.DifficultyType.Easy), fromUserRequest: false);
        // No song begins behind a question.
        game.StepPastQuestionsUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        // Steered by the computer for 600 frames, so that there is a score to bring experience
        // before the song is completed.
        PlayState.Active!.wheelState.cpuControlledUntilFrame = int.MaxValue;
        game.Host.Step(600);
        Track.CompleteSong();
        game.StepUntil(static () => GameStates.LevelComplete.IsActive() || GameStates.CompleteSequence.IsActive());
        GameStates.LevelSelect.BecomeActive();
        // A second player who has nothing to play with is asked about again, and nobody leaves over a question.
        game.StepPastQuestionsUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
    }
}
