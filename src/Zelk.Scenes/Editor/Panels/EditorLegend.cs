namespace Zelk.Scenes;

/// <summary>Which key does what, to the right of the track.</summary>
internal static class EditorLegend
{
    public static void AddTo(RectTransform editor)
    {
        var panel = editor.Fill("Legend", 0f, EditorScene.Margin, EditorScene.Margin, EditorScene.TimelinesHeight);
        (panel.AnchorMin, panel.OffsetMin) = (Vector2.UnitX, new Vector2(-EditorScene.Margin - EditorScene.PanelWidth, EditorScene.Margin));
        panel.SceneObject.Add<TrackEditorLegendPanel>();
    }
}
