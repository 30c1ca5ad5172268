/*
 * Builds the box in which the lyrics are typed, as a child of the info panel that reaches out
 * beside it. The group and its field are handed to the panel, and the group starts switched off.
 */
namespace Zelk.Scenes;

/// <summary>The words of the song, above the track: the camera steps back for them.</summary>
internal static class EditorLyrics
{
    private const float Height = 104f, Beside = 24f;

    /// <summary>Both panels leave so much between them.</summary>
    private const float Width = 853f - 2f * (EditorScene.Margin + EditorScene.PanelWidth + Beside), UprightWidth = 376f;

    public static void AddTo(RectTransform info, TrackEditorInfoPanel panel)
    {
        // Counted from the left edge of the info panel: 190 + 24 = 214, so the box begins 24
        // beyond its right edge. With the same on the other side, 853 - 2 * 224 = 405 remain as
        // its width.
        const float left = EditorScene.PanelWidth + Beside;
        var group = info.Box("Lyrics", Width, Height, left, 0f, At.TopLeft).Upright(Area.Box(UprightWidth, Height, left, 0f, At.TopLeft));
        group.Panel(slant: 0f, glow: EditorParts.FieldGlow);
        panel.lyricsGroup = group.SceneObject;
        var content = group.Fill("View", 4f, 2f, 4f, 2f).SmallColumn(0f);

        var place = content.Fill("Field");
        place.SceneObject.Add<NonDrawingGraphic>();
        var field = place.SceneObject.Add<ZuNavigableInputField>();
        // The edge is looked up by name among what Panel made above, so Panel must run first.
        field.ShineWith(group.FindChild("Edge")!.SceneObject.Get<SlantedRectangle>()!);
        field.textViewport = place.Fill("Window", 6f, 2f, 6f, 2f);
        var text = field.textViewport.Fill("Typed").Text("", EditorParts.TextSize + 1f, TextAlignment.TopLeft);
        text.RichText = false;
        field.textComponent = text;
        field.lineType = InputField.Lines.Multiple;
        HeadsetKeyboard.AddTo(field);
        var hint = field.textViewport.Fill("Hint");
        hint.Label("TrackEditor_LyricsHint", EditorParts.TextSize, TextAlignment.TopLeft, MenuColor.Soft);
        field.placeholder = hint.SceneObject.Get<CustomUIText>();
        var size = place.SceneObject.Add<HeightOfText>();
        size.text = text;
        // At least 88, even when empty, so that the whole view can be clicked. The view has 100
        // inside, less 5 of padding at each end, so short lyrics do not scroll.
        size.least = Height - 16f;
        panel.lyricsInputField = field;
        group.SceneObject.SetActive(false);
    }
}
