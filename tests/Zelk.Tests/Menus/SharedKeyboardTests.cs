/*
 * Writes a keyboard mapping for a second player in one game, then starts another from the saved
 * data and gives that part back with the remove button. The button may show only while the second
 * mapping is picked, and has to be gone after the click.
 */
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>A keyboard of which a second player has a part.</summary>
public sealed class SharedKeyboardTests
{
    [Fact]
    public void The_part_of_another_player_can_be_given_back()
    {
        string kept;
        using (var game = new WholeGame())
        {
            // The mapping asset is itself JSON kept as a text within JSON, hence the escaped
            // quotes. Its one control belongs to player 1, so the single controller that is left
            // at the end has to be that of player 0.
            PlayerServiceManager.Instance!.GetLargeStringOrJson("KeyboardUserInputMappingV2")!.Value =
                """{"userMappingAssetsJson":["{\"defaultPlayerId\":1,""" +
                """\"serializableControls\":[{\"command\":26,\"keyCode\":98,\"negateValue\":false,\"modifierFlags\":0}]}"]}""";
            kept = game.EndAndKeep();
        }
        using (var game = new WholeGame(saved: kept))
        {
            game.Settle();
            GameStates.FindRelativeToDeepestState("CustomiseInputSettings").BecomeActive();
            game.StepUntil(static () => ZuCustomiseMenu.Instance is { InAmount: 1f });
            var menu = ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<InteractiveInputBindingMenu>()!;
            Assert.False(menu.removeSplitControllerButton!.SceneObject.ActiveSelf);
            menu.ActiveControllerMappingPicker!.TargetIndex = 1;
            game.Host.Step();
            Assert.Equal(4, menu.Rows.Count);
            Assert.True(menu.removeSplitControllerButton.SceneObject.ActiveSelf);
            menu.removeSplitControllerButton.Clicked.Invoke();
            game.Host.Step(2);
            Assert.Equal(0, ((KeyboardGameController)Assert.Single(menu.CurrentControllers)).InitialPlayerId);
            Assert.False(menu.removeSplitControllerButton.SceneObject.ActiveSelf);
        }
        Directory.Delete(kept, recursive: true);
    }
}
