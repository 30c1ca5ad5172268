/*
 * Follows one wheel from the list of looks into a song and through a restart, with keyboard,
 * gamepad and mouse. The first game tries what must not change the worn wheel, leaving the list
 * and pressing a locked one, and then chooses the won wheel and plays. The second game starts from
 * the kept folder and plays without choosing anything. Two things are compared throughout: the id
 * that is equipped, and the material seen on the wheel.
 */
using Unlocks;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.States;
using Zelk.UI;
using Device = Zelk.Tests.Menus.MenuPlayer.Device;

namespace Zelk.Tests.Menus;

/// <summary>A wheel that a level has brought: looked at, put on, seen in the next song, and still worn after the next start.</summary>
public sealed class LooksWayTests
{
    /// <summary>
    /// Level 3, which the test sets, brings the second wheel but not the third.
    /// </summary>
    private const string Usual = "wheel.night", Won = "wheel.razor", Locked = "wheel.twin";

    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void A_won_wheel_is_worn(Device device)
    {
        string kept;
        // The braces end the first game before the second is built from the folder it kept.
        using (var game = new WholeGame())
        {
            var player = MenuPlayer.With(device, game);
            game.Settle();
            PlayerSettingsData.Instance!.Exp.Value = ItemSystem.Settings!.unlockProgressionConfig!.GetLevel(3).Required;
            var looks = ZuCustomiseMenu.Instance!;
            player.Use(GameStateManager.Instance!.CurrentMenu!, "Settings");
            player.Use(looks, "Tab CustomiseWheelSkin");
            // The preview is what the test looks at, so its wheel must exist before a list is
            // opened.
            game.StepUntil(() => looks.ActivePlayState?.Container?.WheelVisuals != null);
            game.Host.Step(30);

            // Left without a choice, the list takes off what was looked at.
            OpenList(game, player);
            // The list opens at its top, to within one unit.
            Assert.Equal(0f, looks.SceneObject.FindInDescendants<ZuDropdownPopout>()!.SceneObject.FindInDescendants<CustomScrollRect>()!.content!.AnchoredPosition.Y, 1f);
            LookAt(game, Won);
            // Being selected is enough to show the wheel in the preview, while the equipped one
            // stays.
            game.StepUntil(() => WearsRazor(looks.ActivePlayState));
            // The mouse leaves the list by pressing the tab behind it, the other devices by going
            // back.
            if (device == Device.Mouse) player.Use(looks, "Tab CustomiseWheelSkin");
            else player.Back(looks);
            game.Host.Step(5);
            Assert.Equal((false, Usual), (WearsRazor(looks.ActivePlayState), Worn));

            OpenList(game, player);
            // Pressing a locked wheel neither shows nor equips it, and the list stays open: the
            // won wheel is pressed next without opening it again.
            player.Use(looks, Locked);
            Assert.Equal((false, Usual), (WearsRazor(looks.ActivePlayState), Worn));
            player.Use(looks, Won);
            // A valid choice closes the list by itself and equips the wheel.
            Assert.Null(ZuDropdownPopout.ActiveSelectedListAndItem.List);
            Assert.Equal(Won, Worn);
            player.Back(looks);
            Play(game, player);
            kept = game.EndAndKeep();
        }

        using (var game = new WholeGame(saved: kept))
        {
            game.Settle();
            Play(game, MenuPlayer.With(device, game));
        }
        Directory.Delete(kept, recursive: true);
    }

    private static string? Worn => ItemSystem.Instance!.Wheels.GetEquippedOrDefault(0, null)?.id;

    private static void Play(WholeGame game, MenuPlayer player)
    {
        // Play may lead to the song list instead of straight into a song. In that case the
        // explanations are agreed to and Play is pressed again there.
        player.Use(GameStateManager.Instance!.CurrentMenu!, "Play", staysInMenus: false);
        game.Host.Step(60);
        if (GameStates.LevelSelect.IsActive())
        {
            game.Settle();
            player.Agree(game);
            player.Use(ZuSelectionListMenu.Instance!, "Play", staysInMenus: false);
        }
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive() && PlayState.Active!.Container?.WheelVisuals != null);
        game.Host.Step(10);
        Assert.True(WearsRazor(PlayState.Active!));
    }

    /// <summary>The rows are told apart by their items.</summary>
    private static void OpenList(WholeGame game, MenuPlayer player)
    {
        player.Use(ZuCustomiseMenu.Instance!, "WheelUnlocks");
        game.Host.Step(5);
        // Rows are renamed to the id of their item each time the list opens, so that Use and
        // LookAt can find them by name.
        foreach (var row in Rows()) row.SceneObject.Name = ((IUnlockable)row.Item.item!).ID;
    }

    private static void LookAt(WholeGame game, string id)
    {
        // Selects the row without pressing it. A missing id fails here, since Find then gives
        // null.
        Rows().Find(row => row.Name == id)!.SceneObject.Get<ZuNavigable>()!.BecomeSelected();
        game.Host.Step(5);
    }

    private static List<ZuSelectionListItemDisplay_EquipableUnlock> Rows()
    {
        var rows = new List<ZuSelectionListItemDisplay_EquipableUnlock>();
        ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(rows);
        return rows;
    }

    /// <summary>
    /// Tells the wheel by the name of a shared material. Without a play state, container or wheel
    /// no parts are collected and the answer is false. Inactive parts count too, so a part does not
    /// have to be showing at that moment.
    /// </summary>
    private static bool WearsRazor(PlayState? play)
    {
        var parts = new List<MeshRenderer>();
        play?.Container?.WheelVisuals?.SceneObject.GetAllInDescendants(parts, inactiveToo: true);
        return parts.Exists(static part => part.SharedMaterial?.Name.Contains("RotorBlades") == true);
    }
}
