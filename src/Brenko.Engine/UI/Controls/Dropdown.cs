namespace Brenko.Engine;

/// <summary>
/// Shows one of several options and opens a list of them. How list and items are made can be changed. It leaves the
/// cancel command to the game, which has to know whether a list was open.
/// </summary>
public partial class Dropdown : Selectable, IPointerClickHandler, ISubmitHandler
{
    public class Option
    {
        public string text = "";
        public Sprite? image;
    }

    /// <summary>Copied to make the list. It lies below the dropdown, inactive, with a <see cref="DropdownItem"/> in it.</summary>
    public RectTransform? template;
    public SdfText? captionText;
    public Image? captionImage;

    [Stored] private List<Option> _options = [];
    [Stored] private int _value;
    [Stored] private UiEvent<int> _valueChanged = new();

    public List<Option> Options => _options;

    /// <summary>A change is told to the listeners before the setter returns.</summary>
    public int Value { get => _value; set => Set(value, notify: true); }

    public UiEvent<int> ValueChanged => _valueChanged;

    public void SetValueWithoutNotify(int value) => Set(value, notify: false);

    public void ClearOptions()
    {
        _options.Clear();
        _value = 0;
        RefreshShownValue();
    }

    public void AddOptions(IEnumerable<string> texts)
    {
        foreach (var text in texts) _options.Add(new Option { text = text });
        RefreshShownValue();
    }

    /// <summary>Shows the chosen option in the caption again.</summary>
    public void RefreshShownValue()
    {
        var shown = (uint)_value < (uint)_options.Count ? _options[_value] : null;
        if (captionText.IsAlive()) captionText.Text = shown?.text ?? "";
        if (!captionImage.IsAlive()) return;
        captionImage.Sprite = shown?.image;
        captionImage.Enabled = shown?.image is not null;
    }

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left) Show();
    }

    public virtual void OnSubmit(BaseEventData eventData) => Show();

    protected internal override void OnEnable()
    {
        base.OnEnable();
        RefreshShownValue();
    }

    protected internal override void OnDisable()
    {
        Hide();
        base.OnDisable();
    }

    private void Set(int value, bool notify)
    {
        value = Numbers.Clamp(value, 0, Math.Max(_options.Count - 1, 0));
        if (_value == value) return;
        _value = value;
        RefreshShownValue();
        if (notify) _valueChanged.Invoke(value);
    }
}
