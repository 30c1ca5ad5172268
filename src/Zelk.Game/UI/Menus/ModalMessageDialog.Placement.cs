/*
 * Keeps the box and the hole in the darkness aligned with named places, from OnLateUpdate. Place
 * moves the parent of container, whose own scale belongs to FadeBox; UpdateMask opens, moves and
 * closes the hole around the message's highlight. Both use Find to bring a foreign rectangle into
 * the local space they write to, flat as on the screen or, in a headset, with its real depth and
 * rotation. The hole's state lives in _tutorialMaskInAmount and _isUsingMask, which ResetMask
 * clears on a fresh opening.
 */
namespace Zelk.UI;

/// <summary>Stands beside what a message speaks of, and leaves a window in the darkness around it.</summary>
public partial class ModalMessageDialog
{
    private const float MaskFriction = 0.7f;
    private const float MaskAlpha = 0.8f;
    private const float SmallestWindow = 0.5f;
    private const double SecondsAfterStateChange = 0.1;
    /// <summary>
    /// Compared with the dot product of two rotations, the cosine of half the angle between them:
    /// this lets about 0.16 degrees pass as equal.
    /// </summary>
    private const float SameRotation = 0.999999f;

    /// <summary>In a headset the box stands this far before its place.</summary>
    private const float InFront = 0.1f;

    public RectTransform? defaultContainerRect;

    /// <summary>With a <see cref="RoundedMaskGraphic"/>.</summary>
    public RectTransform? tutorialMask;

