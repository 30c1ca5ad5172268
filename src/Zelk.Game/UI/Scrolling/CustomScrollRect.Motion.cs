/*
 * Moves the content once per frame in OnLateUpdate. After layout and bounds are up to date, a
 * pending snap is carried out, FindOffset picks the way still to go, and Move follows it with a
 * spring or lets the fling run on. During a drag Move rests, and with inertia the velocity is
 * measured from the content instead. TellChange comes last: it compares with what RememberPlace
 * stored and raises onValueChanged if something differs.
 */
namespace Zelk.UI;

/// <summary>What moves the content from frame to frame: springs, flings and targets.</summary>
public partial class CustomScrollRect
{
    private const float Arrived = 0.1f;
    private const float SlowestVelocity = 1f;

    private Bounds _lastContent, _lastView;
    /// <summary>
    /// Also the starting point for measuring velocity during a drag.
    /// </summary>
    private Vector2 _lastPosition;
    private bool _snapsNextFrame;

    /// <summary>Sets off a fling that comes to rest with the content at this place.</summary>
    public void SnapToPosition(int axis, float preferredLandingPosition)
    {
        if (axis is not (0 or 1))
            throw new IndexOutOfRangeException($"There is no axis {axis}.");
        // A fling travels its velocity divided by -ln(decelerationRate) in all, so the distance is
        // multiplied by that. At a rate of 0.135 the logarithm is about -2, and 100 units need a
        // velocity of 200. The rate must lie between 0 and 1, both excluded: at 1 the velocity
        // would be 0.
        var velocity = Velocity;
        velocity[axis] = (preferredLandingPosition - content!.AnchoredPosition[axis]) * -MathF.Log(decelerationRate);
        Velocity = velocity;
    }

    /// <summary>A list that has just been filled is laid out first: only then is it known how long it is.</summary>
    public override void SetNormalizedPosition(float value, int axis)
    {
        EnsureLayoutHasRebuilt();
        base.SetNormalizedPosition(value, axis);
    }

    /// <summary>
    /// Unrestricted content has no edge to be pulled back to.
    /// </summary>
    protected override Vector2 CalculateOffset(Vector2 delta) =>
        movementType == MovementType.Unrestricted ? Vector2.Zero : base.CalculateOffset(delta);

    protected override void OnLateUpdate()
    {
        if (!content.IsAlive())
            return;
        EnsureLayoutHasRebuilt();
        UpdateBounds();
        var edgeOffset = CalculateOffset(Vector2.Zero);
        ForgetReleasedPointers();
        var selected = FindSelectedInContent();
        if (_snapsNextFrame)
            Snap(selected);

        var offset = FindOffset(selected, edgeOffset);
        // With no way to go and no velocity the content is left untouched.
        if (!IsDragging && (offset.LengthSquared() >= Negligible || Velocity.LengthSquared() >= Negligible))
            Move(offset);
        if (IsDragging && inertia)
        {
            var velocity = (content.AnchoredPosition - _lastPosition) / Clock.UnscaledDelta;
            // Smooths the measured velocity: a frame of 1/60 s takes over a sixth of the
            // difference, one of 0.1 s or more all of it. On release the fling starts with this
            // value.
            Velocity += (velocity - Velocity) * (Clock.UnscaledDelta * 10f).Clamp01();
        }

        // Until this is cleared, FindOffset does not pull towards an option with an open list, so
        // the fling can run out first.
        if (!IsDragging && _hasntSettledSinceDrag && Velocity.IsAbout(Vector2.Zero, 0.01f))
            _hasntSettledSinceDrag = false;
        TellChange();
        UpdateScrollbarVisibility();
    }

    protected override void OnPositionSet(int axis)
    {
        // A fling still running on this axis would carry the content away from the place just set.
        var velocity = Velocity;
        velocity[axis] = 0f;
        Velocity = velocity;
    }

    private void ForgetReleasedPointers()
    {
        // Runs backwards, because RemoveAt shifts the later entries down and a forward loop would
        // skip one.
        for (var i = _pottentialDragPointers.Count - 1; i >= 0; i--)
        {
            if (!TouchUtils.IsPointerDown(_pottentialDragPointers[i]))
                _pottentialDragPointers.RemoveAt(i);
        }
    }

    private RectTransform? FindSelectedInContent() =>
        UIUtils.TryGetSelectedTransform(out var selected) && selected.IsChildOf(content!) ? selected : null;

    private void Snap(RectTransform? selected)
    {
        _snapsNextFrame = false;
        if (selected != null)
        {
            SetContentAnchoredPosition(CalculateTargetPositionForCenteringRect(RectInContent(selected)));
            return;
        }

        HorizontalNormalizedPosition = 0f;
        VerticalNormalizedPosition = 1f;
    }

