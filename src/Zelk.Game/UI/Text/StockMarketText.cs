/*
 * Shows a text in up to two phases, driven by OnUpdate: TypeIn lengthens it letter by letter, then
 * a scrolling method may move it. SetText stores the text and resets the timers; the phases only
 * change _currentText and the position, and OnUpdate hands _currentText to the text object last.
 * Setup runs once, from OnCreated or the first SetText, and remembers the starting position to
 * which scrolling returns.
 */
namespace Zelk.UI;

/// <summary>Types a text in, letter by letter, and lets it run through its place like news when it is too long.</summary>
public sealed partial class StockMarketText : Behaviour
{
    private const string SpacingText = "        ";
    private const char AnimateInChar = ' ';

    /// <summary>Seconds for each letter.</summary>
    public float animateInTime = 0.1f;

    /// <summary>Seconds before it moves.</summary>
    public float startPanningDelay = 1f;

    [Stored] private ScrollType _scrollType;
    [Stored] private float _scrollingSpeed = 1f;
    /// <summary>
    /// _rawText is the text as given, for comparing; _cachedText has its case changed; _currentText
    /// is what shows now: blanks, a part or several copies.
    /// </summary>
    [NotStored] private string _cachedText = "", _rawText = "", _currentText = "";
    [NotStored] private float _animateInTimer, _panningTimer, _renderWidthWithSpaces;
    [NotStored] private bool _animatedIn = true, _hasFilledOutText, _hasSetup, _autoSize;
    [NotStored] private SdfText? _textObject;
    [NotStored] private Vector2 _offset;

    public enum ScrollType
    {
        ScrollIfTooLarge = 0,
        ScrollNever = 1,
        ScrollAlways = 2,
    }

    public enum CaseType
    {
        Default = 0,
        ToUpper = 1,
        ToLower = 2,
    }

    /// <summary>
    /// True without a text object. Against the parent an equal width still fits, against the text's
    /// own rectangle it does not.
    /// </summary>
    public bool IsAllTextVisible => _textObject is not { } text ||
        (Transform.Parent is RectTransform parent ? text.PreferredWidth <= parent.Rect.width : text.PreferredWidth < text.RectTransform.Rect.width);

    private RectTransform RectTransform => (RectTransform)Transform;

    private float Room => (Transform.Parent as RectTransform ?? RectTransform).Rect.width;

    /// <param name="animationTime">Seconds for each letter; 0 leaves them as they are.</param>
    public void SetText(
        string? newText, bool animateIn, float animationTime = 0f, CaseType caseType = CaseType.Default,
        ScrollType scrollType = ScrollType.ScrollIfTooLarge, float scrollingSpeed = 1f)
    {
        Setup();
        newText ??= "";
        // The same text returns here, so a new case, scroll type or speed alone changes nothing.
        if (newText == _rawText) return;
        (_panningTimer, _rawText, _scrollType, _scrollingSpeed, _hasFilledOutText) = (0f, newText, scrollType, scrollingSpeed, false);
        _cachedText = caseType switch
        {
            CaseType.ToUpper => newText.ToUpperInvariant(),
            CaseType.ToLower => newText.ToLowerInvariant(),
            _ => newText,
        };
        _currentText = _cachedText;
        if (animateIn)
        {
            (_animatedIn, _animateInTimer, _currentText) = (false, 0f, new string(AnimateInChar, newText.Length));
            // A time given here also holds for later calls that pass 0.
            if (animationTime != 0f) animateInTime = animationTime;
        }
        if (scrollType != ScrollType.ScrollNever) RectTransform.AnchoredPosition = _offset;
        SettleFontSize();
    }

    protected override void OnCreated() => Setup();

    protected override void OnUpdate()
    {
        if (!_textObject.IsAlive()) return;
        // Typing goes first. Once copies are filled in, _hasFilledOutText keeps the scrolling
        // going without measuring again.
        if (!_animatedIn) TypeIn();
        else if (_scrollType == ScrollType.ScrollIfTooLarge && (_hasFilledOutText || !IsAllTextVisible)) ScrollTooLargeText();
        else if (_scrollType == ScrollType.ScrollAlways && _cachedText != "") ScrollWithoutEnd();
        if (_textObject.Text != _currentText) _textObject.Text = _currentText;
    }

    private void Setup()
    {
        // The flag is raised before the search, so a missing text object is not searched for
        // again.
        if (!Utils.UpdateValue(ref _hasSetup, true)) return;
        _textObject = SceneObject.Get<SdfText>();
        if (_textObject == null) return;
        (_textObject.Wraps, _autoSize, _offset) = (false, _textObject.AutoSize, RectTransform.AnchoredPosition);
    }

    /// <summary>The whole text decides about the size, also while only a part of it shows.</summary>
    private void SettleFontSize()
    {
        if (!_textObject.IsAlive()) return;
        if (_autoSize)
        {
            (_textObject.AutoSize, _textObject.FontSize) = (false, _textObject.MaxFontSize);
            // With a largest size of 40, a width of 200 and a text that wants 400, the share is
            // 0.5 and the size 20. A text without width keeps the largest size.
            var share = _textObject.GetPreferredValues(_cachedText).X is var wanted and > 0f ? _textObject.RectTransform.Rect.width / wanted : 0f;
            if (share > 0f) _textObject.FontSize = (_textObject.MaxFontSize * share).Clamp(_textObject.MinFontSize, _textObject.MaxFontSize);
        }
        _textObject.Text = "";
    }

    private void TypeIn()
    {
        _animateInTimer += Clock.UnscaledDelta;
        // At 0.1 seconds a letter, 0.35 seconds show 3 letters; a time of 0 shows all at once.
        var count = animateInTime > 0f ? Math.Min(_cachedText.Length, (int)(_animateInTimer / animateInTime)) : _cachedText.Length;
        // The blanks from SetText are as many as the letters, so a text completed in its first
        // frame has no difference in length; the second condition replaces them.
        if (count != _currentText.Length || count == _cachedText.Length) _currentText = _cachedText[..count];
        _animatedIn = count == _cachedText.Length;
    }
}
