/*
 * Matches the items in range with views, reusing views before making new ones. UpdateList runs the
 * pass in a fixed order: collect the wanted items, keep the views that already show them, give
 * views to the rest, put away what was not claimed, then lay out. A view is claimed by stamping
 * RequiredOnFrame with _currentUpdateCount, and the later steps go by that stamp. Views that are
 * put away wait in _pool under the template they were made from.
 */
namespace Zelk.UI;

/// <summary>Which items have a view, and which view.</summary>
public sealed partial class ZuSelectionListDisplay
{
    private const float AlphaSpeed = 6.666f;

    /// <summary>
    /// View is null until KeepViews or GiveViews finds one, and stays so if no template fits.
    /// Index.x counts along the list, Index.y along the list inside the item, or is 0 without one.
    /// </summary>
    private record struct WantedItem(ItemWithContext Item, Int2 Index, ZuSelectionListItemDisplay? View);

    public void UpdateList(SelectionList? list)
    {
        if (listOverride.IsAlive())
        {
            // An inactive override empties the display; an active one lets through calls for its
            // own list and drops the others.
            if (!listOverride.IsActiveAndEnabled) list = EmptyList;
            else if (list != listOverride.ActiveList) return;
        }
        // With framesLate at 2, the first two calls after enabling end here. GiveViews uses the
        // same count to fill from the middle.
        if (_updatesSinceEnabled++ < framesLate) return;
        container = container.Alive() ?? (RectTransform)Transform;
        CurrentList = list ??= EmptyList;
        var position = GetPosition(list);
        // Needs the position before displayOffset is added, since the length is that of the item
        // the list is really at.
        if (IsFillVisible) UpdateLength(list, position);
        if (!transpose) position.index += displayOffset;
        position = position.Sanitized;
        if (individualItemSized) TakeItemSizes(list);
        if (ShowsOneItem) position.offset = 0f;
        // Raised before matching, so that the claims of the last update no longer count.
        _currentUpdateCount++;

        using var wanted = ListPool<WantedItem>.GetBorrowBlock();
        _activeItems.RemoveAll(static view => !view.IsAlive());
        // With nothing collected, the steps below still run and put the views away.
        if (!displayNothingIfUserInputIsDisabled || list.UserControlEnabled) CollectWanted(list, position, wanted.List);
        var selected = KeepViews(wanted.List, out var remaining);
        GiveViews(wanted.List, selected, remaining, position.index);
        FadeAndPutAway(position);
        Layout(list, position, wanted.List);
    }

    public ZuSelectionListItemDisplay? GetTemplateForItem(ItemWithContext item)
    {
        if (disableItems) return null;
        for (var i = templates.Length - 1; i >= 0; i--)
            if (templates[i].IsAlive() && templates[i].TemplateValidForItem(item)) return templates[i];
        return null;
    }

    public ZuSelectionListItemDisplay? GetNewDisplay(ItemWithContext item)
    {
        if (GetTemplateForItem(item) is not { } template) return null;
        var view = TakePooled(template);
        if (view == null)
        {
            view = SceneObject.Instantiate(template, container);
            (view.Template, view.ParentListDisplay) = (template, this);
        }
        // Listed before it is set up: the caller must stamp it in the same pass, or FadeAndPutAway
        // takes it for unclaimed.
        _activeItems.Add(view);
        if (displayType == DisplayType.FullRectAlphaTransition) view.Group.Alpha = 0f;
        return view;
    }

    private ZuSelectionListItemDisplay? TakePooled(ZuSelectionListItemDisplay template)
    {
        if (!_pool.TryGetValue(template, out var pooled) || pooled.Count == 0) return null;
        var view = pooled[^1];
        pooled.RemoveAt(pooled.Count - 1);
        // A destroyed view has left the pool as well, and null makes the caller create a new one.
        return view.Alive();
    }

    /// <summary>Puts a view away, with nothing in it.</summary>
    public void DeactivateItem(int activeIndex)
    {
        // Removal shifts the views behind it, so a loop that calls this must run from the end. The
        // view is emptied before it is switched off, so it holds no item while it waits in the
        // pool.
        var view = _activeItems[activeIndex];
        _activeItems.RemoveAt(activeIndex);
        if (!view.IsAlive()) return;
        view.SetupItem(default);
        view.SetupHandlers();
        view.SceneObject.SetActiveIfNeeded(false);
        if (!_pool.TryGetValue(view.Template!, out var pooled)) _pool[view.Template!] = pooled = [];
        pooled.Add(view);
    }

    private void CollectWanted(SelectionList list, ListDisplayPosition position, List<WantedItem> wanted)
    {
        var range = GetRangeToDisplay(position, list.targetPosition).Clamp(IntRange.FromCount(list.items.Count));
        for (var i = range.min; i < range.max; i++)
        {
            if (allowChildItems && list.items[i] is IOrthogonalSelectionListItem inner) CollectInner(inner, i, wanted);
            else wanted.Add(new WantedItem(new ItemWithContext(list.items[i]), new Int2(i, 0), null));
        }
    }

