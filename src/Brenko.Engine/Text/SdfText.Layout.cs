namespace Brenko.Engine;

public abstract partial class SdfText
{
    /// <summary>Too fine for anybody to see which side of a step a text came to stand on.</summary>
    private const float SizeStep = 0.05f;

    private static readonly TextParser Parser = new();
    private static readonly TextInfo Scratch = new();

    private Vector2 _preferred = new(-1f);
    private float _preferredForWidth = -1f;

    /// <summary>The text as it was laid out last.</summary>
    public TextInfo TextInfo { get; } = new();

    /// <summary>The size that <see cref="AutoSize"/> has chosen, or the one that was set.</summary>
    public float RenderedFontSize { get; private set; }

    public float RenderedWidth => TextInfo.RenderedSize.X;

    public float RenderedHeight => TextInfo.RenderedSize.Y;

    /// <summary>On one line.</summary>
    public float PreferredWidth => GetPreferredValues(float.PositiveInfinity).X;

    /// <summary>At the width that the rectangle has now.</summary>
    public float PreferredHeight => GetPreferredValues(_wraps ? TextRect.width : float.PositiveInfinity).Y;

    float ILayoutElement.MinWidth => -1f;
    float ILayoutElement.FlexibleWidth => -1f;
    float ILayoutElement.MinHeight => -1f;
    float ILayoutElement.FlexibleHeight => -1f;
    int ILayoutElement.LayoutPriority => 0;

    private Rect TextRect
    {
        get
        {
            var rect = RectTransform.Rect;
            return Rect.MinMax(rect.xMin + _margin.X, rect.yMin + _margin.W, rect.xMax - _margin.Z, rect.yMax - _margin.Y);
        }
    }

    /// <summary>How large the text wants to be, margins included, when it may become this wide.</summary>
    public Vector2 GetPreferredValues(float width)
    {
        if (Font is not { } font) return Vector2.Zero;
        if (_preferred.X < 0f || width != _preferredForWidth)
        {
            _preferredForWidth = width;
            _preferred = MeasureAt(_autoSize ? _maxFontSize : _fontSize, font, width);
        }
        return _preferred + new Vector2(_margin.X + _margin.Z, _margin.Y + _margin.W);
    }

    /// <summary>How large a text would be at this text's looks, on one line.</summary>
    public Vector2 GetPreferredValues(string text)
    {
        if (Font is not { } font) return Vector2.Zero;
        Parser.Parse(text, _richText, _fontSize, _fontStyle, Color32.White, Scratch);
        return TextLayout.Measure(Scratch, SettingsFor(font), float.PositiveInfinity);
    }

    private Vector2 MeasureAt(float size, FontAsset font, float width)
    {
        Parser.Parse(Text, _richText, size, _fontStyle, Color32.White, Scratch);
        return TextLayout.Measure(Scratch, SettingsFor(font), width);
    }

    private void LayOut(FontAsset font, Color32 color)
    {
        RenderedFontSize = _autoSize ? FindFittingSize(font) : _fontSize;
        Parser.Parse(Text, _richText, RenderedFontSize, _fontStyle, color, TextInfo);
        TextLayout.Run(TextInfo, SettingsFor(font));
    }

    private float FindFittingSize(FontAsset font)
    {
        if (Fits(_maxFontSize)) return _maxFontSize;
        float low = _minFontSize, high = _maxFontSize;
        while (high - low > SizeStep)
        {
            var middle = (low + high) * 0.5f;
            if (Fits(middle)) low = middle;
            else high = middle;
        }
        return low;

        bool Fits(float size)
        {
            var room = TextRect.Size;
            var wanted = MeasureAt(size, font, _wraps ? room.X : float.PositiveInfinity);
            return wanted.X <= room.X + 0.01f && wanted.Y <= room.Y + 0.01f && !Scratch.HasBrokenWord;
        }
    }

    private TextSettings SettingsFor(FontAsset font) => new()
    {
        font = font,
        rect = TextRect,
        wraps = _wraps,
        alignment = _alignment,
        characterSpacing = _characterSpacing,
        lineSpacing = _lineSpacing,
    };
}
