namespace Zelk.Scenes;

/// <summary>What is edited, and buttons, to the left of the track.</summary>
internal static class EditorInfo
{
    public static void AddTo(RectTransform editor)
    {
        var panel = editor.Fill("Info", EditorScene.Margin, EditorScene.Margin, 0f, EditorScene.TimelinesHeight);
        (panel.AnchorMax, panel.OffsetMax) = (new Vector2(0f, 1f), new Vector2(EditorScene.Margin + EditorScene.PanelWidth, -EditorScene.TimelinesHeight));
        panel.SceneObject.Add<TrackEditorInfoPanel>();
    }
}