    /// <summary>The way to where the content should be: a target, an option with an open list, or the edge.</summary>
    private Vector2 FindOffset(RectTransform? selected, Vector2 edgeOffset)
    {
        var position = content!.AnchoredPosition;
        if (FindTarget(selected) is { } target)
        {
            var way = CalculateTargetPositionForCenteringRect(target) - position;
            // Once reached, the target is dropped; otherwise it would hold the content there and
            // overrule later scrolling.
            if (way.IsAbout(Vector2.Zero, Arrived))
                TargetContentRect = null;
            return way;
        }

        if (_hasntSettledSinceDrag || selected?.Get<ZuNavigableOptionMultiChoice>() is not { ActivePopout: not null })
            return edgeOffset;
        var offset = CalculateTargetPositionForClampedRect(RectInContent(selected)) - position;
        return offset.IsAbout(Vector2.Zero, Arrived) ? Vector2.Zero : offset;
    }

    private Rect? FindTarget(RectTransform? selected)
    {
        // A set target goes before the selection. During a drag it is passed over but kept, and
        // takes effect again on release.
        if (!IsDragging && TargetContentRect is { } target)
            return target;
        return selected != null && centerSelectionWithNonPointerNavigation && !ZuInputModule.IsPointerNavigation
            ? RectInContent(selected)
            : null;
    }

    private Rect RectInContent(RectTransform rect) => TransformUtils.GetRelativeBoundsOfRectTransform(content!, rect);

    private void Move(Vector2 offset)
    {
        var (position, velocity) = (content!.AnchoredPosition, Velocity);
        for (var axis = 0; axis < 2; axis++)
        {
            var speed = velocity[axis];
            // The axes are judged apart: one may spring back from its edge while the other still
            // flings.
            if (MathF.Abs(offset[axis]) > 0.001f)
            {
                position[axis] = SmoothDamp(
                    position[axis], position[axis] + offset[axis], ref speed, elasticity, Clock.UnscaledDelta);
            }
            else if (inertia)
            {
                // The exact way of a fling that slows down evenly, so that it ends at the same place at any frame rate.
                var decay = MathF.Log(decelerationRate);
                // At a rate of 0.135, half a second keeps exp(-1), about 0.37, of the speed. From
                // 200 units per second the content moves 200 * 0.63 / 2, about 63 units.
                var kept = MathF.Exp(Clock.UnscaledDelta * decay);
                position[axis] += speed * (1f - kept) / -decay;
                speed *= kept;
            }
            else
                speed = 0f;

            // Exponential decay would not reach zero by itself; below 1 unit per second the motion
            // ends.
            velocity[axis] = MathF.Abs(speed) < SlowestVelocity ? 0f : speed;
        }

        Velocity = velocity;
        // Adds back whatever this step would overshoot the edge, before the position is set, so
        // clamped content does not show beyond it.
        if (movementType == MovementType.Clamped)
            position += CalculateOffset(position - content.AnchoredPosition);
        SetContentAnchoredPosition(position);
    }

    /// <summary>One step of a spring that reaches its target without swinging past it.</summary>
    private static float SmoothDamp(float current, float target, ref float velocity, float smoothTime, float deltaTime)
    {
        // The lower bound avoids a division by zero when elasticity is 0.
        var omega = 2f / MathF.Max(smoothTime, 0.0001f);
        var x = omega * deltaTime;
        // Approximates exp(-x) and stays between 0 and 1 for any positive step, so a long frame
        // does not make the spring blow up. For x = 1 it gives 1 / 2.715, about 0.37.
        var kept = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = current - target;
        var step = (velocity + omega * change) * deltaTime;
        velocity = (velocity - omega * step) * kept;
        var next = target + (change + step) * kept;
        // Equal signs mean that the step went past the target or landed on it. From 0 towards 100,
        // a step to 103 makes both sides true, so the spring stops at 100 with no velocity.
        if (target - current > 0f != next > target)
            return next;
        velocity = 0f;
        return target;
    }

    private void TellChange()
    {
        // Bounds count as well as position, so content that grows without moving is also reported.
        if (IsSame(ViewBounds, _lastView) && IsSame(ContentBounds, _lastContent)
            && Vector2.DistanceSquared(content!.AnchoredPosition, _lastPosition) < Negligible)
            return;
        UpdateScrollbars(CalculateOffset(Vector2.Zero));
        onValueChanged.Invoke(NormalizedPosition);
        RememberPlace();
    }

    private void RememberPlace()
    {
        _lastPosition = content.Alive()?.AnchoredPosition ?? Vector2.Zero;
        (_lastView, _lastContent) = (ViewBounds, ContentBounds);
    }

    /// <summary>
    /// Compares squared distances with Negligible, as TellChange does for the position.
    /// </summary>
    private static bool IsSame(in Bounds a, in Bounds b) =>
        Vector3.DistanceSquared(a.center, b.center) < Negligible && Vector3.DistanceSquared(a.extents, b.extents) < Negligible;
}