    private void CollectInner(IOrthogonalSelectionListItem inner, int listIndex, List<WantedItem> wanted)
    {
        var position = inner.GetOrthogonalPosition();
        // displayOffset goes to the list that runs down, which is the inner one when transposed.
        if (transpose) position.index += displayOffset;
        var range = GetOrthogonalRangeToDisplay(position.Sanitized, inner.DesiredOrthogonalPosition)
            .Clamp(IntRange.FromCount(inner.GetOrthogonalItemCount()));
        for (var i = range.min; i < range.max; i++)
            if (inner.GetItemAtOrthogonalIndex(i) is { item: not null } child)
                wanted.Add(new WantedItem(child, new Int2(listIndex, i), null));
    }

    /// <summary>What is shown already keeps its view, as long as that still suits it.</summary>
    /// <returns>The place of the selected item, if that needs another view.</returns>
    private Int2? KeepViews(List<WantedItem> wanted, out int remaining)
    {
        remaining = _activeItems.Count;
        Int2? selected = null;
        for (var i = 0; i < wanted.Count; i++)
        {
            var entry = wanted[i];
            foreach (var view in _activeItems)
            {
                // A claimed view is passed over, so an item that is wanted twice gets two views.
                if (view.Item != entry.Item || view.RequiredOnFrame == _currentUpdateCount) continue;
                if (view.Template != GetTemplateForItem(entry.Item))
                {
                    // This view no longer suits its item but holds the selection, which GiveViews
                    // passes on to the new one.
                    if (keepSelectedNavigable && selected == null && view.Transform.IsParentOfSelectedSceneObject()) selected = entry.Index;
                    continue;
                }
                (view.listIndex, view.RequiredOnFrame) = (entry.Index, _currentUpdateCount);
                wanted[i] = entry with { View = view };
                remaining--;
                break;
            }
        }
        return selected;
    }

    private void GiveViews(List<WantedItem> wanted, Int2? selected, int remaining, int middle)
    {
        for (var i = 0; i < wanted.Count; i++)
        {
            var entry = wanted[i];
            // With fillsFromMiddle and no framesLate, the first update lets in a distance of 0,
            // the second 1, and so on; Layout skips entries still without a view.
            if (entry.View != null || (fillsFromMiddle && Math.Abs(entry.Index.x - middle) >= _updatesSinceEnabled)) continue;
            // remaining counts the unclaimed views, so the search is spared when there are none.
            var view = remaining > 0 ? FindUnused(GetTemplateForItem(entry.Item)) : null;
            if (view != null) remaining--;
            view ??= GetNewDisplay(entry.Item);
            if (view == null) continue;
            wanted[i] = entry with { View = view };
            (view.listIndex, view.RequiredOnFrame) = (entry.Index, _currentUpdateCount);
            view.SetupItem(entry.Item);
            view.SetupHandlers();
            if (view.SceneObject.Get<ZuNavigable>() is { } navigable)
            {
                // The selection belongs to the item, not to the view that happened to show it.
                if (selected == entry.Index) navigable.BecomeSelected();
                else navigable.Deselect();
                if (navigable.IsActiveAndEnabled) navigable.UpdateAnimators(true);
            }
            // Switched on last, so that the view does not appear with its former item.
            view.SceneObject.SetActiveIfNeeded(true);
        }
    }

    private ZuSelectionListItemDisplay? FindUnused(ZuSelectionListItemDisplay? template)
    {
        // One that fades out is still being looked at.
        if (displayType == DisplayType.FullRectAlphaTransition) return null;
        foreach (var view in _activeItems)
            if (view.RequiredOnFrame != _currentUpdateCount && view.Template == template) return view;
        return null;
    }

    private void FadeAndPutAway(ListDisplayPosition position)
    {
        // At 6.666 per second a full fade takes about 0.15 seconds; a step of 1 ends it at once.
        var step = _snapNextFrame ? 1f : AlphaSpeed * Clock.UnscaledDelta;
        _snapNextFrame = false;
        ActiveDisplayItem = null;
        for (var i = _activeItems.Count - 1; i >= 0; i--)
        {
            var view = _activeItems[i];
            var isNeeded = view.RequiredOnFrame == _currentUpdateCount;
            var isCurrent = isNeeded && view.listIndex.x == position.index;
            // Items of one inner list share x, so several views can be current; the one latest in
            // _activeItems wins.
            if (isCurrent) ActiveDisplayItem ??= view;
            if (displayType == DisplayType.FullRectAlphaTransition)
            {
                var alpha = view.Group.Alpha.MoveUnilateralTowards(isCurrent, step);
                if (view.Group.Alpha != alpha) view.Group.Alpha = alpha;
                view.Transform.LocalScale = new Vector3(ScaleForAlpha(alpha));
                // Keeps a view that is no longer wanted until it has faded out.
                isNeeded |= alpha > 0f;
            }
            if (!isNeeded || view.Item.item == null) DeactivateItem(i);
        }
    }
}
