/*
 * Turns typed characters and keys into edits and caret moves. While the field listens, OnCharacter
 * and OnKey only add events to _typed; OnUpdateSelected later passes them in order to
 * ProcessKeyEvent, which others may call directly. Typing, erasing, cutting and pasting all meet
 * in ReplaceSelection, which joins the new string and hands it to SetText. Listen and
 * StopListening keep the subscriptions in step with _keyboard.
 */
namespace Brenko.Engine;

/// <summary>What typed keys and characters do to the text.</summary>
public partial class InputField
{
    private readonly List<TextKeyEvent> _typed = [];
    /// <summary>
    /// The device whose events are subscribed to, or null while there is none.
    /// </summary>
    private Keyboard? _keyboard;

    public virtual void OnUpdateSelected(BaseEventData eventData)
    {
        if (!IsFocused) return;
        // The current keyboard may have changed since Listen; this moves the subscriptions over
        // and drops events queued from the old one.
        if (_keyboard != InputDevices.Keyboard) Listen();
        // Return or Escape can end the editing midway, and the remaining events are then dropped.
        // The index matters: a listener may focus the field again, and Listen then clears this
        // very list, which a foreach would not survive.
        for (var i = 0; i < _typed.Count && IsFocused; i++) ProcessKeyEvent(_typed[i]);
        _typed.Clear();
        // Arrows move the caret now, and Return is for the text.
        eventData.Use();
    }

    /// <summary>Does what the key would do, whoever pressed it.</summary>
    public void ProcessKeyEvent(TextKeyEvent e)
    {
        if (e.Character != '\0')
        {
            Insert(e.Character);
            return;
        }
        // Control with a key that is no shortcut goes on to the switch, where it means whole words
        // or the ends of the text.
        if (e.Control && ProcessShortcut(e.Key)) return;
        switch (e.Key)
        {
            // The position found counts only without a selection; otherwise Erase removes the
            // selection.
            case KeyCode.Backspace: Erase(e.Control ? FindWordStart(_focus) : PreviousPosition(_focus)); break;
            case KeyCode.Delete: Erase(e.Control ? FindWordEnd(_focus) : NextPosition(_focus)); break;
            case KeyCode.LeftArrow: MoveCaret(e.Control ? FindWordStart(_focus) : LeftOf(e.Shift), e.Shift); break;
            case KeyCode.RightArrow: MoveCaret(e.Control ? FindWordEnd(_focus) : RightOf(e.Shift), e.Shift); break;
            case KeyCode.UpArrow: MoveCaret(FindInNextLine(-1), e.Shift); break;
            case KeyCode.DownArrow: MoveCaret(FindInNextLine(1), e.Shift); break;
            case KeyCode.Home: MoveCaret(e.Control ? 0 : FindLineEdge(start: true), e.Shift); break;
            case KeyCode.End: MoveCaret(e.Control ? _text.Length : FindLineEdge(start: false), e.Shift); break;
            case KeyCode.Return or KeyCode.KeypadEnter when lineType == Lines.Multiple: Insert('\n'); break;
            case KeyCode.Return or KeyCode.KeypadEnter: Submit(); break;
            case KeyCode.Escape:
                // There is no other key to leave a text of several lines, which nobody wants to lose.
                if (lineType != Lines.Multiple) Text = _textBefore;
                // Comes after the text is restored, so EditEnded reports the restored one.
                DeactivateInputField();
                break;
        }
    }

    private bool ProcessShortcut(KeyCode key)
    {
        switch (key)
        {
            case KeyCode.A: SelectAll(); return true;
            case KeyCode.C:
                CopySelection();
                return true;
            case KeyCode.X:
                CopySelection();
                ReplaceSelection("");
                return true;
            case KeyCode.V:
                // Insert drops '\r' as a control character, so other line endings must become '\n'
                // first to survive.
                Paste(Clipboard.Text.ReplaceLineEndings("\n"));
                return true;
            default: return false;
        }
    }

    /// <summary>A long text goes in at once, where nobody decides about each character.</summary>
    private void Paste(string text)
    {
        // Listeners then hear of one change instead of one for each character.
        if (validateInput is null && contentType == Content.Any && characterLimit <= 0 && lineType == Lines.Multiple)
            ReplaceSelection(string.Concat(text.Where(static character => character == '\n' || !char.IsControl(character))));
        else
            foreach (var character in text) Insert(character);
    }

