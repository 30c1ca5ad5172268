namespace Zelk.Editor;

/// <summary>What can be done, and the key for it.</summary>
public sealed class TrackEditorLegendPanelElement : EditorPanelRow
{
    private const float Gap = 6f;

    /// <summary>Of their size, that letters may lose for a long text to stay on its line.</summary>
    private const float MostLost = 0.08f;

    [NotStored] private float? _lineHeight;

    public void SetValue(string newValue) => SetText(valueText, newValue);

    /// <summary>The shorter the key's name, the more room there is for what it does. What is still too long takes two lines.</summary>
    protected override void OnUpdate()
    {
        if (!headingText.IsAlive() || !valueText.IsAlive()) return;
        // The height of the line keeps larger letters as small as others.
        var letters = headingText.Font?.FaceScale ?? 1f;
        var taken = MathF.Min(valueText.PreferredWidth / letters, valueText.RectTransform.Rect.width) + Gap;
        headingText.RectTransform.OffsetMax = new Vector2(-taken, 0f);
        headingText.Wraps = headingText.PreferredWidth / letters * (1f - MostLost) > RectTransform.Rect.width - taken;
        var height = (_lineHeight ??= RectTransform.Rect.height) * (headingText.Wraps ? 2f : 1f);
        if (RectTransform.Rect.height == height) return;
        RectTransform.SetSize(1, height);
        // The key's name is as large as others beside two lines, too.
        var above = (height - _lineHeight.Value) / 2f;
        var key = valueText.RectTransform;
        (key.OffsetMin, key.OffsetMax) = (key.OffsetMin with { Y = above }, key.OffsetMax with { Y = -above });
        LayoutRebuilder.MarkForRebuild(RectTransform);
    }
}
