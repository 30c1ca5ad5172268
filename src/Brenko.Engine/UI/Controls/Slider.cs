/*
 * Maps a value between _minValue and _maxValue to a place from 0 to 1 on a track, and back. The
 * base class handles presses, drags and key steps and calls Follow, Step, Limit and ShowValue
 * here. The setters go through Change, which limits the value anew: with a value of 2, a new
 * minimum of 5 makes it 5 and tells the listeners.
 */
namespace Brenko.Engine;

/// <summary>Chooses a number between two others with a handle, a filled part, or both.</summary>
public class Slider : SlideControl
{
    private const float StepsFromEndToEnd = 10f;

    [Stored] private RectTransform? _fill;
    [Stored] private float _minValue, _maxValue = 1f;
    [Stored] private bool _wholeNumbers;

    public RectTransform? Fill { get => _fill; set => Change(ref _fill, value); }
    public float MinValue { get => _minValue; set => Change(ref _minValue, value); }
    public float MaxValue { get => _maxValue; set => Change(ref _maxValue, value); }
    public bool WholeNumbers { get => _wholeNumbers; set => Change(ref _wholeNumbers, value); }

    public float NormalizedValue
    {
        get => Numbers.InverseLerp(_minValue, _maxValue, Value);
        set => Value = Numbers.Lerp(_minValue, _maxValue, value);
    }

    protected override float Step => _wholeNumbers ? 1f : (_maxValue - _minValue) / StepsFromEndToEnd;

    protected internal override void OnAnimated()
    {
        base.OnAnimated();
        // Only the picture is renewed; the value is not limited here and no listener is told.
        ShowValue();
    }

    protected override float Limit(float value)
    {
        value = Numbers.Clamp(value, _minValue, _maxValue);
        // MathF.Round takes halves to the even number: 2.5 becomes 2, 3.5 becomes 4.
        return _wholeNumbers ? MathF.Round(value) : value;
    }

    protected override void Follow(PointerEventData eventData, float heldAt)
    {
        // The handle's parent goes first, then the fill's; if the one found is no RectTransform,
        // the slider's own rectangle serves.
        var track = (Handle?.Parent ?? _fill.Alive()?.Parent) as RectTransform ?? RectTransform;
        if (SlideTrack.TryFindPlace(track, eventData, Direction, heldAt, 0f, out var place)) NormalizedValue = place;
    }

    protected override void ShowValue()
    {
        var place = NormalizedValue;
        SlideTrack.Anchor(_fill, Direction, 0f, place);
        // Both anchors meet in one point, so the handle moves without being stretched. At 0.25 the
        // fill covers 0 to 0.25, or 0.75 to 1 when reversed.
        SlideTrack.Anchor(Handle, Direction, place, place);
    }
}
