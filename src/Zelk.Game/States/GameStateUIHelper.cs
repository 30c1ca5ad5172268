namespace Zelk.States;

/// <summary>Lets buttons and animations change screens.</summary>
public sealed class GameStateUIHelper : Component
{
    /// <param name="name">Of several states with the name, the one that lies nearest.</param>
    public void ChangeState(string name) => GameStates.FindRelativeToDeepestState(name).BecomeActive();

    public void ExitButtonPressed() => GameStates.Root?.GetDeepestActiveZelkMenu()?.ExitButtonPressed();
}
