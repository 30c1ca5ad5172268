using MarluneKit;

namespace Zelk.Scenes;

/// <summary>In place of the first menu: this version is too old, and there is the new one.</summary>
internal static class UpdateNotice
{
    public static readonly string Guid = ContentGuid.Of("Update notice");

    public static void Register() => ContentStore.AddTemplate("menus", "Update notice", Guid, Build);

    private static SceneObject Build() => PublisherScreen.Build("Update notice", "Update_Needed", 2, 0.985f, static menu =>
    {
        var view = menu.SceneObject.Add<UpdateGameView>();
        return box =>
        {
            var page = box.Way("Page", 1).Button("Update_Get", 19f, TextAlignment.Capline).Does(view.UpdateMyApp);
            ((RectTransform)page.Transform).Primary();
            view.pageButtons = [.. view.pageButtons, page.SceneObject];
            box.Way("Quit", 0).Button("ExitGame", 19f, TextAlignment.Capline).Does(view.Quit);
        };
    });
}
