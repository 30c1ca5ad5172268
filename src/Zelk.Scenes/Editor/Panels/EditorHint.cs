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
        var place = canvas.Box("Hint", 420f, 2f * LineHeight, 0f, 8f, new Vector2(0.5f, 0f));
        place.Upright(place.AnchorMin, place.AnchorMax, place.OffsetMin, place.OffsetMax, UprightScale);
        var goOn = AddLine(place, "TrackEditor_SongStands", LineHeight, MenuColor.Accent);
        goOn.SceneObject.SetActive(false);
        return (AddLine(place, "TrackEditor_Explanation", 0f, MenuColor.White), goOn);
    }

    private static TranslatedText AddLine(RectTransform place, string key, float bottom, float color)
    {
        var line = place.Fill(key, bottom: bottom, top: LineHeight - bottom);
        var hint = line.Label(key, Size, TextAlignment.Center, color);
        line.Shrink(Size);
        return hint;
    }
}
