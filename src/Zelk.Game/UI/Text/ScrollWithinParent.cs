namespace Zelk.UI;

/// <summary>Lets a text that is too wide for its parent become smaller first, and then move to and fro to be read.</summary>
public sealed class ScrollWithinParent : Behaviour
{
    private const float UnitsPerSecond = 80f;

    // So many units of the way pass before it moves, and the rest after it has arrived.
    private const float Rests = 130f, RestsBefore = 100f;

    /// <summary>Below 0 the text keeps its size.</summary>
    public float minScale = -1f;

    [NotStored] private (float Own, float Parent) _renderWidths;
    [NotStored] private float _animationTime;

    protected override void OnEnable() => _animationTime = 0f;

    protected override void OnUpdate()
    {
        if (Transform is not RectTransform rect || Transform.Parent is not RectTransform parent) return;
        var widths = (rect.Rect.width, parent.Rect.width);
        if (Utils.UpdateStruct(ref _renderWidths, widths)) _animationTime = 0f;
        _animationTime += Clock.UnscaledDelta;

        var (own, room) = widths;
        var ratio = own == 0f ? 0f : MathF.Min(room / own, 1f);
        var scale = MathF.Max(ratio, minScale >= 0f ? minScale : 1f);
        var place = rect.AnchoredPosition with { X = GetOffset(own * scale - room, _animationTime) };
        if (rect.AnchoredPosition != place) rect.AnchoredPosition = place;
        if (minScale >= 0f && rect.LocalScale.X != scale) rect.LocalScale = new Vector3(scale);
    }

    private static float GetOffset(float overflow, float time)
    {
        if (!(overflow > 0f)) return 0f;
        var way = overflow + Rests;
        var moved = way - MathF.Abs(UnitsPerSecond * time % (2f * way) - way);
        return -(moved - RestsBefore).Clamp(0f, overflow);
    }
}
