/*
 * Keeps a graphic registered with the rectangular mask that RectMask finds for it, and passes
 * clipping on to its renderer. RecalculateClipping runs when the graphic is enabled or disabled,
 * when its order changes and when Maskable is switched. The same mask also decides whether a
 * pointer may hit the graphic.
 */
namespace Brenko.Engine;

/// <summary>A graphic that rectangular masks cut off.</summary>
public abstract class MaskableGraphic : Graphic, IClippable
{
    [Stored] private bool _maskable = true;

    /// <summary>
    /// The mask it is registered with; null while it is disabled, not maskable or under no mask.
    /// </summary>
    private RectMask? _mask;

    /// <summary>Off, it shows outside of every mask.</summary>
    public bool Maskable
    {
        get => _maskable;
        set
        {
            if (_maskable == value) return;
            _maskable = value;
            RecalculateClipping();
        }
    }

    public virtual void RecalculateClipping()
    {
        var mask = IsActiveAndEnabled && _maskable ? RectMask.FindFor(this) : null;
        if (_mask == mask) return;
        // The old mask is left before the new one is joined, so the graphic is not registered with
        // two.
        _mask.Alive()?.Unregister(this);
        _mask = mask;
        _mask?.Register(this);
    }

    public virtual void Cull(Rect clipRect, bool validRect) =>
        CanvasRenderer.Cull = !validRect || !clipRect.Overlaps(RectInRootCanvas());

    public virtual void SetClipRect(Rect clipRect, bool validRect)
    {
        CanvasRenderer.ClipRect = validRect ? clipRect : null;
        // Without a valid rectangle nothing cuts the graphic, so an earlier cull must not keep it
        // hidden.
        if (!validRect) CanvasRenderer.Cull = false;
    }

    public virtual void SetClipSoftness(Vector2 clipSoftness) => CanvasRenderer.ClipSoftness = clipSoftness;

    internal sealed override bool IsShownAt(Vector2 screenPoint, Camera? camera) =>
        _mask.Alive()?.ShowsThrough(screenPoint, camera) ?? true;

    protected internal override void OnEnable()
    {
        // The base prepares the renderer first, since a mask's calls write to it.
        base.OnEnable();
        RecalculateClipping();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        RecalculateClipping();
    }

    internal override void OnOrderChanged()
    {
        base.OnOrderChanged();
        RecalculateClipping();
    }

    /// <summary>
    /// Goes from local space through the world into that of the root canvas, where it is compared
    /// with the clip rectangle.
    /// </summary>
    private Rect RectInRootCanvas() =>
        Canvas is { } canvas ? RectMask.Bound(RectTransform.Rect, canvas.Root.Transform.WorldToLocal * Transform.LocalToWorld) : default;
}
