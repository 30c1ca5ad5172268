using Zelk.Chart;
using Zelk.Framework;
using Zelk.UI;

namespace Zelk.Tests.Screens;

/// <summary>A text as a player sees it in the window.</summary>
/// <param name="Look">In which language, and whether the player wants larger letters.</param>
/// <param name="Size">Of its smallest letters, for the text itself: menus sway, and what is nearer looks larger.</param>
/// <param name="Pixels">How large these are in the window.</param>
/// <param name="Place">Of its letters in the window. A list may show only a part of it.</param>
internal sealed record ReadText(SdfUiText Text, string Words, string Look, float Size, float Pixels, Rect Place)
{
    /// <summary>Smaller letters are a strain to read.</summary>
    public const float FewestPixels = 10f;

    /// <summary>Sizes are found in steps, and nobody sees less.</summary>
    private const float SeenShare = 0.99f;

    private const string Larger = ", larger";

    public bool IsTooSmall => Pixels < FewestPixels;

    public bool LeavesWindow => !IsInList(Text.SceneObject) && IsOutside(Place);

    public override string ToString() =>
        $"{Pixels:0.0} px, {Look}: {Text.Transform.Parent?.Parent?.SceneObject.Name}/{Text.Transform.Parent?.SceneObject.Name}/{Text.Name}: {Words}";

    /// <summary>All texts of a screen in each language, with usual letters and with larger ones.</summary>
    /// <param name="renew">Writes again what does not change with the language, and lets it come.</param>
    public static List<ReadText> FindInAllLanguages(TestHost host, Action? renew = null)
    {
        var seen = new List<ReadText>();
        var larger = PlayerSettingsProfileStore.Instance!.ScaleUI!;
        var (drawsAll, usualLanguage, usualSize) = (host.DrawsAll, TranslationSystem.ChosenLanguageIndex, larger.Value);
        host.DrawsAll = false;
        for (var size = 0; size < 2; size++)
            for (var language = SupportedLanguage.English; language < SupportedLanguage.Count; language++)
            {
                Show((int)language, size);
                renew?.Invoke();
                seen.AddRange(Find(size == 0 ? $"{language}" : $"{language}{Larger}"));
            }
        Show(usualLanguage, usualSize);
        host.DrawsAll = drawsAll;
        return seen;

        // The time stands, and all else with it.
        void Show(int language, int size)
        {
            (TranslationSystem.ChosenLanguageIndex, larger.Value) = (language, size);
            host.Step(3, seconds: 0.0);
        }
    }

    /// <summary>Whoever asks for larger letters gets none that are smaller.</summary>
    public static IEnumerable<string> FindThoseThatShrink(IEnumerable<ReadText> texts) =>
        from same in texts.GroupBy(static text => (text.Text.Transform.Parent, text.Text.Name, text.Words, text.Look.Replace(Larger, "")))
        let usual = same.Where(static text => !text.Look.EndsWith(Larger)).ToArray()
        from larger in same.Except(usual)
        where usual.Length > 0 && larger.Size < usual.Min(static text => text.Size) * SeenShare
        select $"{larger.Size / usual.Min(static text => text.Size):P1} of {larger}";

    /// <summary>Whether a part of a control is beyond an edge of the window.</summary>
    public static bool IsCutOff(RectTransform rect) => IsOutside(FindPlace(rect));

    /// <summary>Then it can be moved to where it is seen. Whole screens have masks, too, as high as the window.</summary>
    public static bool IsInList(SceneObject o) =>
        o.FindInAncestors<RectMask>() is { } mask && FindPlace(mask.SceneObject.RectTransform!).height < Window.Height - 1f;

    /// <summary>Of a control in the window.</summary>
    public static Rect FindPlace(RectTransform rect) => Between(ToWindow(rect, rect.Rect.Min), ToWindow(rect, rect.Rect.Max));

    private static bool IsOutside(Rect place) =>
        place.xMin < -1f || place.yMin < -1f || place.xMax > Window.Width + 1f || place.yMax > Window.Height + 1f;

    private static IEnumerable<ReadText> Find(string look)
    {
        var texts = new List<SdfUiText>();
        foreach (var root in Scene.Roots)
        {
            root.SceneObject.GetAllInDescendants(texts);
            foreach (var text in texts)
                if (text.IsActiveAndEnabled && !text.TextInfo.characterInfo.Take(text.TextInfo.CharacterCount).All(IsBlank) &&
                    text.CanvasRenderer is { Cull: false } renderer && renderer.GetInheritedAlpha() > 0f) yield return Measure(text, look);
        }
    }

    private static ReadText Measure(SdfUiText text, string look)
    {
        var (size, low, high) = (float.MaxValue, new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var letter in text.TextInfo.characterInfo.AsSpan(0, text.TextInfo.CharacterCount))
        {
            if (IsBlank(letter)) continue;
            size = MathF.Min(size, letter.pointSize * text.Font!.FaceScale);
            low = Vector2.Min(low, new Vector2(letter.origin, letter.baseline));
            high = Vector2.Max(high, new Vector2(letter.xAdvance, letter.baseline + letter.pointSize * 0.7f));
        }
        var corner = ToWindow(text.RectTransform, low);
        var pixelsPerUnit = Vector2.Distance(corner, ToWindow(text.RectTransform, low + Vector2.UnitY));
        return new ReadText(text, text.Text, look, size, size * pixelsPerUnit, Between(corner, ToWindow(text.RectTransform, high)));
    }

    /// <summary>Also a picture of a key or note, which is no letter.</summary>
    private static bool IsBlank(CharacterInfo letter) => letter.fontCharacter is null || letter.character is ' ' or '\u00A0' or '\u3000' or '\n';

    private static Rect Between(Vector2 low, Vector2 high) => Rect.MinMax(low.X, low.Y, high.X, high.Y);

    private static Vector2 ToWindow(RectTransform rect, Vector2 point) =>
        ScreenSpace.FromWorld(rect.SceneObject.FindInAncestors<Canvas>()!.Root.EventCamera, rect.PointToWorld(new Vector3(point, 0f)));
}
