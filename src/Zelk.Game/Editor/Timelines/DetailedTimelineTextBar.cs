/*
 * Keeps a pool of labels that callers fill in a fixed order: StartPlacingText, one AddText for
 * each label, EndPlacingText. The start hands last round's labels back to the pool, each AddText
 * takes one out or clones the template, and the end hides what is left. Skipping the start would
 * leave old labels in place beside the new ones.
 */
namespace Zelk.Editor;

/// <summary>
/// Labels along a timeline. Every frame places all of them anew; one that says the same already is taken again, so that
/// its letters need not be laid out.
/// </summary>
public sealed class DetailedTimelineTextBar : Behaviour
{
    [Stored] private DetailedTimelineText? _textTemplate;

    /// <summary>
    /// Between calls a label of the pool is in just one of these lists; a stored template is in
    /// neither.
    /// </summary>
    private readonly List<DetailedTimelineText> unusedText = [], usedText = [];
    private RectTransform? _rectTransform;

    public RectTransform RectTransform => _rectTransform ??= (RectTransform)Transform;

    /// <summary>The first label below the bar, unless there is another.</summary>
    public DetailedTimelineText? TextTemplate
    {
        get
        {
            if (_textTemplate.IsAlive()) return _textTemplate;
            _textTemplate = SceneObject.FindInDescendants<DetailedTimelineText>(inactiveToo: true);
            _textTemplate?.SceneObject.SetActive(false);
            return _textTemplate;
        }
        set => _textTemplate = value;
    }

    public void StartPlacingText()
    {
        // Backwards, because TakeLabel falls back to the last entry: A, B, C become C, B, A, so A
        // is taken first again and the sibling order mostly stays.
        for (var i = usedText.Count - 1; i >= 0; i--) unusedText.Add(usedText[i]);
        usedText.Clear();
    }

    /// <param name="xPos">From the label's anchor, in units of the bar.</param>
    public void AddText(string text, float xPos, Color color, float width, float yPos) => Place(text, text, xPos, color, width, yPos);

    /// <inheritdoc cref="AddText(string, float, Color, float, float)"/>
    public void AddText(ReadOnlySpan<char> text, float xPos, Color color, float width, float yPos) => Place(text, null, xPos, color, width, yPos);

    /// <summary>Hides the labels that found no use.</summary>
    public void EndPlacingText()
    {
        foreach (var label in unusedText) label.SceneObject.SetActiveIfNeeded(false);
    }

    protected override void OnCreated()
    {
        // A template found by search also serves as the first label; a stored one is only cloned.
        if (!_textTemplate.IsAlive() && TextTemplate is { } found) unusedText.Add(found);
    }

    private void Place(ReadOnlySpan<char> text, string? whole, float xPos, Color color, float width, float yPos)
    {
        if (TakeLabel(text) is not { } label) return;
        var place = label.RectTransform;
        if (place.SiblingIndex != usedText.Count) place.SiblingIndex = usedText.Count;
        usedText.Add(label);
        // SizeDelta adds to the span of the anchors: in a parent 800 wide with anchors from 0 to
        // 1, a width of 1000 needs 200.
        place.SizeDelta = place.SizeDelta with { X = width - GetWidthOfAnchors(place) };
        place.AnchoredPosition = new Vector2(xPos, yPos);
        label.Text.Color = color;
        // A span becomes a string only when the text differs, so an unchanged label allocates
        // none.
        if (!text.SequenceEqual(label.Text.Text)) label.Text.Text = whole ?? text.ToString();
    }

    private DetailedTimelineText? TakeLabel(ReadOnlySpan<char> text)
    {
        if (unusedText.Count == 0) return MakeLabel();
        var index = unusedText.Count - 1;
        for (var i = 0; i < unusedText.Count; i++)
            if (text.SequenceEqual(unusedText[i].Text.Text)) index = i;
        var label = unusedText[index];
        unusedText[index] = unusedText[^1];
        unusedText.RemoveAt(unusedText.Count - 1);
        label.SceneObject.SetActiveIfNeeded(true);
        return label;
    }

    private DetailedTimelineText? MakeLabel()
    {
        if (TextTemplate is not { } template) return null;
        var label = SceneObject.Instantiate(template.SceneObject, template.Transform.Parent).Get<DetailedTimelineText>()!;
        label.SceneObject.HideFlags = HideFlags.DontSave;
        // The template is usually hidden, and its clone would be too.
        label.SceneObject.SetActive(true);
        return label;
    }

    private static float GetWidthOfAnchors(RectTransform place) =>
        place.Parent is RectTransform parent ? parent.Rect.width * (place.AnchorMax.X - place.AnchorMin.X) : 0f;
}
