/*
 * Checks how worn items are stored, found again and reset, how experience opens rewards, and how a
 * palette changes the background of the menus. Each test sets up an InputRig with Player_Offline
 * for the stored values, then loads the look and the items. Equip stores an id by player and slot
 * and raises OnItemEquipped; lookups fall back to a default where the id is unknown.
 * ResetInvalidEquips then puts back what the player has not unlocked.
 */
using Zelk.Backgrounds;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Services;
using Zelk.Tests.Input;
using Zelk.Tests.Rendering;

namespace Zelk.Tests.Progression;

public class EquippedItemsTests
{
    [Fact]
    public void Each_player_wears_what_is_stored_for_each_slot()
    {
        using var rig = new InputRig(host: new TestHost(), values: typeof(Player_Offline));
        GameLook.Load();
        var items = PlayStage.LoadItems();
        var heard = new List<(int, string?, string?)>();
        ItemSystem.OnItemEquipped += (profile, config, slot) => heard.Add((profile, config?.id, slot));

        items.Wheels.Equip(0, "wheel.razor", null);
        // An empty slot name means the same as null, so this repeats the line above and must not
        // raise the event again: four calls, three entries in the list.
        items.Wheels.Equip(0, "wheel.razor", "");
        items.NoteSkins.Equip(1, "notes.round", "TapA");
        // An unknown id is stored as it stands, but the event carries no config, hence the null in
        // the last entry.
        items.Palettes.Equip(0, "no such palette", null);
        Assert.Equal([(0, "wheel.razor", null), (1, "notes.round", "TapA"), (0, null, null)], heard);
        Assert.Equal("wheel.razor", Stored("EquippedWheel"));
        // Player 0 has plain keys, while player 1 has the prefix "PP1." and here the slot at the
        // end.
        Assert.Equal("notes.round", Stored("PP1.EquippedNoteSkin.TapA"));

        Assert.Equal("wheel.razor", items.Wheels.GetEquippedOrDefault(0, null)?.id);
        Assert.Same(items.Palettes.Default, items.Palettes.GetEquippedOrDefault(0, null));
        Assert.Same(items.Palettes.Default, items.Palettes.GetEquippedItemForSlot(0, "Background"));
        Assert.True(items.NoteSkins.HasSeparateNoteSkins(1));
        Assert.Equal("notes.round", items.NoteSkins.GetEquippedItemForSlot(1, "TapA")?.id);
        // Only TapA was set for player 1, so another slot still gives the usual skin.
        Assert.Equal("notes.cut", items.NoteSkins.GetEquippedItemForSlot(1, "Beat")?.id);

        // Not won yet: the wheel goes back. What nobody knows may come back itself.
        items.ResetInvalidEquips(0);
        Assert.Equal(items.Wheels.Default!.id, Stored("EquippedWheel"));
        Assert.Equal("no such palette", Stored("EquippedPalette"));
        Assert.Same(items.Palettes.Default, items.Palettes.GetEquippedItemForSlot(0, null));
        // The store still holds the unknown id. What counts as equipped is the item that the
        // lookup ends up with, here the default.
        Assert.True(items.Palettes.IsEquipped(0, items.Palettes.Default!.id, null));

        // Reads the stored text past the item lists, so it shows what was saved and not what a
        // lookup makes of it.
        static string? Stored(string key) => PlayerServiceManager.Instance!.GetStringValue(key)?.Value;
    }

    [Fact]
    public void What_a_level_brings_can_be_worn_from_then_on_and_is_new()
    {
        using var rig = new InputRig(host: new TestHost(), values: typeof(Player_Offline));
        GameLook.Load();
        var items = PlayStage.LoadItems();
        var player = PlayerSettingsData.Instance!;
        var ladder = ItemSystem.Settings!.unlockProgressionConfig!;
        var reward = ladder.GetLevel(3).Unlockables![0];
        Assert.False(reward.IsUnlocked);

        // Exactly the required amount, so the level must count as reached at its threshold and not
        // one point later.
        player.Exp.Value = ladder.GetLevel(3).Required;
        // Has to run after the experience is raised: the unseen unlocks are checked only once it
        // has.
        items.UpdateInitialising();
        Assert.True(reward.IsUnlocked);
        Assert.Equal(3, player.UnseenUnlocks!.Value!.Length);
        Assert.True(Unlocks.UnlockableExtensions.IsUnseenUnlock(reward));
        Unlocks.UnlockableExtensions.MarkUnlockableAsSeen(reward);
        Assert.False(Unlocks.UnlockableExtensions.IsUnseenUnlock(reward));
        Assert.Equal(2, player.UnseenUnlocks.Value!.Length);

        // The reset took the locked wheel away in the test above; an unlocked one has to survive
        // it.
        items.Wheels.Equip(0, reward.ID, null);
        items.ResetInvalidEquips(0);
        Assert.True(items.Wheels.IsEquipped(0, reward.ID, null));
    }

    [Fact]
    public void A_palette_brings_its_own_world_behind_the_menus()
    {
        var host = new TestHost();
        using var rig = new InputRig(host: host, values: typeof(Player_Offline));
        GameLook.Load();
        var items = PlayStage.LoadItems();
        var worlds = new BackgroundSystem();
        worlds.InitSettings(GameLook.SettingsOf<BackgroundSystemSettings>("BackgroundSystem"));
        // Both have to be updated on each step, the loading of assets and the background system
        // that waits for them, until its two lists are there.
        host.StepUntil(() =>
        {
            AssetLoadingSystem.Instance!.Update();
            worlds.UpdateInitialising();
            return worlds.BackgroundLists.Count == 2;
        });

        // Taken before the palette changes, since the same call gives another background
        // afterwards.
        var usual = BackgroundSystem.UtilityBackgrounds!.worldSelectBackground;
        Assert.Same(usual, BackgroundManager.GetWorldMenuBackground());
        items.Palettes.Equip(0, "palette.lagoon", null);
        var own = BackgroundManager.GetWorldMenuBackground()!;
        Assert.NotEqual(usual!.Guid, own.Guid);
        // A blank reference would differ from the usual one too, so the name is checked as well.
        Assert.NotEqual("", own.AssetName);
    }
}
