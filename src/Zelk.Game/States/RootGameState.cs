/*
 * Drives the state tree and changes its top-level child behind a covered screen. UpdateGameStates
 * runs a pending debug switch, then the transition, then the update of the states, and last the
 * camera choice. ChangeDesiredActiveChild records a wish in DesiredChildIndex; ActiveChildIndex
 * follows once the current child may go, the cover is closed and the desired child is ready, which
 * can take many frames. A refusal on either side withdraws the wish and calls OnGivenUp on the
 * state that was desired.
 */
using InType = Zelk.UI.ScreenTransitioner.ScreenInType;
using OutType = Zelk.UI.ScreenTransitioner.ScreenOutType;

namespace Zelk.States;

/// <summary>
/// The state that all others lie below. It alone takes its time: it covers the screen, waits until the next state is
/// ready, and only then switches.
/// </summary>
public partial class RootGameState : GameState
{
    private const float FirstHold = 0.1f;
    /// <summary>
    /// Counted in calls of UpdateGameStates: three calls count 3 down to 0, and the fourth makes
    /// the state active.
    /// </summary>
    private const int DebugDelay = 3;

    private static GameState? _debugStateToSetActive;
    private static int _debugStateDelay;

    private ZelkMenuGroup? _groupWithCamera;

    static RootGameState() => StaticState.OnReset(static () => (_debugStateToSetActive, _debugStateDelay) = (null, 0));

    /// <summary>That of the deepest active state which has one.</summary>
    public ZelkMenuGroup? CurrentMenuGroup
    {
        get
        {
            foreach (var state in GetDeepestActiveState().GetAllStatesGoingUp())
                if (state.menuGroup.Alive() is { } group) return group;
            return null;
        }
    }

    private static ScreenTransitioner? Transitioner => GameStateManager.RawInstance.Alive()?.ScreenTransitioner;

    public static void DebugBecomeActive(GameState state) => (_debugStateToSetActive, _debugStateDelay) = (state, DebugDelay);

    /// <summary>Once a frame.</summary>
    public void UpdateGameStates()
    {
        ApplyDebugState();
        var loading = GameStates.LoadIntoPlayingGameState;
        // Looked up before and after the transition, since that may change the active child. So
        // menus close at once in the frame that enters or leaves loading as well as during it.
        var wasLoading = loading != null && GameStates.GetActiveChild(this) == loading;
        var closeAtOnce = TryAndTransitionToDesiredState();
        var isLoading = loading != null && GameStates.GetActiveChild(this) == loading;
        UpdateGameState(true, closeAtOnce || wasLoading || isLoading);
        ApplyCamera();
    }

    public override void ChangeDesiredActiveChild(int childIndex)
    {
        // Without a cover, or while scenes are still loading and the wanted child is ready, the
        // switch is made directly and the cover just snaps on and fades out. Otherwise the wish is
        // stored and tried at once.
        if (Transitioner is not { } cover || !GameStateManager.AllScenesLoadedAndActivated &&
            childStates.GetElementOrDefault(childIndex)?.CanBecomeActive() == GameStateActivationAbility.Ready)
        {
            base.ChangeDesiredActiveChild(childIndex);
            Transitioner?.TransitionInAndOut(InType.SnapOn, OutType.FadeOut, FirstHold);
            return;
        }
        // With child 0 active and child 1 desired, a wish for 2 gives up 1; a repeated wish for 1
        // does not.
        if (DesiredChildIndex != ActiveChildIndex && DesiredChildIndex != childIndex)
            childStates.GetElementOrDefault(DesiredChildIndex)?.OnGivenUp();
        DesiredChildIndex = childIndex;
        TryAndTransitionToDesiredState();
    }

    /// <returns>Whether menus should close without being seen to.</returns>
    private bool TryAndTransitionToDesiredState()
    {
        if (Transitioner is not { } cover) return false;
        var current = childStates.GetElementOrDefault(ActiveChildIndex);
        var desired = childStates.GetElementOrDefault(DesiredChildIndex);
        GameState? loading = GameStates.LoadIntoPlayingGameState;
        var isCovered = false;
        if (current != null && current == loading)
        {
            // While a track loads, the screen stays covered.
            isCovered = !cover.IsTransitioning;
            if (isCovered) Cover(InType.SnapOn, OutType.FadeOut);
            if (desired == current) return isCovered;
        }
        else if (desired == current)
        {
            cover.AllowScreenOut = true;
            return false;
        }

        if (current != null)
            switch (current.CanBecomeInactive())
            {
                case GameStateActivationAbility.NotReady: return false;
                case GameStateActivationAbility.Unable:
                    desired?.OnGivenUp();
                    // The active child becomes the desired one again, so the next frame does not
                    // ask it to leave once more.
                    DesiredChildIndex = Math.Max(ActiveChildIndex, 0);
                    return false;
            }

        if (!cover.IsTransitioning)
            Cover(GameStateManager.AllScenesLoadedAndActivated ? InType.BottomRight : InType.SnapOn, OutType.TopLeft);
        // AllowScreenOut still being true means that an earlier cover is already on its way out.
        // The switch waits for that to end, and a later call starts a new cover.
        if (cover.AllowScreenOut || !cover.ScreenInDone) return isCovered;

        CheckIsActiveChangedOnAllChildren();
        switch (desired?.CanBecomeActive() ?? GameStateActivationAbility.Unable)
        {
            case GameStateActivationAbility.NotReady: return isCovered;
            case GameStateActivationAbility.Ready:
                ActiveChildIndex = DesiredChildIndex;
                CheckIsActiveChangedOnAllChildren();
                cover.AllowScreenOut = true;
                return true;
        }
        desired?.OnGivenUp();
        // When loading itself can't be entered, the old child is given up too and the world menu
        // takes over. In other cases the old child stays.
        if (desired != null && desired == loading) ActiveChildIndex = -1;
        if (ActiveChildIndex < 0) GameStates.WorldMenu.BecomeActive();
        // Nobody would ever uncover the screen otherwise.
        else DesiredChildIndex = ActiveChildIndex;
        return isCovered;

        void Cover(InType inType, OutType outType)
        {
            cover.TransitionInAndOut(inType, outType);
            cover.AllowScreenOut = false;
        }
    }

    private static void ApplyDebugState()
    {
        if (_debugStateDelay > 0)
        {
            _debugStateDelay--;
            return;
        }
        if (_debugStateToSetActive == null) return;
        _debugStateToSetActive.BecomeActive();
        _debugStateToSetActive = null;
    }

    private void ApplyCamera()
    {
        // The deepest active state with a camera override wins; groups without one are passed
        // over. When none is found, null goes to the camera in place of the last override.
        ZelkMenuGroup? found = null;
        foreach (var state in GetDeepestActiveState().GetAllStatesGoingUp())
        {
            if (state.menuGroup.Alive() is not { CameraOverride: not null } group) continue;
            found = group;
            break;
        }
        if (_groupWithCamera == found) return;
        _groupWithCamera = found;
        MainCamera.Instance.Alive()?.SetOverrideCamera(found?.CameraOverride);
    }
}
