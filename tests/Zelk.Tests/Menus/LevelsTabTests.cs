/*
 * Drives the menus of a whole game to check how the levels tab announces rewards, leads to them
 * and pays out owed experience. Each test builds its own WholeGame, sets the player's experience
 * to what a level requires, and opens the song list. First explanations are agreed to before a tab
 * is touched. The device theories go through MenuPlayer, which finds things by the name of their
 * scene object, while the other tests change the tab directly. After an action the game is stepped
 * some frames, since the menus change as frames go by.
 */
using System.Runtime.CompilerServices;
using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.States;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>What levels bring, beside the songs that bring levels.</summary>
public sealed class LevelsTabTests
{
    /// <summary>
    /// Runs when asked for by name, as it checks nothing and saves two pictures for each screen
    /// shape: the top of the tab, then the reward shelves.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void The_rewards_of_all_levels(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        // Experience counts from the very beginning, so a level is reached by setting the total
        // that its ladder entry requires.
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(4).Required;
        GameStates.LevelSelect.BecomeActive();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        ZuSelectionListMenu.Instance!.tabGroup!.ChangeSelectedTab(ZuTabPanelGroup.TabNames.LevelUnlocks);
        game.Host.Step(60);
        new Picture().Save($"levels {width}");
        var shelves = ZuSelectionListMenu.Instance.Transform.FindChildInHierarchyWithName("RewardKinds")!.SceneObject.RectTransform!;
        // Scrolls by moving the content up by the depth of the shelves, less 40 units that stay
        // above them. With the shelves at -500, the content goes to 460.
        shelves.SceneObject.FindInAncestors<CustomScrollRect>()!.content!.AnchoredPosition = new Vector2(0f, -shelves.AnchoredPosition.Y - 40f);
        game.Host.Step(20);
        new Picture().Save($"levels {width} shelves");
    }

    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void A_reward_leads_to_where_it_is_worn_and_back(Device device)
    {
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        var ladder = ItemSystem.Settings!.unlockProgressionConfig!;
        PlayerSettingsData.Instance!.Exp.Value = ladder.GetLevel(3).Required;
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        player.Agree(game);
        var menu = ZuSelectionListMenu.Instance!;
        // Held from here to the end, because the same dot must be on before the visit and off
        // after the way back.
        var dot = MenuPlayer.Find(menu, "Tab LevelUnlocks").Transform.FindChild("IndicatorDot")!.SceneObject;
        Assert.True(dot.ActiveSelf);
        player.Use(menu, "Tab LevelUnlocks");
        game.Host.Step(40);

        var info = menu.SceneObject.FindInDescendants<UnlocksTabHandler>()!;
        Assert.Equal((int)ladder.GetLevel(3).RequiredForNextLevel, info.expToNextLevel!.IntParam1);
        // At level 3 the text counts 3 skins out of 42. A change to the reward ladder changes
        // these numbers, and the three rows expected below.
        Assert.Equal((3, 42), (info.skinsUnlockedText!.IntParam1, info.skinsUnlockedText.IntParam2));
        var rows = new List<UnlockableItemHandler>();
        info.unseenUnlocksContainer!.GetAllInDescendants(rows);
        Assert.Equal(3, rows.Count);
        // The rows come from a list and need a name of their own before the player can be sent to
        // one. The middle one of three is taken.
        rows[1].SceneObject.FindInAncestors<ZuNavigable>()!.SceneObject.Name = "New notes";
        player.Use(menu, "New notes");
        game.StepUntil(static () => ZuDropdownPopout.ActiveSelectedListAndItem.List != null);
        Assert.Same(ZuSelectionListOverride.GetOrCreateList("NoteSkinUnlocks"), ZuDropdownPopout.ActiveSelectedListAndItem.List);
        // Following the reward opens its list but puts nothing on, so the usual notes are still
        // equipped. The one that was followed counts as seen, which leaves 2 of 3.
        Assert.Equal("notes.round", ItemSystem.Instance!.NoteSkins.GetEquippedOrDefault(0, null)?.id);
        Assert.Equal(2, PlayerSettingsData.Instance.UnseenUnlocks!.Value!.Length);

        // How many steps back it takes is left open, up to four. The loop ends as soon as the song
        // list is active, and the assertion after it names the state where the way got stuck.
        for (var i = 0; i < 4 && !GameStates.LevelSelect.IsActive(); i++)
        {
            game.Settle();
            player.Back(ZuCustomiseMenu.Instance!);
        }
        Assert.True(GameStates.LevelSelect.IsActive(), $"{GameStates.Root?.GetDeepestActiveState()}");
        Assert.False(dot.ActiveSelf);
    }

    /// <summary>The tab is still there behind the closed panel, and has news again.</summary>
    [Fact]
    public void The_dot_stays_until_the_news_are_seen()
    {
        using var game = new WholeGame();
        game.Settle();
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        MenuPlayer.With(Device.Keyboard, game).Agree(game);
        var (songs, tabs) = (ZuSelectionListMenu.Instance!, ZuSelectionListMenu.Instance!.tabGroup!);
        var dot = MenuPlayer.Find(songs, "Tab LevelUnlocks").Transform.FindChild("IndicatorDot")!.SceneObject;
        // The second round gives news to a tab that has been opened before. The dot has to come on
        // again for level 2 and not just for the first level.
        for (var level = 1; level <= 2; level++)
        {
            PlayerSettingsData.Instance!.Exp.Value = UnlockProgressionConfig.Instance!.GetLevel(level).Required;
            game.Host.Step(60);
            Assert.True(dot.ActiveSelf);
            tabs.ChangeSelectedTab(ZuTabPanelGroup.TabNames.LevelUnlocks);
            game.Host.Step(60);
            // The tab is chosen a second time and the selection goes back to the songs, so that
            // the next level arrives while nobody is looking at the rewards.
            tabs.ChangeSelectedTab(ZuTabPanelGroup.TabNames.LevelUnlocks);
            songs.mainSelection!.BecomeSelected();
            game.Host.Step(60);
            Assert.False(dot.ActiveSelf);
        }
    }

    /// <summary>Earlier versions paid less for the same scores.</summary>
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Experience_that_is_owed_is_claimed_once(Device device)
    {
        // One point of experience is owed for every ten of score: 1000 / 10 = 100.
        const int score = 1000, owed = score / 10;
        using var game = new WholeGame();
        var player = MenuPlayer.With(device, game);
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        song.Stats!.UpdateStatsFromPlayStateStats(
            new PlayStateStats { finalScore = score }, song.TrackDataMetadata!.GetMetadataForDifficulty(TrackData.DifficultyType.Easy)!);
        // Set after the stats are updated, so that nothing the update notes as paid remains. With
        // 0 paid, the whole 100 is owed when the menu opens.
        PaidExp(song.Stats) = 0;
        GameStates.LevelSelect.BecomeActive();
        game.Settle();
        player.Agree(game);
        var menu = ZuSelectionListMenu.Instance!;
        player.Use(menu, "Tab LevelUnlocks");
        game.Host.Step(40);
        var claim = menu.SceneObject.FindInDescendants<UnlocksTabHandler>()!.claimPreviousExpButton!;
        // Read just before the claim, so that the rise measured below comes from the button alone.
        var exp = PlayerSettingsData.Instance!.Exp.Value;
        player.Use(menu, claim.Name, staysInMenus: false);
        game.Host.Step(20);
        // The button goes, and steps lead on from another one.
        if (device != Device.Mouse) Assert.True(MenuStage.Selected?.Get<ZuNavigable>().IsNavigable());
        Assert.Equal((exp + owed, false), (PlayerSettingsData.Instance.Exp.Value, claim.SceneObject.ActiveSelf));
        // Going to another tab and back shows the rewards afresh, and the button must not return
        // with them.
        menu.tabGroup!.ChangeSelectedTab(ZuTabPanelGroup.TabNames.TrackInfo);
        game.Host.Step(20);
        menu.tabGroup.ChangeSelectedTab(ZuTabPanelGroup.TabNames.LevelUnlocks);
        game.Host.Step(20);
        Assert.False(claim.SceneObject.ActiveInHierarchy);
    }

    /// <summary>
    /// Returns a reference to the non-public field, so assigning to the call writes into the stats
    /// object. The name is looked up at run time: if the field is renamed this still compiles, and
    /// the call then throws.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "bExp")]
    private static extern ref int PaidExp(TrackInfoPlayerStats stats);
}
