/*
 * Types one character or key into the keyboard's field when clicked. XRKeyboard calls ReadName
 * when it starts, which draws the key's meaning from its object's name, and SetText when the case
 * changes. A click then sends keyCode and the character of the current case to the field. Pointer
 * events keep two flags, of which OnUpdate passes isPointerInside to the animator.
 */
namespace ZuMenuPlay.TrackMenus;

/// <summary>A key of the keyboard in a headset. What it types stands in brackets in its object's name.</summary>
public sealed class XRKeyboardKey : Behaviour, IPointerClickHandler, IPointerDownHandler, IPointerEnterHandler, IPointerExitHandler
{
    private static readonly int SelectedHash = Brenko.Engine.Animator.Hash("Selected");

    /// <summary>None for a key that writes a character.</summary>
    [NotStored] public KeyCode keyCode;
    [NotStored] public char character, upperCharacter;
    public SdfText? text;

    private AnimatorCache? _animatorCache;

    public bool isPointerDown { get; private set; }

    public bool isPointerInside { get; private set; }

    public AnimatorCache Animator => _animatorCache ??= new AnimatorCache(this);

    public void SetText(bool caps)
    {
        if (text.IsAlive()) text.Text = (caps ? upperCharacter : character).ToString();
    }

    /// <summary>"Key (a)" writes a letter, "Key (Backspace)" is that key.</summary>
    public void ReadName()
    {
        var name = Name;
        var (start, end) = (name.LastIndexOf('(') + 1, name.LastIndexOf(')'));
        // A name without brackets gives start 0 and end -1, and "Key ()" gives two equal numbers;
        // both leave the key as it was.
        if (end <= start) return;
        var meant = name[start..end];
        // For "Key (a)" the slice is "a", kept as 'a' and 'A'; a digit is the same in both cases.
        if (meant.Length == 1) (character, upperCharacter) = (char.ToLowerInvariant(meant[0]), char.ToUpperInvariant(meant[0]));
        else if (!Enum.TryParse(meant, out keyCode)) keyCode = KeyCode.None;
        // The longest key of all writes, too.
        if (keyCode == KeyCode.Space) (keyCode, character, upperCharacter) = (KeyCode.None, ' ', ' ');
        // Named keys still hold character 0 and the space bar holds a blank, so both keep the
        // label they have.
        if (character > ' ') SetText(caps: true);
    }

    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left || SceneObject.FindInAncestors<XRKeyboard>() is not { } keyboard ||
            keyboard.field.Alive() is not { } field || !field.IsActive()) return;
        field.ProcessKeyEvent(new TextKeyEvent(keyCode, keyboard.IsCaps ? upperCharacter : character));
        field.UpdateLabel();
    }

    public void OnPointerDown(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left) isPointerDown = true;
    }

    public void OnPointerUp(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left) isPointerDown = false;
    }

    public void OnPointerEnter(PointerEventData eventData) => isPointerInside = true;

    public void OnPointerExit(PointerEventData eventData) => isPointerInside = false;

    /// <summary>
    /// A key that goes away while pointed at must not be selected when it returns.
    /// </summary>
    protected override void OnDisable() => isPointerDown = isPointerInside = false;

    protected override void OnUpdate() => Animator.SetBoolIfNeeded(SelectedHash, isPointerInside);
}
