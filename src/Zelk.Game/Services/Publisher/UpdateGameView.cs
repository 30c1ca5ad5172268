namespace MarluneKit;

/// <summary>Tells the player that this version is too old to be used, and leads to the newest one.</summary>
public sealed class UpdateGameView : Component
{
    /// <summary>Of no use without the game's page.</summary>
    public SceneObject[] pageButtons = [];

    public void UpdateMyApp() => FileUtils.OpenURL(PublisherSettings.Instance.gamePage);

    public void Quit() => App.Quit();

    protected override void OnCreated()
    {
        Cursor.IsVisible = true;
        foreach (var button in pageButtons) button.SetActiveIfNeeded(PublisherSettings.Instance.gamePage != "");
    }
}
