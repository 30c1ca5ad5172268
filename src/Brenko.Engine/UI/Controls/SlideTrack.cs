namespace Brenko.Engine;

/// <summary>The way between pointer and value that sliders and scrollbars share.</summary>
internal static class SlideTrack
{
    public static int Axis(this SlideDirection direction) => direction >= SlideDirection.BottomToTop ? 1 : 0;

    public static bool IsReversed(this SlideDirection direction) =>
        direction is SlideDirection.RightToLeft or SlideDirection.TopToBottom;

    /// <summary>1 when a step leads up the value, -1 down, 0 when it leads elsewhere.</summary>
    public static int StepOf(this SlideDirection direction, MoveDirection step)
    {
        var along = direction.Axis() == 0
            ? step switch { MoveDirection.Right => 1, MoveDirection.Left => -1, _ => 0 }
            : step switch { MoveDirection.Up => 1, MoveDirection.Down => -1, _ => 0 };
        return direction.IsReversed() ? -along : along;
    }

    /// <summary>The part of the parent, from 0 to 1, that a piece covers along the axis.</summary>
    public static void Anchor(RectTransform? piece, SlideDirection direction, float from, float to)
    {
        if (!piece.IsAlive()) return;
        if (direction.IsReversed()) (from, to) = (1f - to, 1f - from);
        Vector2 min = piece.AnchorMin, max = piece.AnchorMax;
        min[direction.Axis()] = from;
        max[direction.Axis()] = to;
        if (piece.AnchorMin != min) piece.AnchorMin = min;
        if (piece.AnchorMax != max) piece.AnchorMax = max;
    }

    /// <summary>Where along the track the pointer stands, from 0 to 1, when a piece of a size is held at a point of it.</summary>
    /// <param name="heldAt">From the middle of the piece, in the track's units.</param>
    public static bool TryFindPlace(
        RectTransform track, PointerEventData pointer, SlideDirection direction, float heldAt, float pieceSize, out float place)
    {
        place = 0f;
        if (!ScreenSpace.ToLocalPoint(track, pointer.Position, pointer.PressCamera, out var local)) return false;
        var (rect, axis) = (track.Rect, direction.Axis());
        var room = rect.Size[axis] - pieceSize;
        if (room <= 0f) return false;
        place = Numbers.Clamp01((local[axis] - heldAt - pieceSize * 0.5f - rect.Min[axis]) / room);
        if (direction.IsReversed()) place = 1f - place;
        return true;
    }

    /// <summary>How far from its middle a piece was taken; 0 when the press missed it, so that it jumps there.</summary>
    public static float HeldAt(RectTransform? piece, PointerEventData pointer, SlideDirection direction) =>
        piece.IsAlive() && ScreenSpace.ToLocalPoint(piece, pointer.PressPosition, pointer.PressCamera, out var local)
        && piece.Rect.Contains(local)
            ? local[direction.Axis()] - piece.Rect.Center[direction.Axis()]
            : 0f;
}