    [NotStored] private float _tutorialMaskInAmount;
    /// <summary>
    /// True while the hole is open somewhere. Then it glides to a new target; otherwise it jumps
    /// there.
    /// </summary>
    [NotStored] private bool _isUsingMask;

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        Place();
        UpdateMask();
    }

    private void Place()
    {
        if (currentMessage == null || container.Alive()?.Transform.Parent is not RectTransform { Parent: RectTransform frame } moved) return;
        var target = NamedTransformLookup.GetTransform(currentMessage.dialogTransform) as RectTransform ?? defaultContainerRect.Alive();
        if (target == null) return;
        // Siblings share a parent, so the layout values can be copied as they are.
        if (target.Parent == frame)
        {
            PlaceAt(moved, target.AnchorMin, target.AnchorMax, target.Pivot, new Vector3(target.AnchoredPosition, 0f), target.SizeDelta.X, Quaternion.Identity);
            return;
        }
        var seen = Find(target, frame);
        // The anchors below are in the frame's middle, so the place is counted from there. In a
        // frame reaching from 0 to 800, a point at 500 becomes 100.
        var place = seen.GetRelativePoint(target.Pivot) - new Vector3(frame.Rect.Center, 0f);
        if (XRSystem.Connected) place -= frame.WorldToLocal.MultiplyVector(target.Forward * InFront);
        var middle = new Vector2(0.5f);
        PlaceAt(moved, middle, middle, target.Pivot, place, seen.ScaledSize.X, seen.rotation);
    }

    /// <summary>Only the width is given: the height follows the text.</summary>
    private static void PlaceAt(
        RectTransform moved, Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector3 position, float width, Quaternion rotation)
    {
        if (!moved.AnchorMin.IsAbout(anchorMin)) moved.AnchorMin = anchorMin;
        if (!moved.AnchorMax.IsAbout(anchorMax)) moved.AnchorMax = anchorMax;
        if (!moved.Pivot.IsAbout(pivot)) moved.Pivot = pivot;
        if (!moved.AnchoredPosition3D.IsAbout(position)) moved.AnchoredPosition3D = position;
        if (!moved.SizeDelta.X.IsAbout(width)) moved.SizeDelta = moved.SizeDelta with { X = width };
        Turn(moved, rotation);
    }

    private static void Turn(RectTransform rect, Quaternion rotation)
    {
        // A rotation and its negated quaternion turn the same way, hence the absolute value.
        if (MathF.Abs(Quaternion.Dot(rect.LocalRotation, rotation)) <= SameRotation) rect.LocalRotation = rotation;
    }

    /// <summary>Where one rectangle lies in the space of another: as it is seen there, or in a headset as it really stands.</summary>
    private static TransformUtils.OrientedRect Find(RectTransform rect, RectTransform into)
    {
        if (XRSystem.Connected) return into.GetRelativeOrientedRect(rect);
        var seen = Project(rect, into);
        return new TransformUtils.OrientedRect
        {
            size = seen.Size, position = new Vector3(seen.Center, 0f), rotation = Quaternion.Identity, scale = Vector3.One,
        };
    }

    /// <summary>What one rectangle covers on the screen, in the space of another.</summary>
    private static Rect Project(RectTransform rect, RectTransform into)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        // The two may be on canvases with different cameras, so the corners go through screen
        // space.
        var from = UIUtils.GetRootCanvas(rect)?.EventCamera;
        var to = UIUtils.GetRootCanvas(into)?.EventCamera;
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var corner in corners)
        {
            ScreenSpace.ToLocalPoint(into, ScreenSpace.FromWorld(from, corner), to, out var point);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return new Rect(min, max - min);
    }

    private void ResetMask() => (_isUsingMask, _tutorialMaskInAmount) = (false, 0f);

    private void UpdateMask()
    {
        if (tutorialMask.Alive()?.SceneObject.Get<RoundedMaskGraphic>() is not { } graphic || tutorialMask!.Parent is not RectTransform parent) return;
        var rest = MathUtils.GetChangeAmountFromFriction(MaskFriction, Clock.UnscaledDelta).Clamp01();
        var target = FindHighlight();
        // Without a target it falls by 2 a second before the easing, so a fully open hole is gone
        // after half a second at the latest.
        var amount = target != null ? _tutorialMaskInAmount : MathF.Max(_tutorialMaskInAmount - 2f * Clock.UnscaledDelta, 0f);
        _tutorialMaskInAmount = MathUtils.LerpUntilClose(amount, target != null ? 1f : 0f, rest);
        // Only a hole that has closed fully forgets its place; one still closing glides on to the
        // next target.
        if (_tutorialMaskInAmount <= 0f) _isUsingMask = false;

        graphic.CuttoutAlpha = 1f - _tutorialMaskInAmount;
        var alpha = MaskAlpha * (characterAndBackingCanvas.Alive()?.Alpha ?? InAmount);
        if (graphic.Color.a != alpha) graphic.Color = graphic.Color.WithAlpha(alpha);
        if (target != null) MoveMask(Find(target, parent), parent, rest);
        else if (_tutorialMaskInAmount <= 0f) SetMask(Vector3.Zero, new Vector2(100f), Quaternion.Identity);
        SetScale(tutorialMask, ZuSelectionListDisplay.ScaleForAlpha(_tutorialMaskInAmount));
    }

    private RectTransform? FindHighlight()
    {
        // Between two messages the next one counts already, so the hole can travel while the box
        // is out.
        var message = currentMessage ?? queuedMessages.GetElementOrDefault(0);
        if (message?.highlightTransform == null || AnyTransitioning(this) ||
            Clock.UnscaledNow - GameState.LastStateChangeAtUnscaledTime < SecondsAfterStateChange) return null;
        // For the first message the hole waits until the box is half in. Later ones find the
        // darkness already there.
        if (_numMessagesDisplayedSinceOpened <= 1 && InAmount < 0.5f && ShouldBeOpen) return null;
        return NamedTransformLookup.GetTransform(message.highlightTransform) as RectTransform;
    }

    private void MoveMask(in TransformUtils.OrientedRect seen, RectTransform parent, float rest)
    {
        // Counted from the parent's centre, which fits a mask with centred anchors and pivot. An
        // empty target still gets a window 0.5 wide and high.
        var (place, size) = (seen.position - new Vector3(parent.Rect.Center, 0f), Vector2.Max(seen.ScaledSize, new Vector2(SmallestWindow)));
        if (Utils.UpdateValue(ref _isUsingMask, true)) SetMask(place, size, seen.rotation);
        else
            SetMask(MathUtils.LerpUntilClose(tutorialMask!.AnchoredPosition3D, place, rest), MathUtils.LerpUntilClose(tutorialMask.SizeDelta, size, rest),
                MathUtils.LerpUntilClose(tutorialMask.LocalRotation, seen.rotation, rest));
    }

    private void SetMask(Vector3 place, Vector2 size, Quaternion rotation)
    {
        if (tutorialMask!.AnchoredPosition3D != place) tutorialMask.AnchoredPosition3D = place;
        if (tutorialMask.SizeDelta != size) tutorialMask.SizeDelta = size;
        Turn(tutorialMask, rotation);
    }
}
