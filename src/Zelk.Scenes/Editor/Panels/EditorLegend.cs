/*
 * Builds the list of keys to the right of the track and, separately, the button that leads back to
 * the songs. AddTo makes a hideable panel with a scrolling list and one pattern row; AddLeave
 * returns its button, which the caller gives to the editor.
 */
namespace Zelk.Scenes;

/// <summary>Which key does what, to the right of the track.</summary>
internal static class EditorLegend
{
    private const float KeyWidth = 80f, RowHeight = 13.5f, LeaveHeight = 21f, UprightScale = 1.4f;

    public static void AddTo(RectTransform editor)
    {
        // Begins at 133 + 21 + 5 = 159, so that the leave button fits above it with a gap of 5. A
        // change to LeaveHeight moves both.
        var place = editor.Fill("Legend", Area.Right(EditorScene.PanelWidth, EditorScene.Margin, EditorScene.Margin, EditorParts.Top + LeaveHeight + 5f));
        var panel = place.SceneObject.Add<TrackEditorLegendPanel>();
        var controls = place.Controls(panel, side: 1f);
        var rows = controls.Fill("List", 8f, 2f, 8f, 2f).SmallColumn(0f).Fill("Rows");
        rows.SceneObject.Add<RowsAndButtons>();
        AddRow(rows);
    }

    /// <summary>The way out. In upright windows it stands there alone.</summary>
    public static ZuNavigableButton AddLeave(RectTransform editor)
    {
        // Offsets from the top right corner are negative to lead into the window.
        var place = editor.Box("Leave", EditorScene.PanelWidth, LeaveHeight, -EditorScene.Margin, -EditorParts.Top, At.TopRight);
        place.Upright(Area.Box(EditorScene.PanelWidth, LeaveHeight, -EditorScene.Margin, -EditorParts.UprightTop, At.TopRight), UprightScale);
        var button = place.SmallGround().To("LevelSelect");
        var text = place.Fill("Text", 5f, 0f, 5f);
        text.Label("TrackEditor_BackToSongs", EditorParts.TextSize, TextAlignment.Center);
        text.Shrink(EditorParts.TextSize);
        return button;
    }

    /// <summary>
    /// A pattern for the list, switched off once its two texts are wired to the element.
    /// </summary>
    private static void AddRow(RectTransform rows)
    {
        var place = rows.Box("Row", 0f, RowHeight);
        var row = place.SceneObject.Add<TrackEditorLegendPanelElement>();
        row.headingText = place.Fill("Heading").SmallText(color: MenuColor.Soft);
        row.valueText = place.Fill("Key", Area.Right(KeyWidth)).SmallText(TextAlignment.CaplineRight);
        place.SceneObject.SetActive(false);
    }
}
