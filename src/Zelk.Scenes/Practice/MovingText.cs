namespace Zelk.Scenes;

/// <summary>Room for texts of any length: a long one becomes a little smaller, and moves to and fro when that is not enough.</summary>
internal static class MovingText
{
    private const float SmallestScale = 0.8f, Fade = 10f;

    /// <summary>A text that is the song's own.</summary>
    public static TranslatedText Moving(this RectTransform place, float size, float color = MenuColor.White)
    {
        var mask = place.SceneObject.Add<RectMask>();
        // The first letter is whole while the text rests.
        mask.Softness = new Vector2(Fade, 0f);
        mask.Padding = new Vector4(-Fade, 0f, 0f, 0f);
        var line = place.Fill("Words", Area.Left(0f));
        line.Pivot = At.Left;
        var label = line.Label("SongText", size, color: color);
        label.ParameterType = TranslatedText.ParamType.String;
        line.SceneObject.Get<CustomUIText>()!.Wraps = false;
        line.SceneObject.Add<ContentSizeFitter>().FitWidth = true;
        line.SceneObject.Add<ScrollWithinParent>().minScale = SmallestScale;
        return label;
    }
}
