namespace Zelk.UI;

/// <summary>
/// A text field that is reached with steps like any other control. While it is edited the keyboard gives no commands to
/// the game, and a step past the end of the text, or any on a pad, leaves it.
/// </summary>
public partial class ZuNavigableInputField : InputField, INavigableSelectable, INavigableShortcutHandler
{
    private static readonly LinkedList<ZuNavigableInputField> s_enabledInputFields = [];

    /// <summary>Takes the selection when the player confirms the text.</summary>
    public ZuNavigable? selectOnSubmit;

    /// <summary>Begins to be edited as soon as it is selected.</summary>
    public bool allowFocusOnSelect;

    /// <summary>The player may type into it from anywhere in the menu.</summary>
    public bool stealFocusOnAnyAlphaNumericKey;

    /// <summary>In the text's palette. Dark, for most fields light up while they are edited.</summary>
    public int caretColorIndex;

    private readonly LinkedListNode<ZuNavigableInputField> _node;
    [NotStored] private string _textWhenStartedEditing = "";
    [NotStored] private bool _isCurrentlyTakingInput;
    [NotStored] private int _setTextOnFrame = -1;

    static ZuNavigableInputField() => StaticState.OnReset(static () =>
    {
        s_enabledInputFields.Clear();
        IsAnInputFieldActive = false;
    });

    public ZuNavigableInputField() => _node = new LinkedListNode<ZuNavigableInputField>(this);

    /// <summary>The text before and after the player edited it.</summary>
    public event Action<string, string>? OnValueChanged;

    public event Action? OnStartedEditing;

    public event Action? OnStoppedEditing;

    /// <summary>The player is typing somewhere.</summary>
    public static bool IsAnInputFieldActive { get; private set; }

    /// <summary>The latest first.</summary>
    public static LinkedList<ZuNavigableInputField> EnabledInputFields => s_enabledInputFields;

    public ZuNavigable? Navigable => SceneObject.Get<ZuNavigable>();

    public SelectionState NavigableState => CurrentSelectionState;

    public bool ForceExpandNavigable => _isCurrentlyTakingInput || Text != "";

    public bool AlreadySetTextThisFrame => _setTextOnFrame == Clock.Frame;

    public bool IsCurrentlyTakingInput
    {
        get => _isCurrentlyTakingInput;
        private set
        {
            if (_isCurrentlyTakingInput == value) return;
            if (value)
            {
                _textWhenStartedEditing = Text;
                OnStartedEditing?.Invoke();
            }
            else
            {
                if (Text != _textWhenStartedEditing) OnValueChanged?.Invoke(_textWhenStartedEditing, Text);
                OnStoppedEditing?.Invoke();
            }
            _isCurrentlyTakingInput = value;
            if (IsAnInputFieldActive == value) return;
            IsAnInputFieldActive = value;
            KeyboardInputService.SourcesPreventingKeyboardInput += value ? 1 : -1;
        }
    }

    /// <summary>What a panel shows never replaces what the player is typing, unless it has to.</summary>
    public void SetText(string text, bool force)
    {
        if (!force && IsAnInputFieldActive) return;
        SetTextWithoutNotify(text);
        _setTextOnFrame = Clock.Frame;
    }

    public void CheckIsFocusedChanged() => IsCurrentlyTakingInput = IsActiveAndEnabled && IsFocused;

    /// <summary>The text stays as it was typed.</summary>
    public void StopEditing()
    {
        DeactivateInputField();
        CheckIsFocusedChanged();
    }

    public void ReactivateAndSelectAll()
    {
        Select();
        ActivateForTyping();
        SelectAll();
        CheckIsFocusedChanged();
    }

    public void ReactivateAndSelectEnd(bool selectStart)
    {
        Select();
        ActivateForTyping();
        CheckIsFocusedChanged();
        MoveSelectionToEnd(selectStart);
    }

    public void MoveSelectionToEnd(bool start) => CaretPosition = start ? 0 : Text.Length;

    /// <summary>The player began to type elsewhere: what was typed until now goes in too.</summary>
    public void StartEditing(List<char> firstCharacters)
    {
        ActivateForTyping();
        CheckIsFocusedChanged();
        foreach (var character in firstCharacters) ProcessKeyEvent(new TextKeyEvent(KeyCode.None, character));
    }

    public bool OnShortcutUsed()
    {
        Navigable?.BecomeSelected();
        ActivateForTyping();
        CheckIsFocusedChanged();
        return true;
    }

    protected override void OnEnable()
    {
        s_enabledInputFields.AddFirst(_node);
        if (textComponent.Alive()?.SceneObject.Get<HdrMeshEffect>() is { } colour) caretColor = ColorSystem.GetPaletteCoor(colour.Palette, caretColorIndex);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CheckIsFocusedChanged();
        if (_node.List != null) s_enabledInputFields.Remove(_node);
    }

    protected override void OnUpdate() => CheckIsFocusedChanged();
}
