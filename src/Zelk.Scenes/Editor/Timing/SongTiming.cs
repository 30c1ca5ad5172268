namespace Zelk.Scenes;

/// <summary>The audio with its tempo and bars, and all that is to be said of the song.</summary>
internal static class SongTiming
{
    public static ClipInfoEditorPanel AddTo(RectTransform editor)
    {
        var panel = editor.Fill("Song timing");
        panel.SceneObject.SetActive(false);
        return panel.SceneObject.Add<ClipInfoEditorPanel>();
    }
}
