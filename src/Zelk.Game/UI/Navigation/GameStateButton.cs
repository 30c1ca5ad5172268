namespace Zelk.UI;

/// <summary>Takes the player to a screen when the button beside it is pressed.</summary>
[UpdateIn(UpdateGroup.Controls)]
public sealed class GameStateButton : Component
{
    internal const string MethodName = nameof(ChangeGameState);

    /// <summary>By its name; of several, the one that lies nearest.</summary>
    public string? state;

    public void ChangeGameState() => GlobalUIMethods.ChangeGameState(state);

    protected override void OnCreated() => SceneObject.Get<Button>().RegisterOnClick(ChangeGameState);
}
