using MarluneKit;

namespace Zelk.Scenes;

/// <summary>In place of the first menu: this version is too old, and there is the new one.</summary>
internal static class UpdateNotice
{
    public static readonly string Guid = ContentGuid.Of("Update notice");

    public static void Register() => ContentStore.AddTemplate("menus", "Update notice", Guid, Build);

    private static SceneObject Build()
    {
        var hasPage = PublisherSettings.Instance.gamePage != "";
        return PublisherScreen.Build("Update notice", "Update_Needed", hasPage ? 2 : 1, 0.985f, menu =>
        {
            var view = menu.SceneObject.Add<UpdateGameView>();
            return box =>
            {
                if (hasPage) box.Way("Page", 1, "Update_Get", view.UpdateMyApp).Primary();
                box.Way("Quit", 0, "ExitGame", view.Quit);
            };
        });
    }
}
