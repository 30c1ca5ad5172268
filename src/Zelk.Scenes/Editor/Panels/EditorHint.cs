namespace Zelk.Scenes;

/// <summary>The line that tells who tries a chart how to get back to the editor. It stays when the editor is closed.</summary>
internal static class EditorHint
{
    public static TranslatedText AddTo(Component canvas) =>
        canvas.Box("Hint", 400f, 20f, 0f, 8f, new Vector2(0.5f, 0f)).Label("", 13f, TextAlignment.Center, MenuColor.Soft);
}
