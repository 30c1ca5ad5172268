namespace Zelk.Scenes;

/// <summary>The line that tells who tries a chart how to get back to the editor. It stays when the editor is closed.</summary>
internal static class EditorHint
{
    public static TranslatedText AddTo(Component canvas)
    {
        const float uprightScale = 1.6f;
        var place = canvas.Box("Hint", 420f, 20f, 0f, 8f, new Vector2(0.5f, 0f));
        place.Upright(place.AnchorMin, place.AnchorMax, place.OffsetMin, place.OffsetMax, uprightScale);
        var hint = place.Label("TrackEditor_Explanation", 13f, TextAlignment.Center, MenuColor.White);
        place.Shrink(13f);
        return hint;
    }
}
