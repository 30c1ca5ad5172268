/*
 * Checks two promises about rewards. Unlocks that nobody has looked at must still count as new
 * after the game is saved and started again, and going back to one look for all notes must ask
 * first if that would overwrite a different choice. The first test runs two games in turn, handing
 * the saved folder from one to the other; the second toggles the setting directly and answers the
 * dialog through the menus.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;

namespace Zelk.Tests.Progression;

public sealed class NewRewardsTests
{
    [Fact]
    public void What_was_won_is_new_until_it_is_looked_at_also_after_the_next_start()
    {
        string kept;
        int won;
        using (var game = new WholeGame())
        {
            game.Settle();
            Assert.NotEmpty(UnlockListsUtility.CurrentLists.UpcomingUnlocks.items);
            var ladder = UnlockProgressionConfig.Instance!;
            // Jumping to the last level unlocks at once everything the ladder holds, so the unseen
            // items must equal the skins that were still locked at level 0.
            PlayerSettingsData.Instance!.Exp.Value = ladder.GetLevel(ladder.Levels.Count - 1).Required;
            game.Host.Step(10);
            won = UnlockListsUtility.CurrentLists.UnseenUnlocks.items.Count;
            Assert.Equal(ladder.GetLevel(0).FutureSkinsLocked, won);
            kept = game.EndAndKeep();
        }
        using (var game = new WholeGame(saved: kept))
        {
            game.Settle();
            Assert.Equal(won, UnlockListsUtility.CurrentLists.UnseenUnlocks.items.Count);
        }
        // The folder is deleted after the second game is disposed, as that game was started from
        // it.
        Directory.Delete(kept, recursive: true);
    }

    [Fact]
    public void One_look_for_all_notes_asks_before_it_overwrites_others()
    {
        using var game = new WholeGame();
        game.Settle();
        PlayerSettingsData.Instance!.Exp.Value = UnlockProgressionConfig.Instance!.GetLevel(3).Required;
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        game.Settle();
        var notes = ItemSystem.Instance!.NoteSkins;
        var page = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<NoteSkinChangeHandler>()!;
        // Switched on and off again with no look changed between: nothing would be lost, so it
        // goes back without a question.
        page.ToggleSeperateNoteSkins();
        page.ToggleSeperateNoteSkins();
        Assert.False(notes.HasSeparateNoteSkins(0));

        page.ToggleSeperateNoteSkins();
        Assert.Equal(Strings.NoteSkinType_MatchA.Key, page.mainSkinsLabel!.Translation);
        // Now the beat notes differ from the rest. The next toggle leaves both the setting and the
        // look as they are until the dialog is answered.
        notes.Equip(0, "notes.round", "Beat");
        page.ToggleSeperateNoteSkins();
        Assert.Equal((true, "notes.round"), (notes.HasSeparateNoteSkins(0), notes.GetEquippedOrDefault(0, "Beat")?.id));
        game.Settle();
        // Return takes the answer that keeps the separate looks, so a hasty press loses nothing.
        game.Press(KeyCode.Return);
        Assert.True(notes.HasSeparateNoteSkins(0));

        game.Settle();
        page.ToggleSeperateNoteSkins();
        game.Settle();
        // Agreeing gives up the separate looks, and the beat notes fall from notes.round back to
        // notes.cut.
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Use(ModalMessageDialog.Instance!, "Affirmative");
        Assert.Equal((false, "notes.cut"), (notes.HasSeparateNoteSkins(0), notes.GetEquippedOrDefault(0, "Beat")?.id));
    }
}