    private void CopySelection()
    {
        // Copying without a selection leaves the clipboard as it was.
        if (SelectedText != "") Clipboard.Text = SelectedText;
    }

    private void Insert(char character)
    {
        // Must come before the control check, which would otherwise meet the line break itself
        // instead of a space.
        if (character == '\n' && lineType != Lines.Multiple) character = ' ';
        if (char.IsControl(character) && character != '\n') return;
        var (from, to) = SelectedRange;
        // The rule sees the text without the selection, since that is what the character goes
        // into. It may also return a different character.
        character = Validate(_text.Remove(from, to - from), from, character);
        // The selected part frees its room: with a limit of 5, a full text with 2 selected counts
        // as 3.
        if (character == '\0' || !HasRoomFor(character, from, _text.Length - (to - from))) return;
        ReplaceSelection(character.ToString());
    }

    // The first half of a character comes in only with room for the second, which goes nowhere but behind it.
    private bool HasRoomFor(char character, int place, int length)
    {
        if (char.IsLowSurrogate(character) && (place == 0 || !char.IsHighSurrogate(_text[place - 1]))) return false;
        // With a limit of 5 and a length of 4, a plain character fits, but a first half would need
        // 6 and is refused.
        return characterLimit <= 0 || length + (char.IsHighSurrogate(character) ? 2 : 1) <= characterLimit;
    }

    /// <summary>
    /// '\0' refuses the character. A custom rule replaces the built-in ones entirely. For decimal
    /// numbers, ',' after "12" becomes '.', and a second separator is refused.
    /// </summary>
    private char Validate(string text, int place, char character)
    {
        if (validateInput is { } validate) return validate(text, place, character);
        if (contentType == Content.Any || char.IsAsciiDigit(character)) return character;
        if (character == '-' && place == 0 && !text.Contains('-')) return character;
        // Half the world writes a comma.
        return contentType == Content.DecimalNumber && character is '.' or ',' && !text.Contains('.') ? '.' : '\0';
    }

    /// <summary>Removes the selection or, without one, what lies between the caret and here.</summary>
    private void Erase(int upTo)
    {
        // Makes a selection for ReplaceSelection without reporting it: Backspace at 3 selects 2 to
        // 3. At the start of the text both stay equal and nothing is erased.
        if (_anchor == _focus) _anchor = upTo;
        ReplaceSelection("");
    }

    private void ReplaceSelection(string by)
    {
        var (from, to) = SelectedRange;
        if (from == to && by == "") return;
        var text = string.Concat(_text.AsSpan(0, from), by, _text.AsSpan(to));
        // Set before SetText, whose listeners and caret need the new place. Replacing 1 to 3 in
        // "hello" by "a" gives "halo" with the caret at 2.
        _anchor = _focus = from + by.Length;
        SetText(text, notify: true);
        // SetText returns early when the text comes out the same, yet the caret may have moved.
        ShowCaret();
    }

    private void Listen()
    {
        // Unsubscribing first keeps a repeated call from handling each key twice.
        StopListening();
        _typed.Clear();
        // Without a keyboard the field stays null, and OnUpdateSelected tries again once there is
        // one.
        if ((_keyboard = InputDevices.Keyboard) is null) return;
        _keyboard.CharacterTyped += OnCharacter;
        _keyboard.KeyTyped += OnKey;
    }

    private void StopListening()
    {
        if (_keyboard is null) return;
        _keyboard.CharacterTyped -= OnCharacter;
        _keyboard.KeyTyped -= OnKey;
        _keyboard = null;
    }

    private void OnCharacter(char character) => _typed.Add(new TextKeyEvent(KeyCode.None, character));

    private void OnKey(KeyCode key)
    {
        // Modifiers are read as the key arrives, since they may be released before the queue is
        // worked through. On macOS Command counts as Control.
        var control = IsHeld(KeyCode.LeftControl, KeyCode.RightControl) || (OperatingSystem.IsMacOS() && IsHeld(KeyCode.LeftCommand, KeyCode.RightCommand));
        // Who copies presses the key that says C.
        if (control) key = _keyboard!.Layout.FindLetter(key);
        _typed.Add(new TextKeyEvent(key, '\0', IsHeld(KeyCode.LeftShift, KeyCode.RightShift), control));
    }

    private bool IsHeld(KeyCode left, KeyCode right) => _keyboard?[left] is { IsDown: true } || _keyboard?[right] is { IsDown: true };
}
