/*
 * Handles the ways out of the menu. A back press goes to HandleBackPress first, which deals with
 * popouts, the search, the side panel and the selection; only when that returns false does
 * BackButtonPressed change the game state. Submitting the main selection goes the other way, to
 * the song's controls. Taps beside the panel are judged apart from this, with the touch ids in
 * _safeTabPanelTouches carried from one call to the next.
 */
namespace Zelk.UI;

/// <summary>Going back leaves what is open first, then the place in the menu, then the menu.</summary>
public sealed partial class ZuSelectionListMenu
{
    private const float LargestTap = 0.02f;

    /// <summary>
    /// Ids of touches that must not close the panel. They stay until the touch is no longer
    /// reported.
    /// </summary>
    private readonly List<int> _safeTabPanelTouches = [];

    public override void ExitButtonPressed() => BackButtonPressed();

    public void BackButtonPressed()
    {
        if (HandleBackPress()) return;
        if (GameStates.PausedTrack.ShouldBeActive())
        {
            (BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? GameStates.WorldMenu : (GameState?)GameStates.PlayingTrack).BecomeActive();
            return;
        }
        var deepest = GameStates.Root?.GetDeepestActiveState();
        foreach (var state in deepest.GetAllStatesGoingUp())
        {
            // The first state on the way up whose target can be resolved from the deepest one
            // wins; states without a target are passed over.
            if (GameStates.FindRelativeToState(deepest, state.Config.BackGoesToState) is not { } back) continue;
            SoundEffectAssets.Instance?.backSound.Play();
            back.BecomeActive();
            return;
        }
    }

    /// <returns>Whether there was something to leave within the menu.</returns>
    internal bool HandleBackPress()
    {
        if (ZuPopoutControlHandler.ActivePopoutHandler is { } popouts)
        {
            popouts.DisableActivePopout();
            return true;
        }
        var isUsed = GameStates.LevelSelect.IsActive() && searchInputField is { IsActiveAndEnabled: true } && SearchString != "";
        // This does not end the press: further down the same press may also close the panel or
        // select the list. Where neither happens, isUsed still keeps the menu open.
        if (isUsed) ClearSearch();
        var selected = UIUtils.SelectedObject;
        if (!mainSelection.IsAlive() || ExecuteEvents.IsExecutingPointerClick ||
            selected?.Name.Contains("BackButton", StringComparison.OrdinalIgnoreCase) == true) return isUsed;
        if (ShowSidePanel && tabGroup.Alive()?.IsValidTabSceneObject(selected) == true)
        {
            CloseSidePanel();
            if (!ZuInputModule.NavModeIsMouseOrTouch && mainSelection.IsNavigable()) mainSelection.BecomeSelectedImmediate();
            return true;
        }
        if (!mainSelection.IsNavigable() || mainSelection.IsSelected) return isUsed;
        mainSelection.BecomeSelected();
        return true;
    }

    /// <summary>From the list into what can be done with the song.</summary>
    private void OnMainSelectionSubmit()
    {
        if (ExecuteEvents.IsExecutingPointerClick) return;
        if (BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive())
        {
            var controls = GetGroupForId(1, createIfNotThere: true)!;
            controls.LastSelectedChild = null;
            controls.GetDefaultNavigable()?.BecomeSelected();
        }
        else mainSelection!.OnMove(ZuNavigable.CreateAxisEventData(MoveDirection.Right));
    }

    /// <summary>On an upright screen a tap beside the panel closes it. Drags do not, nor do fingers that were there before.</summary>
    private void CloseSidePanelWithTap()
    {
        var touches = InputMapping.GetTouches();
        if (!ZuInputModule.ActiveNavModeIsTouch || !ShowSidePanel || !BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive())
        {
            // While a tap cannot close the panel, the fingers now down are noted, so that the one
            // that opens it does not close it again when lifted.
            _safeTabPanelTouches.Clear();
            foreach (var touch in touches) _safeTabPanelTouches.Add(touch.id);
            return;
        }
        using var gone = ListPool<int>.GetBorrowBlock();
        // Begins with all noted ids and loses those still reported; what remains belongs to lifted
        // fingers and is forgotten at the end.
        gone.List.AddRange(_safeTabPanelTouches);
        foreach (var touch in touches)
        {
            gone.List.Remove(touch.id);
            // Measured against the shorter side: in a window of 1080 by 1920 a finger may stray
            // 21.6 from its start and still tap.
            var hasMoved = Vector2.Distance(touch.position, touch.startPosition) > LargestTap * Math.Min(Window.Width, Window.Height);
            if (hasMoved || (touch.phase == TouchPhase.Began && BelongsToPanel(touch.id))) _safeTabPanelTouches.AddUnique(touch.id);
            if (touch.phase != TouchPhase.Ended || touch.tapCount < 1 || _safeTabPanelTouches.Contains(touch.id)) continue;
            CloseSidePanel();
            break;
        }
        foreach (var id in gone.List) _safeTabPanelTouches.Remove(id);
    }

    private bool BelongsToPanel(int touchId)
    {
        var touched = ZuInputModule.GetSceneObjectForPointerId(touchId);
        return tabGroup.Alive()?.IsValidTabSceneObject(touched) == true ||
            (touched?.FindInAncestors<ZuNavigable>() is { } navigable && navigable != mainSelection);
    }
}
