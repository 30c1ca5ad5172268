/*
 * Compares rectangles in the local space of the menu to find the navigable that a step leads to.
 * FindNavigable goes through the groups of the menu, measures a way from this control to each
 * candidate and keeps the one with the highest rank. Beside it, the best one from the groups that
 * its own group prefers in this direction is kept. That one is returned only if the ordinary
 * winner is missing or lies outside the own group. Nothing is selected here; the caller acts on
 * the result, which may be null.
 */
namespace Zelk.UI;

/// <summary>
/// Finds what lies in a direction. Things that the control overlaps when it moves that way go first, then what is near
/// and well in line. Nothing wraps around.
/// </summary>
public partial class ZuNavigable
{
    /// <summary>
    /// Serves both as the tolerance between two scores and as the least squared length to divide
    /// by.
    /// </summary>
    private const float AboutEqual = 0.001f;

    public ZuNavigable? FindNavigable(MoveDirection moveDirection)
    {
        if (_navigableGroup is not { Menu: { } menu } myGroup) return null;
        var direction = moveDirection.ToVector();
        // In these cases preferred stays null, so neither the preferences nor the limit to
        // preferred groups applies.
        var usesGeometryOnly = XRSystem.Connected || BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();
        var preferred = usesGeometryOnly ? null : myGroup.GetPreferredGroups(moveDirection);
        var toMenu = menu.RectT.WorldToLocal;
        var from = ContractWithMinSize(GetBoundingMenuRect(toMenu, RectTransform));

        var best = new Candidate(null, (false, float.NegativeInfinity, float.NegativeInfinity));
        ZuNavigable? bestPreferred = null;
        var bestPreferredRank = (int.MinValue, false, float.NegativeInfinity);
        foreach (var group in menu.Groups)
        {
            var isOwn = group == myGroup;
            // The place in the list of preferences: 0 is wanted most, -1 means not listed.
            var rank = preferred?.IndexOf(group.Order) ?? -1;
            // With this marker in the list, groups that are neither listed nor the own one are
            // left out.
            if (!isOwn && rank < 0 && preferred?.Contains(ZuNavigableGroup.OnlyPreferredGroups) == true) continue;
            for (var i = 0; i < group.Navigables.Count; i++)
            {
                var navigable = group.Navigables[i];
                if (navigable == this || !navigable.IsNavigable() || (!isOwn && navigable.IsClosedTo(moveDirection))) continue;
                var rect = GetBoundingMenuRect(toMenu, navigable.RectTransform);
                var (way, snapped) = GetDirectionVectorFromToRect(from, rect, direction);
                // Inside such a group an offset to the side costs nothing; only the distance along
                // the step counts.
                if (isOwn && moveDirection.IsVertical() && group.IgnoreXForVerticalMoves) way.X = 0f;
                if (isOwn && moveDirection.IsHorizontal() && group.IgnoreYForHorizontalMoves) way.Y = 0f;
                // A snapped way has no sideways part, so rounding gives nearly equal distances the
                // same score and lets the tie value decide.
                if (snapped) way = new Vector2(way.X.Round(), way.Y.Round());
                var distance = Vector2.Dot(direction, way);
                // Stands before the distance check, so a preferred control can win even if it does
                // not lie ahead. An earlier place in the list beats any overlap or nearness.
                if (rank >= 0 && (-rank, snapped, -distance) is var preference && preference.CompareTo(bestPreferredRank) > 0)
                    (bestPreferred, bestPreferredRank) = (navigable, preference);
                if (distance <= 0f) continue;
                // Falls with length and with sideways offset: 20 straight ahead gives 20 / 400 =
                // 0.05, while 20 ahead and 10 aside gives 20 / 500 = 0.04.
                var score = distance / MathF.Max(way.LengthSquared(), AboutEqual);
                // At equal scores a horizontal step takes the one whose lower edge is higher, a
                // vertical step the one further left.
                Offer(ref best, new Candidate(navigable, (snapped, score, moveDirection.IsHorizontal() ? rect.yMin : -rect.xMin)));
            }
        }
        return best.Navigable?._navigableGroup != myGroup && bestPreferred != null ? bestPreferred : best.Navigable;
    }

    /// <summary>
    /// Spans all four corners after the transform, so a rotated control still gets an upright box
    /// around it.
    /// </summary>
    public static Rect GetBoundingMenuRect(in Mat4 menuWorldToLocal, RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var corner in corners)
        {
            var place = menuWorldToLocal.MultiplyPoint(corner);
            var point = new Vector2(place.X, place.Y);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return new Rect(min, max - min);
    }

    /// <summary>Lets neighbours that touch stand apart.</summary>
    public static Rect ContractWithMinSize(Rect rect)
    {
        // Takes 2.5 off each side but leaves at least 1: 100 by 4 becomes 95 by 1.
        var size = Vector2.Max(rect.Size - new Vector2(5f), Vector2.One);
        return new Rect(rect.Center - size * 0.5f, size);
    }

    /// <summary>
    /// From the edge of one rectangle to near the middle of another, straight in the direction if they overlap across it.
    /// </summary>
    public static (Vector2 Way, bool Snapped) GetDirectionVectorFromToRect(Rect from, Rect to, Vector2 direction)
    {
        // Only the target is contracted here; FindNavigable has already contracted the start.
        to = ContractWithMinSize(to);
        var start = from.Center + from.Size * direction * 0.5f;
        // A quarter of the size before the centre, on the side that faces the start.
        var end = to.Center - to.Size * direction * 0.25f;
        var across = direction.Y != 0f ? 0 : 1;
        var snapped = false;
        if (direction != Vector2.Zero)
        {
            var (fromMin, fromMax, toMin, toMax) = (from.Min[across], from.Max[across], to.Min[across], to.Max[across]);
            var low = MathF.Max(fromMin, toMin);
            // The end of whichever begins first; it lies above low just when the two overlap. From
            // 0..10 to 6..20 gives 6 and 10, so both ends go to 8 and nothing is left sideways.
            // With 12..20 they don't overlap: the ends clamp to 10 and 12, which leaves 2.
            var high = fromMin < toMin ? fromMax : toMax;
            snapped = high > low;
            (start[across], end[across]) = snapped
                ? ((low + high) * 0.5f, (low + high) * 0.5f)
                : (end[across].Clamp(fromMin, fromMax), start[across].Clamp(toMin, toMax));
        }
        return (end - start, snapped);
    }

    /// <summary>
    /// The rank compares item by item: an overlap beats any score, and the tie value counts only
    /// between equal scores.
    /// </summary>
    private readonly record struct Candidate(ZuNavigable? Navigable, (bool Snapped, float Score, float Tie) Rank);

    /// <summary>Of two equally good ones, that which is shown larger wins.</summary>
    private static void Offer(ref Candidate best, Candidate offered)
    {
        // Lowering the score of the kept one by 1, far more than the tolerance, lets the expanded
        // one win the comparison below if both are snapped or neither is.
        if (best.Navigable is { DisplayAsExpanded: false } && offered.Rank.Score.IsAbout(best.Rank.Score, AboutEqual) &&
            offered.Navigable!.DisplayAsExpanded)
            best = best with { Rank = best.Rank with { Score = best.Rank.Score - 1f } };
        if (offered.Rank.CompareTo(best.Rank) > 0) best = offered;
    }

    private bool IsClosedTo(MoveDirection direction) =>
        direction.IsHorizontal() ? disableHorizontalNavigabilityFromDifferentGroup : disableVerticalNavigabilityFromDifferentGroup;
}
