/*
 * Passes one player index on to the difficulty choice, the label and the button when created, then
 * shows the button only while that player takes part.
 */
namespace Zelk.UI;

/// <summary>Lets another player at this device dress their wheel, beside their choice of difficulty.</summary>
public sealed class OtherPlayerSelectHandler : Behaviour
{
    /// <summary>From 1 to 3.</summary>
    public int playerIndex;
    public DifficultySelectMultiOptionHandler? difficultySelect;
    public TranslatedText? label;
    public ZuNavigableButton? button;

    public ActivePlayer? Player => LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(playerIndex);

    public void OpenSkins()
    {
        GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseWheelSkin).BecomeActive();
        LocalMultiplayerSystem.Instance?.SetActiveMenuPlayer(Player);
    }

    protected override void OnCreated()
    {
        if (difficultySelect.IsAlive()) difficultySelect.playerIndex = playerIndex;
        label.SetTranslation(Strings.GetMPPlayer(playerIndex));
        // A button without ZuNavigable gets neither the player nor the click.
        if (button.Alive()?.SceneObject.Get<ZuNavigable>() is not { } navigable) return;
        navigable.localPlayerOverride = playerIndex;
        // Cleared first, so that OpenSkins is the only thing a click does.
        button!.Clicked.Clear();
        button.Clicked.Add(OpenSkins);
    }

    /// <summary>
    /// The index counts from 0, so player 1 needs at least two active players.
    /// </summary>
    protected override void OnUpdate() =>
        button.Alive()?.SceneObject.SetActiveIfNeeded(playerIndex < LocalMultiplayerSystem.ActivePlayerCount);
}
