/*
 * Keeps the selection as two string positions, _anchor and _focus, and turns clicks, drags and
 * caret steps into new ones. Pointer handlers and MoveCaret pass through SetSelection, which
 * clamps both, shows the caret and reports a new selection. Editing and DeactivateInputField write
 * the two fields directly and call ShowCaret themselves or through SetText. The methods that find
 * steps and word ends only compute a position.
 */
namespace Brenko.Engine;

/// <summary>Where caret and selection are, in the text and on the screen.</summary>
public partial class InputField
{
    /// <summary>
    /// Equal values mean a caret without a selection. SetText lowers both when the text gets
    /// shorter.
    /// </summary>
    private int _anchor, _focus;
    private InputCaret? _caret;

    /// <summary>Where the caret stands. Setting it selects nothing.</summary>
    public int CaretPosition { get => _focus; set => SetSelection(value, value); }

    public int SelectionAnchorPosition { get => _anchor; set => SetSelection(value, _focus); }

    /// <summary>Before the anchor when the text was selected backwards.</summary>
    public int SelectionFocusPosition { get => _focus; set => SetSelection(_anchor, value); }

    public string SelectedText => _text[SelectedRange.From..SelectedRange.To];

    /// <summary>
    /// In ascending order, so that slicing also works backwards: anchor 7 and focus 3 give (3, 7).
    /// </summary>
    private (int From, int To) SelectedRange => (Math.Min(_anchor, _focus), Math.Max(_anchor, _focus));

    public void SetSelection(int anchor, int focus)
    {
        anchor = Numbers.Clamp(anchor, 0, _text.Length);
        focus = Numbers.Clamp(focus, 0, _text.Length);
        var changed = (anchor, focus) != (_anchor, _focus);
        (_anchor, _focus) = (anchor, focus);
        // Runs even if nothing changed, so that the blinking starts afresh.
        ShowCaret();
        // Comes last, so listeners already see the new positions. A bare caret move is not
        // reported.
        if (changed && anchor != focus) _textSelected.Invoke(SelectedText);
    }

    public void SelectAll() => SetSelection(0, _text.Length);

    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left) return;
        // The press has already placed the caret. In "one two" with the caret at 5, this selects 4
        // to 7, the word "two".
        if (IsFocused && eventData.ClickCount == 2) SetSelection(FindWordStart(_focus), FindWordEnd(_focus));
    }

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        if (eventData.Button != PointerButton.Left || !IsInteractable()) return;
        // Must be read before ActivateForTyping, which sets IsFocused and selects the whole text.
        var wasFocused = IsFocused;
        ActivateForTyping();
        // On the press that starts the editing, the caret is placed only for a negative pointer id
        // without selectsOnClick; otherwise the whole text stays selected.
        if (wasFocused || (eventData.PointerId < 0 && !selectsOnClick)) CaretPosition = FindPosition(eventData);
    }

    /// <summary>
    /// Nothing to prepare: the press has set the anchor, and OnDrag moves only the focus.
    /// </summary>
    public void OnBeginDrag(PointerEventData eventData) { }

    public void OnDrag(PointerEventData eventData)
    {
        if (IsFocused && eventData.Button == PointerButton.Left) SetSelection(_anchor, FindPosition(eventData));
    }

    public void OnEndDrag(PointerEventData eventData) { }

    /// <summary>Moves a text that is taller than its viewport.</summary>
    public virtual void OnScroll(PointerEventData eventData)
    {
        if (lineType == Lines.Single || !textComponent.IsAlive() || !textViewport.IsAlive()) return;
        var rect = textComponent.RectTransform;
        // The height that doesn't fit, such as 200 for a text of 300 in a view of 100. It limits
        // the scrolling, and 0 keeps a short text in place.
        var hidden = MathF.Max(textComponent.PreferredHeight - textViewport.Rect.height, 0f);
        var y = Numbers.Clamp(rect.AnchoredPosition.Y - eventData.ScrollDelta.Y * textComponent.FontSize, 0f, hidden);
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = y };
    }

    private void MoveCaret(int to, bool selects) => SetSelection(selects ? _anchor : to, to);

    // A step aside leaves a selection at its nearer end.
    private int LeftOf(bool selects) => !selects && _anchor != _focus ? SelectedRange.From : PreviousPosition(_focus);

    /// <summary>
    /// With 2 to 5 selected, a plain step right gives 5; with Shift it extends from the focus
    /// instead.
    /// </summary>
    private int RightOf(bool selects) => !selects && _anchor != _focus ? SelectedRange.To : NextPosition(_focus);

    // Two halves of one character are never parted.
    private int PreviousPosition(int at) =>
        at > 1 && char.IsLowSurrogate(_text[at - 1]) && char.IsHighSurrogate(_text[at - 2]) ? at - 2 : Math.Max(at - 1, 0);

    /// <summary>
    /// From 3, a surrogate pair at 3 and 4 is passed in one step to 5. At the end the position
    /// stays at the length.
    /// </summary>
    private int NextPosition(int at) =>
        at + 1 < _text.Length && char.IsHighSurrogate(_text[at]) && char.IsLowSurrogate(_text[at + 1]) ? at + 2 : Math.Min(at + 1, _text.Length);

    /// <summary>
    /// Passes separators first, then the word: in "ab, cd" it goes from 4 back to 2 and on to 0.
    /// </summary>
    private int FindWordStart(int at)
    {
        while (at > 0 && !char.IsLetterOrDigit(_text[at - 1])) at--;
        while (at > 0 && char.IsLetterOrDigit(_text[at - 1])) at--;
        return at;
    }

    /// <summary>
    /// The mirror of FindWordStart: in "ab, cd" it goes from 2 over the separators to 4, then to 6.
    /// </summary>
    private int FindWordEnd(int at)
    {
        while (at < _text.Length && !char.IsLetterOrDigit(_text[at])) at++;
        while (at < _text.Length && char.IsLetterOrDigit(_text[at])) at++;
        return at;
    }

    private void ShowCaret()
    {
        if (!textComponent.IsAlive() || !IsActiveAndEnabled) return;
        if (_caret.Alive() is null)
        {
            // Only a focused field needs a new caret; one that exists is told below to hide when
            // the focus is lost. A destroyed caret is replaced in the same way.
            if (!IsFocused) return;
            _caret = InputCaret.Create(this, textComponent);
        }
        _caret!.Show(IsFocused);
    }
}
