namespace Zelk.Scenes;

/// <summary>Short notices along the lower edge of the screen.</summary>
internal static class Notices
{
    public const string Guid = "d1a10900000000000000000000000002";

    private const float Width = 360f, Height = 40f, Gap = 6f;

    public static void Register() => ContentStore.AddTemplate("menus", "Notices", Guid, Build);

    private static SceneObject Build()
    {
        var canvas = MenuParts.MenuCanvas("Notices", sorting: SortingLayers.SortingLayerType.UITop);
        var system = canvas.Fill("List", bottom: 14f).SceneObject.Add<NotificationSystemGUI>();
        system.fadeCurve = new Curve(new CurveKey(0f, 0f), new CurveKey(0.04f, 1f), new CurveKey(0.85f, 1f), new CurveKey(1f, 0f));
        var row = system.Box("Notice", Width, Height + Gap, anchor: new Vector2(0.5f, 0f));
        var notice = row.SceneObject.Add<NotificationMessage>();
        (notice.backingMessageTransform, notice.canvasGroup) = (row, row.SceneObject.Add<CanvasGroup>());
        (notice.canvasGroup.BlocksRaycasts, notice.canvasGroup.Interactable) = (false, false);
        var ground = row.Fill("Ground", bottom: Gap).Panel(MenuColor.Fresh, 1.6f);
        notice.backingImage = ground.FindChild("Edge")!.SceneObject.Get<SlantedRectangle>();
        notice.notificationText = ground.Fill("Text", 22f, 0f, 22f).Text("", 16f, TextAlignment.Capline);
        system.templateNotification = row.SceneObject;
        return canvas.SceneObject;
    }
}
