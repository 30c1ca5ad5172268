/*
 * Makes the template for the notices that lie over everything on the top interface layer. Register
 * stores Build under a fixed Guid. Build makes a canvas with a list in it, and in the list one row
 * that NotificationSystemGUI gets as its template. Width and anchor of the list are only a start,
 * as NoticePlace sets them again.
 */
namespace Zelk.Scenes;

/// <summary>Short notices, one above the other.</summary>
internal static class Notices
{
    public const string Guid = "d1a10900000000000000000000000002";

    /// <summary>With room for two lines.</summary>
    public const float Width = 260f, RowHeight = 34f;

    private const float Gap = 3f, UprightScale = 1.5f;

    public static void Register() => ContentStore.AddTemplate("menus", "Notices", Guid, Build);

    private static SceneObject Build()
    {
        var canvas = MenuParts.MenuCanvas("Notices", sorting: SortingLayers.SortingLayerType.UITop);
        var list = canvas.Fill("All").LargerUpright(UprightScale).Box("List", Width, 0f, anchor: At.Bottom);
        var system = list.SceneObject.Add<NotificationSystemGUI>();
        // NoticePlace looks for the NotificationSystemGUI on its own object, so both have to sit
        // on the list.
        list.SceneObject.Add<NoticePlace>();
        // In during the first 4 percent of the curve, full until 85 percent, then out.
        system.fadeCurve = new Curve(new CurveKey(0f, 0f), new CurveKey(0.04f, 1f), new CurveKey(0.85f, 1f), new CurveKey(1f, 0f));
        var row = system.Fill("Notice", Area.Bottom(RowHeight));
        row.Pivot = At.Bottom;
        var notice = row.SceneObject.Add<NotificationMessage>();
        (notice.backingMessageTransform, notice.canvasGroup) = (row, row.SceneObject.Add<CanvasGroup>());
        (notice.canvasGroup.BlocksRaycasts, notice.canvasGroup.Interactable) = (false, false);
        // The gap is part of the row: of its 34 units the ground fills 31.
        var ground = row.Fill("Ground", bottom: Gap).Panel(MenuColor.Fresh, 1.6f, slant: 6f);
        // What they lie over would make them hard to read.
        ground.SceneObject.Get<SlantedRectangle>()!.Color = Color.White;
        // Relies on Panel making a child called "Edge".
        notice.backingImage = ground.FindChild("Edge")!.SceneObject.Get<SlantedRectangle>();
        var text = ground.Fill("Text", 14f, 0f, 14f);
        notice.notificationText = text.Text("", 13.5f, TextAlignment.Capline);
        text.Wrap(13.5f);
        system.templateNotification = row.SceneObject;
        return canvas.SceneObject;
    }
}
