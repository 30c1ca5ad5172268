/*
 * Sets each target rectangle between two others in world space, with one blend amount shared by
 * all entries. The late update and the animation callback both run the same pass, which reads the
 * source rectangles afresh each time.
 */
namespace Brenko.Utility;

/// <summary>Keeps rectangles between two others each, wherever these are in the world.</summary>
public sealed class BlendRectTransforms : Behaviour
{
    public struct RectBlend
    {
        public RectTransform? applyTo;
        public RectTransform? rect0;
        public RectTransform? rect1;
        public Vector2 offset0;
        public Vector2 offset1;
        public AxisFlag axisFlag;

        /// <summary>None does not restrict what the axes allow.</summary>
        public DrivenTransformProperties drivenProperties;
    }

    public float blendAmount;

    /// <summary>For authoring tools.</summary>
    public bool applyInEditMode;
    public RectBlend[] rects = [];

    public void DoBlend()
    {
        foreach (ref readonly var entry in rects.AsSpan())
        {
            // An entry lacking any of its three rectangles is passed over, so the rest still
            // blend.
            if (!entry.rect0.IsAlive() || !entry.rect1.IsAlive() || !entry.applyTo.IsAlive())
                continue;
            var blended = TransformUtils.OrientedRect.Lerp(entry.rect0.GetWorldRect(), entry.rect1.GetWorldRect(), blendAmount);
            var driven = TransformUtils.GetDrivenTransformPropertiesForAxisFlags(entry.axisFlag);
            // The mask can only take properties away from those the axes allow, never add one.
            if (entry.drivenProperties != DrivenTransformProperties.None)
                driven &= entry.drivenProperties;
            // Only the offsets get the clamped amount; the rectangles above are blended with the
            // raw one.
            entry.applyTo.SetWorldRect(blended, driven, Vector2.Lerp(entry.offset0, entry.offset1, blendAmount.Clamp01()));
        }
    }

    protected override void OnLateUpdate() => DoBlend();

    protected override void OnAnimated() => DoBlend();
}
