namespace Zelk.UI;

/// <summary>Stands beside what a message speaks of, and leaves a window in the darkness around it.</summary>
public partial class ModalMessageDialog
{
    private const float MaskFriction = 0.7f;
    private const float MaskAlpha = 0.8f;
    private const float SmallestWindow = 0.5f;
    private const double SecondsAfterStateChange = 0.1;

    public RectTransform? defaultContainerRect;

    /// <summary>With a <see cref="RoundedMaskGraphic"/>.</summary>
    public RectTransform? tutorialMask;

    [NotStored] private float _tutorialMaskInAmount;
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
        if (target.Parent == frame)
        {
            PlaceAt(moved, target.AnchorMin, target.AnchorMax, target.Pivot, target.AnchoredPosition, target.SizeDelta.X);
            return;
        }
        var seen = Project(target, frame);
        var middle = new Vector2(0.5f);
        var place = seen.Min + seen.Size * target.Pivot - frame.Rect.Center;
        PlaceAt(moved, middle, middle, target.Pivot, place, seen.width);
    }

    /// <summary>Only the width is given: the height follows the text.</summary>
    private static void PlaceAt(RectTransform moved, Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 position, float width)
    {
        if (!moved.AnchorMin.IsAbout(anchorMin)) moved.AnchorMin = anchorMin;
        if (!moved.AnchorMax.IsAbout(anchorMax)) moved.AnchorMax = anchorMax;
        if (!moved.Pivot.IsAbout(pivot)) moved.Pivot = pivot;
        if (!moved.AnchoredPosition.IsAbout(position)) moved.AnchoredPosition = position;
        if (!moved.SizeDelta.X.IsAbout(width)) moved.SizeDelta = moved.SizeDelta with { X = width };
    }

    /// <summary>What one rectangle covers on the screen, in the space of another.</summary>
    private static Rect Project(RectTransform rect, RectTransform into)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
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
        var amount = target != null ? _tutorialMaskInAmount : MathF.Max(_tutorialMaskInAmount - 2f * Clock.UnscaledDelta, 0f);
        _tutorialMaskInAmount = MathUtils.LerpUntilClose(amount, target != null ? 1f : 0f, rest);
        if (_tutorialMaskInAmount <= 0f) _isUsingMask = false;

        graphic.CuttoutAlpha = 1f - _tutorialMaskInAmount;
        var alpha = MaskAlpha * (characterAndBackingCanvas.Alive()?.Alpha ?? InAmount);
        if (graphic.Color.a != alpha) graphic.Color = graphic.Color.WithAlpha(alpha);
        if (target != null) MoveMask(Project(target, parent), parent, rest);
        else if (_tutorialMaskInAmount <= 0f) SetMask(Vector2.Zero, new Vector2(100f));
        SetScale(tutorialMask, ZuSelectionListDisplay.ScaleForAlpha(_tutorialMaskInAmount));
    }

    private RectTransform? FindHighlight()
    {
        var message = currentMessage ?? queuedMessages.GetElementOrDefault(0);
        if (message?.highlightTransform == null || AnyTransitioning(this) ||
            Clock.UnscaledNow - GameState.LastStateChangeAtUnscaledTime < SecondsAfterStateChange) return null;
        if (_numMessagesDisplayedSinceOpened <= 1 && InAmount < 0.5f && ShouldBeOpen) return null;
        return NamedTransformLookup.GetTransform(message.highlightTransform) as RectTransform;
    }

    private void MoveMask(Rect seen, RectTransform parent, float rest)
    {
        var (place, size) = (seen.Center - parent.Rect.Center, Vector2.Max(seen.Size, new Vector2(SmallestWindow)));
        if (Utils.UpdateValue(ref _isUsingMask, true)) SetMask(place, size);
        else SetMask(MathUtils.LerpUntilClose(tutorialMask!.AnchoredPosition, place, rest), MathUtils.LerpUntilClose(tutorialMask.SizeDelta, size, rest));
    }

    private void SetMask(Vector2 place, Vector2 size)
    {
        if (tutorialMask!.AnchoredPosition != place) tutorialMask.AnchoredPosition = place;
        if (tutorialMask.SizeDelta != size) tutorialMask.SizeDelta = size;
    }
}
