/*
 * Puts on the looks that levels bring and takes pictures of them in the customise menu, in a song
 * and in the menus. Each test raises the experience far enough for the rewards it needs, equips or
 * opens one after the other, and steps the game before each picture so that the change is drawn.
 * The pictures are mostly for the eye. What is asserted is that no opened list is empty and that
 * no palette leaves the menus dark.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Progression;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Everything that can be worn, in its list, to be looked at.</summary>
public sealed class LooksPictureTests
{
    /// <summary>
    /// Both screen shapes are taken, and the width in the picture names keeps the two sets apart.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void Every_list_of_looks(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(8).Required;
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        GameStates.FindRelativeToDeepestState("CustomiseWheelSkin").BecomeActive();
        // Waits until the menu has come in completely and the wheel of its preview exists, else
        // the first picture would show a menu half way in.
        game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f, ActivePlayState.Container.WheelVisuals: not null });
        game.Host.Step(60);
        Picture.Keep($"looks {width}");
        var content = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<NoteSkinChangeHandler>()!;
        content.ToggleSeperateNoteSkins();
        game.Host.Step(30);
        Picture.Keep($"looks {width} apart");
        // Toggled back, so that the pictures from here on show the notes together again.
        content.ToggleSeperateNoteSkins();
        var color = ZuCustomiseMenu.Instance.SceneObject.FindInDescendants<ZuColorPopoutButtonHandler>()!;
        color.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(20);
        color.OpenPicker();
        game.Host.Step(30);
        Picture.Keep($"looks {width} colour");
        // The picker is closed before the lists are opened, so that it does not cover them.
        color.SceneObject.FindInAncestors<ZuPopoutControlHandler>()!.DisableActivePopout();
        game.Host.Step(20);
        var openers = new List<ZuDropdownPopoutOpener>();
        ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(openers);
        // One opener after the other, without closing the last one by hand. An empty list fails
        // here, before its picture is kept.
        foreach (var opener in openers)
        {
            opener.OpenPopout();
            game.Host.Step(20);
            Assert.NotEmpty(opener.listOverride!.ActiveList.items);
            Picture.Keep($"looks {width} {opener.Name}");
        }
    }

    /// <summary>All at the same beat of a song, so that they can be laid beside each other.</summary>
    [Theory(Explicit = true)]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void Every_look_in_a_song(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(40).Required;
        game.Host.Step(10);
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[1].GetSetupForDifficulty(TrackData.DifficultyType.Hard), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.IsMusicPlaying());
        var play = PlayState.Active!;
        // The wheel is steered by the computer for the rest of the song, so nobody has to play
        // while the pictures are taken.
        play.wheelState.cpuControlledUntilFrame = int.MaxValue;
        play.SetMusicPlaybackTime(21.0);
        game.Host.Step(30);
        var items = ItemSystem.Instance!;
        foreach (var set in (ItemSystem.IConfigSet[])[items.Wheels, items.TrackSkins, items.TrackEdges, items.TrackEdgeMaterials, items.NoteSkins])
        {
            // Rewards are sorted to their set by identity. The cast throws for a reward that
            // cannot be equipped, so this relies on all of them being equipable.
            foreach (var reward in UnlockProgressionConfig.Instance!.AllUnlockable.Values.Where(reward => ((IEquipableItem)reward).ConfigSet == set))
            {
                set.Equip(0, reward.ID, null);
                // Three frames of 0.0001 seconds move the song by 0.0003 seconds in all. The new
                // look gets its frames, and the song hardly leaves the beat.
                game.Host.Step(3, 0.0001);
                new Picture().Save($"play {width} {reward.ID}");
            }
            // Back to the default before the next set, so that each picture differs from the usual
            // look in one thing.
            set.Equip(0, set.DefaultConfig!.id, null);
        }
        PlayerProfileStore.ActiveMenuProfile!.WedgeVisualAlt!.SetValue(1);
        game.Host.Step(3, 0.0001);
        new Picture().Save($"play {width} wedges");
    }

    /// <summary>A reward must take nothing away: under each palette the world of the menus is still seen.</summary>
    [Fact]
    public void Every_palette_leaves_the_menus_bright()
    {
        using var game = new WholeGame(new Int2(1280, 720));
        game.Settle();
        // Level 50 is meant to cover the palettes, which are picked out by type from all rewards
        // whatever level brings them.
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(50).Required;
        game.Host.Step(10);
        var palettes = ItemSystem.Instance!.Palettes;
        foreach (var reward in UnlockProgressionConfig.Instance!.AllUnlockable.Values.OfType<UnlockableMenuPalette>())
        {
            palettes.Equip(0, reward.ID, null);
            game.StepUnseen(90);
            game.Host.Step(3);
            var light = GetLight(new Picture().Save($"palette {reward.ID}"));
            // 45 of 255 is the least mean brightness that passes. The message names the palette
            // and what was measured.
            Assert.True(light > 45.0, $"{reward.ID}: {light:0}");
        }
    }

    /// <summary>From 0 to 255.</summary>
    private static double GetLight(Picture picture)
    {
        // Takes every fourth pixel both ways, one in 16, and makes up for it with the factor 16.
        // At 1280 x 720 that is 57,600 samples: if each channel is 60 the sum is 10,368,000, and
        // times 16 / 3 / 1280 / 720 gives 60 again. The result is exact for sides that divide by
        // 4.
        var sum = 0.0;
        for (var x = 0; x < picture.Width; x += 4)
            for (var y = 0; y < picture.Height; y += 4)
                sum += picture[x, y].r + picture[x, y].g + picture[x, y].b;
        return sum * 16.0 / 3.0 / picture.Width / picture.Height;
    }

    [Theory(Explicit = true)]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void The_companion_stands_in_the_menus(int width, int height)
    {
        using var game = new WholeGame(new Int2(width, height));
        game.Settle();
        PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(40).Required;
        game.Host.Step(60);
        var items = ItemSystem.Instance!;
        (string, string)[] looks = [("assistant.pip", "attachment.none"), ("assistant.volt", "attachment.antenna"), ("assistant.pip", "attachment.halo")];
        // Body and attachment are equipped together for each picture. The first body comes twice,
        // with nothing and with the halo, so that the attachment can be compared on the same
        // figure.
        foreach (var (body, worn) in looks)
        {
            items.MenuAssistants.Equip(0, body, null);
            items.MenuAssistantAttachments.Equip(0, worn, null);
            game.Host.Step(40);
            new Picture().Save($"companion {width} {body} {worn}");
        }
        GameStates.LevelSelect.BecomeActive();
        MenuPlayer.With(MenuPlayer.Device.Keyboard, game).Agree(game);
        // The first words about the songs leave no room for it.
        ZuSelectionListMenu.Instance!.tabGroup!.ChangeSelectedTab(ZuTabPanelGroup.TabNames.TrackFilter);
        // The tab that was just chosen brings up its explanation some frames later. The picture
        // waits for the dialog and then 60 frames more.
        game.StepUntil(static () => ModalMessageDialog.Instance!.IsActive);
        game.Host.Step(60);
        new Picture().Save($"companion {width} explains");
    }
}
