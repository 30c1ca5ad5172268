namespace MarluneKit;

/// <summary>Tells the player that this version is too old to be used, and leads to the newest one.</summary>
public sealed class UpdateGameView : Component
{
    public void UpdateMyApp() => FileUtils.OpenURL(PublisherSettings.Instance.gamePage);

    public void Quit() => App.Quit();
}
