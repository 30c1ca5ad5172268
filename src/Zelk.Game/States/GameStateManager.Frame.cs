/*
 * Starts the game's root and drives it each frame. OnStart hooks up events, devices and launch
 * arguments; OnUpdate waits until the scenes are loaded, then updates states, menus, the requested
 * track, input and the screen cover in a fixed order. Garbage is collected in two ways that share
 * _lastCollectedAt: CollectGarbage on request, and a timed background collection at the end of
 * OnUpdate.
 */
using System.Runtime;

namespace Zelk.States;

public sealed partial class GameStateManager
{
    // In seconds.
    private const double CollectEvery = 30.0, CollectEveryWhilePlaying = 1800.0;

    /// <summary>Less garbage, in bytes, isn't worth a pause.</summary>
    private const long LeastGarbage = 16 << 20;

    private double _startedAt, _lastCollectedAt;
    private long _allocatedBefore;

    /// <summary>Whoever knows that nobody sees a pause now asks for it.</summary>
    public void CollectGarbage()
    {
        var allocated = GC.GetTotalAllocatedBytes();
        // Measures what was allocated since the last accepted request, not what is free to
        // collect. Below 16 << 20 = 16,777,216 bytes the call leaves the timer alone too.
        if (allocated - _allocatedBefore < LeastGarbage) return;
        (_allocatedBefore, _lastCollectedAt) = (allocated, Clock.UnscaledNow);
        FacetedGroundSettingsAssetHandle.GiveUpUnusedPictures();
        TrackPlaybackSystem.Instance?.ForgetUnused();
        AudioOutput.CollectGarbage();
    }

    protected override void OnStart()
    {
        _startedAt = _lastCollectedAt = Clock.UnscaledNow;
        CreateEventSystem();
        ListenToDevices();
        ListenToPlatform();
        HandleLaunchArguments(App.Arguments);
    }

    protected override void OnUpdate()
    {
        if (!AllScenesLoadedAndActivated)
        {
            if (LoadingScenes) return;
            (AllScenesLoadedAndActivated, AllScenesLoadedAndActivatedOnFrame) = (true, Clock.Frame);
            OnAllScenesActivated?.Invoke();
            OnAllScenesActivated = null;
        }
        GameStates.Root?.UpdateGameStates();
        ZelkMenu.UpdateInAmount();
        UpdateRequestedTrack();
        InputMapping.Update(CurrentActionSet() == ActionSets.Gameplay);
        UIMaskTextureRenderFeature.UpdateCursorVisual();
        ScreenTransitioner.UpdateTransitioner();
        // CurrentMenu and CurrentOverrideMenu keep their answer for a whole Clock.Frame, so menus
        // opened or closed above would go unseen without this.
        ForgetCurrentMenus();
        var pause = GameStates.PlayingTrack.IsActive() ? CollectEveryWhilePlaying : CollectEvery;
        if (Clock.UnscaledNow <= _lastCollectedAt + pause) return;
        // Everybody sees this.
        _lastCollectedAt = Clock.UnscaledNow;
        GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
    }

    protected override void OnApplicationQuit() => GCSettings.LatencyMode = GCLatencyMode.Interactive;
}
