namespace Zelk.Scenes;

/// <summary>
/// What is said to somebody who tries a chart: how to get back to the editor, and how a song goes on that stands still. It stays
/// when the editor is closed.
/// </summary>
internal static class EditorHint
{
    private const float Size = 13f, LineHeight = 20f, UprightScale = 1.6f;

    public static (TranslatedText Back, TranslatedText GoOn) AddTo(Component canvas)
    {
        // On the track, where nothing else is said: below it lies what tells early hits from late ones.
        var goOn = AddLine(canvas, "TrackEditor_SongStands", 0f, new Vector2(0.5f, 0.52f));
        goOn.SceneObject.SetActive(false);
        return (AddLine(canvas, "TrackEditor_Explanation", 8f, At.Bottom), goOn);
    }

    public static TranslatedText AddLine(Component canvas, string key, float bottom, Vector2 anchor, int lines = 1)
    {
        var line = canvas.Box(key, 420f, lines * LineHeight, 0f, bottom, anchor);
        line.Upright(Area.Box(420f, (lines + 1) * LineHeight, 0f, bottom, anchor), UprightScale);
        var hint = line.Label(key, Size, TextAlignment.Center);
        line.SceneObject.Get<CustomUIText>()!.FontName = "Main_Outline";
        line.Wrap(Size);
        return hint;
    }
}
