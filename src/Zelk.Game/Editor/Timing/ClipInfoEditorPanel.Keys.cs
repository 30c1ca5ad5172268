namespace Zelk.Editor;

/// <summary>
/// For those without a mouse: one key leads from the clip to the controls, steps lead from one to the next, and Cancel back to
/// the clip.
/// </summary>
public sealed partial class ClipInfoEditorPanel : INavigableMoveHandler
{
    [NotStored] private bool _isUsedByKeys;

    /// <summary>Keys speak to the controls now, not to the clip.</summary>
    public bool IsUsedByKeys => _isUsedByKeys && IsActiveAndEnabled && IsSelectedBelow();

    void INavigableMoveHandler.OnNavigableMove(ZuNavigable navigable, AxisEventData eventData)
    {
        if (!IsUsedByKeys || FindNext(navigable, eventData.MoveVector) is not { } next) return;
        next.BecomeSelectedImmediate();
        eventData.Use();
    }

    private void GoToControls()
    {
        if (tapBPM.Alive()?.SceneObject.Get<ZuNavigable>() is not { } first) return;
        _isUsedByKeys = true;
        first.BecomeSelectedImmediate();
    }

    /// <summary>Whoever takes the mouse has done with it, too.</summary>
    private void LeaveControls()
    {
        if (!_isUsedByKeys) return;
        var isLeaving = InputMapping.GetKeyDown(ZelkCommands.Cancel) && !CustomDropdown.AnyDropdownActive;
        if (!isLeaving && IsSelectedBelow() && InputMapping.LastControllerType != GameControllerType.Mouse) return;
        if (isLeaving) EventSystemHelper.SetSelectedSceneObject(null, this);
        _isUsedByKeys = false;
    }

    /// <summary>What is near and well in line.</summary>
    private ZuNavigable? FindNext(ZuNavigable from, Vector2 direction)
    {
        using var all = ListPool<ZuNavigable>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(all.List);
        var toPanel = Transform.WorldToLocal;
        var here = ZuNavigable.ContractWithMinSize(ZuNavigable.GetBoundingMenuRect(toPanel, from.RectTransform));
        ZuNavigable? best = null;
        var bestRank = (false, 0f);
        foreach (var navigable in all.List)
        {
            if (navigable == from || !navigable.IsNavigable()) continue;
            var there = ZuNavigable.GetBoundingMenuRect(toPanel, navigable.RectTransform);
            var (way, isInLine) = ZuNavigable.GetDirectionVectorFromToRect(here, there, direction);
            var distance = Vector2.Dot(way, direction);
            var rank = (isInLine, distance / MathF.Max(way.LengthSquared(), 1f));
            if (distance > 0f && rank.CompareTo(bestRank) > 0) (best, bestRank) = (navigable, rank);
        }
        return best;
    }

    private bool IsSelectedBelow() => UIUtils.SelectedObject?.Transform.IsChildOf(Transform) == true;
}
