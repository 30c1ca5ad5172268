namespace Zelk.UI;

/// <summary>Starts an evening of several players when the button beside it is pressed.</summary>
public sealed class PlayerCountButton : Component
{
    public int playerCount = 2;

    protected override void OnCreated() => SceneObject.Get<Button>().RegisterOnClick(Start);

    private void Start() => SceneObject.FindInAncestors<ZuMainMenu>()?.StartWithPlayerCount(playerCount);
}
