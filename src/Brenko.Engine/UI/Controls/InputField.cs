namespace Brenko.Engine;

/// <summary>
/// A text that the player edits, with caret and selection. Positions count characters of the string: the focus is where
/// the caret stands, the anchor where the selection began.
/// </summary>
public partial class InputField : Selectable,
    IUpdateSelectedHandler, ISubmitHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    public enum Content
    {
        Any = 0,
        WholeNumber = 1,
        DecimalNumber = 2,
    }

    public enum Lines
    {
        /// <summary>Return ends the editing.</summary>
        Single = 0,

        /// <summary>Lines wrap, and Return ends the editing all the same.</summary>
        MultipleSubmit = 1,

        /// <summary>Return begins a new line.</summary>
        Multiple = 2,
    }

    /// <summary>Shows the text. Its tags are switched off.</summary>
    public SdfText? textComponent;

    /// <summary>Shows while there is no text.</summary>
    public Graphic? placeholder;

    /// <summary>The part in which the text moves when it is too long. It should carry a mask.</summary>
    public RectTransform? textViewport;

    /// <summary>0 for no limit.</summary>
    public int characterLimit;
    public Content contentType;
    public Lines lineType;
    /// <summary>The first click leaves the whole text selected, as keys do. For numbers, which nobody wants to write into.</summary>
    public bool selectsOnClick;

    public Color caretColor = Color.White;
    public Color selectionColor = new(0.35f, 0.55f, 1f, 0.5f);
    public float caretWidth = 2f;

    /// <summary>Decides about each character that is typed: (text, place, character) gives what goes in, or '\0'.</summary>
    [NotStored] public Func<string, int, char, char>? validateInput;

    [Stored] private string _text = "";
    [Stored] private UiEvent<string> _valueChanged = new(), _editEnded = new(), _submitted = new(), _textSelected = new();

    private string _textBefore = "";

    public string Text { get => _text; set => SetText(value, notify: true); }

    /// <summary>After every change of the text.</summary>
    public UiEvent<string> ValueChanged => _valueChanged;

    public UiEvent<string> EditEnded => _editEnded;

    public UiEvent<string> Submitted => _submitted;

    /// <summary>Another part of the text is selected.</summary>
    public UiEvent<string> TextSelected => _textSelected;

    /// <summary>What the player types goes into the text.</summary>
    public bool IsFocused { get; private set; }

    /// <summary>Takes part at all. A game may hold a field back for a moment.</summary>
    public virtual bool IsActive() => IsActiveAndEnabled;

    public void SetTextWithoutNotify(string text) => SetText(text, notify: false);

    /// <summary>Lets the player type from now on.</summary>
    public void ActivateForTyping()
    {
        if (IsFocused || !IsActive() || !IsInteractable()) return;
        IsFocused = true;
        _textBefore = _text;
        TextInput.IsActive = true;
        Listen();
        SelectAll();
    }

    /// <summary>Ends the editing.</summary>
    public void DeactivateInputField()
    {
        if (!IsFocused) return;
        IsFocused = false;
        TextInput.IsActive = false;
        StopListening();
        _anchor = _focus;
        ShowCaret();
        _editEnded.Invoke(_text);
    }

    public override void OnSelect(BaseEventData eventData)
    {
        base.OnSelect(eventData);
        ActivateForTyping();
    }

    public override void OnDeselect(BaseEventData eventData)
    {
        DeactivateInputField();
        base.OnDeselect(eventData);
    }

    public virtual void OnSubmit(BaseEventData eventData)
    {
        if (!IsActive() || !IsInteractable()) return;
        if (IsFocused) Submit();
        else ActivateForTyping();
    }

    /// <summary>Brings the text on the screen in line now.</summary>
    public virtual void UpdateLabel()
    {
        if (textComponent.IsAlive())
        {
            textComponent.RichText = false;
            textComponent.Wraps = lineType != Lines.Single;
            textComponent.Text = _text;
        }
        if (placeholder.IsAlive()) placeholder.Enabled = _text == "";
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        UpdateLabel();
    }

    protected internal override void OnDisable()
    {
        DeactivateInputField();
        base.OnDisable();
    }

    protected void Submit()
    {
        _submitted.Invoke(_text);
        DeactivateInputField();
    }

    private void SetText(string? text, bool notify)
    {
        text ??= "";
        if (characterLimit > 0 && text.Length > characterLimit)
            text = text[..(char.IsHighSurrogate(text[characterLimit - 1]) ? characterLimit - 1 : characterLimit)];
        if (lineType != Lines.Multiple) text = text.ReplaceLineEndings(" ");
        if (_text == text) return;
        _text = text;
        (_anchor, _focus) = (Math.Min(_anchor, text.Length), Math.Min(_focus, text.Length));
        UpdateLabel();
        ShowCaret();
        if (notify) _valueChanged.Invoke(_text);
    }
}
