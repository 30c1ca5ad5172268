/*
 * Holds an on/off state that clicks and submits flip through Flip and code sets through IsOn. Both
 * end in Set, which stores the state, shows the mark and then tells the listeners.
 */
namespace Brenko.Engine;

/// <summary>A switch with a mark that shows while it is on.</summary>
public class Toggle : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Stored] private bool _isOn;
    [Stored] private Graphic? _mark;
    [Stored] private UiEvent<bool> _valueChanged = new();

    /// <summary>A change is told to the listeners before the setter returns.</summary>
    public bool IsOn { get => _isOn; set => Set(value, notify: true); }

    public Graphic? Mark
    {
        get => _mark.Alive();
        set
        {
            _mark = value;
            ShowMark();
        }
    }

    public UiEvent<bool> ValueChanged => _valueChanged;

    public void SetIsOnWithoutNotify(bool value) => Set(value, notify: false);

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left) Flip();
    }

    public virtual void OnSubmit(BaseEventData eventData) => Flip();

    protected internal override void OnEnable()
    {
        base.OnEnable();
        ShowMark();
    }

    private void Flip()
    {
        // Only the player's way is barred when the control cannot be used; code may still set
        // IsOn.
        if (IsActiveAndEnabled && IsInteractable()) IsOn = !IsOn;
    }

    private void Set(bool value, bool notify)
    {
        if (_isOn == value) return;
        // Stored before the listeners run, so they read the new state, and one that sets the same
        // value again ends at the test above instead of looping.
        _isOn = value;
        ShowMark();
        if (notify) _valueChanged.Invoke(value);
    }

    private void ShowMark() => Mark?.CrossFadeAlpha(_isOn ? 1f : 0f, 0f);
}
