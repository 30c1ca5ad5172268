namespace Brenko.Engine;

/// <summary>Shows which part of something larger is in view, and moves it. Its value goes from 0 to 1.</summary>
public class Scrollbar : SlideControl
{
    [Stored] private float _size = 0.2f;

    /// <summary>The share that is in view, from 0 to 1.</summary>
    public float Size { get => _size; set => Change(ref _size, Numbers.Clamp01(value)); }

    protected override float Step => 0.1f;

    protected override float Limit(float value) => Numbers.Clamp01(value);

    protected override void Follow(PointerEventData eventData, float heldAt)
    {
        if (Handle?.Parent is not RectTransform track) return;
        var handleSize = track.Rect.Size[Direction.Axis()] * _size;
        if (SlideTrack.TryFindPlace(track, eventData, Direction, heldAt, handleSize, out var place)) Value = place;
    }

    protected override void ShowValue()
    {
        var from = Value * (1f - _size);
        SlideTrack.Anchor(Handle, Direction, from, from + _size);
    }
}
