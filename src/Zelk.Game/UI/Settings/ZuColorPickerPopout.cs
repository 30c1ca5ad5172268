/*
 * Edits one colour through a hue slider and two percentage options. Setup fills the controls from
 * a wrapper, and their callbacks write to whichever wrapper is current when they run. Enabling
 * sets up again from the wrapper already held, and each update fits the width to the aspect and
 * shows the colour on the swatch.
 */
namespace Zelk.UI;

/// <summary>Changes one colour of the player's own: its hue on a slider, how full and how light it is as numbers.</summary>
public sealed class ZuColorPickerPopout : Behaviour
{
    private const int Most = 100;

    public ZuNavigableSlider? hue;
    public ZuNavigableOptionMultiChoice? saturation, lightness;
    public SlantedRectangle? currentColorDisplay;
    public RectTransform? rectTransform;
    public WidthValues widthValues;

    [NotStored] private ColorValueWrapper? _currentWrapper;

    public struct WidthValues
    {
        public float portraitWidth, landscapeWidth;
    }

    public NoteColorType NoteType => _currentWrapper?.NoteType ?? NoteColorType.Default;

    public void Setup(ColorValueWrapper? wrapper)
    {
        // What the controls begin with is no change.
        _currentWrapper = null;
        UpdateWidth();
        if (hue.IsAlive()) hue.NormalizedValue = wrapper?.Hue ?? 0f;
        SetupPercentage(saturation, wrapper?.Saturation, static (color, value) => color.Saturation = value);
        SetupPercentage(lightness, wrapper?.Lightness, static (color, value) => color.Lightness = value);
        _currentWrapper = wrapper;
    }

    public void ResetDefaults()
    {
        _currentWrapper?.ResetDefault();
        // The controls must be filled after the reset to show the restored values. The argument
        // keeps hold of the wrapper while Setup clears the field.
        Setup(_currentWrapper);
    }

    protected override void OnStart()
    {
        if (hue.IsAlive()) hue.ValueChanged.Add(OnHueChanged);
        ZuColorPopoutButtonHandler.Prepare(currentColorDisplay);
    }

    protected override void OnEnable() => Setup(_currentWrapper);

    protected override void OnUpdate()
    {
        UpdateWidth();
        ZuColorPopoutButtonHandler.Show(currentColorDisplay, _currentWrapper);
    }

    private void OnHueChanged(float value)
    {
        // Takes the slider's normalised value instead of the event's argument, to match the scale
        // in which Setup fills the slider.
        if (_currentWrapper != null) _currentWrapper.Hue = hue!.NormalizedValue;
    }

    private void SetupPercentage(ZuNavigableOptionMultiChoice? option, float? share, Action<ColorValueWrapper, float> set)
    {
        if (!option.IsAlive()) return;
        // A share of 0.256 shows as 26, a half goes to the even number, so 0.125 shows as 12, and
        // null shows as 0.
        option.SetCallbacksAndValue((int)MathF.Round((share ?? 0f) * Most, MidpointRounding.ToEven), new ZuNavigableOptionMultiChoice.Callbacks(
            static () => new IntRange(0, Most + 1), ZuNavigableOptionMultiChoice.DefaultNumberValueTextRequest, null, value =>
            {
                // The cast keeps the fraction: 26 is stored as 0.26, where whole-number division
                // would give 0.
                if (_currentWrapper != null) set(_currentWrapper, value / (float)Most);
            }));
    }

    private void UpdateWidth()
    {
        if (!rectTransform.IsAlive()) return;
        var width = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? widthValues.portraitWidth : widthValues.landscapeWidth;
        if (!rectTransform.Rect.width.IsAbout(width)) rectTransform.SetSize(0, width);
    }
}
