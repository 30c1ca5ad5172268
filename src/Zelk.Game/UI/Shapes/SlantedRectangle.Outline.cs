/*
 * Works out where the slanted shape lies, how far it leans and how round and thick it is, for the
 * mesh and the shader values. FindOutline starts from the rectangle and passes one Outline by
 * reference through the steps, each of which changes what the one before left. Their order
 * matters: the lean depends on the extended height, FitSlant on the lean, and FitCorners on the
 * final width and height.
 */
namespace Zelk.UI;

public partial class SlantedRectangle
{
    /// <summary>The shape as its shader draws it, before the mesh is cut to it.</summary>
    private struct Outline
    {
        public float left, width, bottom, height;

        /// <summary>How far the upper edge stands to the right of the lower one.</summary>
        public float slantOffset;
        public float radius;
        public float border;

        public readonly Vector2 Center => new(left + width / 2f, bottom + height / 2f);
    }

    private Outline FindOutline(Rect rect)
    {
        var slope = (float)Math.Tan(_slant * MathUtils.DegreesToRadians);
        // Twice the reach of offset and corner, so that the rounding of an extended side ends up
        // outside the rectangle.
        var past = 2f * (MathF.Max(_outerOffset, 0f) + MathF.Max(_radius, 0f));
        var o = new Outline { left = rect.x, width = rect.width, bottom = rect.y, height = rect.height };
        ExtendUpAndDown(ref o, past, past * slope);
        // Only the height between the corners counts: at 45 degrees, a height of 100 and a radius
        // of 10 give an offset of 80.
        o.slantOffset = (o.height - 2f * _radius) * slope;
        ExtendToTheSides(ref o, past);
        FitSlant(ref o);
        FitCorners(ref o);
        // Goes from _innerRadius to half the height plus the offset. With a height of 100, an
        // inner radius of 4 and no offset, a fill of 0.5 gives 4 + 46 * 0.5 = 27.
        o.border = _innerRadius + (o.height / 2f + MathF.Max(_outerOffset, 0f) - _innerRadius) * _innerRadiusFillAmount.Clamp01();
        return o;
    }

    /// <summary>The sides go on in their slope, so that the part inside the rectangle stays as it was.</summary>
    private void ExtendUpAndDown(ref Outline o, float past, float lean)
    {
        // FitSlant will later work with the longer lean, so this makes up for it beforehand. With
        // FitOutside, a width of 100 and a lean grown from 20 to 30, the width becomes 90 here and
        // 120 there, as it would without the extension.
        if (Extends(ExtendPastBoundsInDirectionFlags.Top))
        {
            o.height += past;
            if (_slantFit is SlantFitType.FitOutside or SlantFitType.FromTop)
                o.left += lean;
            if (_slantFit == SlantFitType.FitOutside)
                o.width -= lean;
            if (_slantFit == SlantFitType.FitInside)
                o.width += lean;
        }

        if (!Extends(ExtendPastBoundsInDirectionFlags.Bottom))
            return;
        o.bottom -= past;
        // Grows by what bottom went down, so the upper edge stays in place.
        o.height += past;
        if (_slantFit == SlantFitType.FromBottom)
            o.left -= lean;
        if (_slantFit == SlantFitType.FitInside)
            o.left += lean;
        if (_slantFit is SlantFitType.FitInside or SlantFitType.FitOutside)
            o.width -= lean;
    }

    private void ExtendToTheSides(ref Outline o, float past)
    {
        if (Extends(ExtendPastBoundsInDirectionFlags.Left))
        {
            o.left -= past;
            o.width += past;
        }

        if (Extends(ExtendPastBoundsInDirectionFlags.Right))
            o.width += past;
    }

    /// <summary>
    /// The first two cases keep the middle and change the width: with 100 and a lean of 20,
    /// FitOutside gives 120 and FitInside 80. The last two keep the width and move the shape by
    /// half the signed offset, which puts the lower or upper edge on the rectangle.
    /// </summary>
    private void FitSlant(ref Outline o)
    {
        var lean = MathF.Abs(o.slantOffset);
        switch (_slantFit)
        {
            case SlantFitType.FitOutside:
                o.left -= lean / 2f;
                o.width += lean;
                break;
            case SlantFitType.FitInside:
                o.left += lean / 2f;
                o.width -= lean;
                break;
            case SlantFitType.FromBottom: o.left += o.slantOffset / 2f; break;
            case SlantFitType.FromTop: o.left -= o.slantOffset / 2f; break;
        }
    }

    private void FitCorners(ref Outline o)
    {
        if (!_slideInEdgesWhenShrinking)
        {
            o.radius = MathF.Min(_radius, Smaller(o.width, o.height) / 2f);
            return;
        }

        // The larger side sets the limit, so the radius may still be too big for the smaller one;
        // the excess then pulls in the ends of the longer side. A radius of 20 in 100 by 20
        // becomes 10, and the width 80. Because of this limit only one of the two blocks below
        // applies.
        o.radius = MathF.Min(_radius, Larger(o.width, o.height) / 2f);
        if (o.radius > o.height / 2f)
        {
            var inward = o.radius - o.height / 2f;
            o.radius = o.height / 2f;
            o.left += inward;
            o.width -= 2f * inward;
        }

        if (o.radius > o.width / 2f)
        {
            var inward = o.radius - o.width / 2f;
            o.radius = o.width / 2f;
            o.bottom += inward;
            o.height -= 2f * inward;
        }
    }

    // A width that is not a number leaves the height to decide.
    private static float Smaller(float width, float height) => width < height ? width : height;

    private static float Larger(float width, float height) => width > height ? width : height;

    private bool Extends(ExtendPastBoundsInDirectionFlags side) => (_extendPastBoundsInDirection & side) != 0;
}
