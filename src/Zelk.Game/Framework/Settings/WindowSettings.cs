namespace Zelk.Framework;

/// <summary>Gives the window the stored size and mode, at the start and whenever they change.</summary>
internal sealed class WindowSettings
{
    private const int SmallestWidth = 641, SmallestHeight = 481;

    // An exclusive mode that the screen can't show would lock the player out: it is trusted after so many seconds. Whoever
    // ends the game before that finds a borderless window at the next start.
    private const double ExclusiveTrial = 10.0;

    private static readonly Resolution Fallback = new(800, 600, default);

    private (Resolution, WindowMode) _applied;
    private double? _trialEndsAt;

    public void Update()
    {
        if (GraphicsSettingsDataStore.OfWindow is not { } store) return;
        if (Clock.UnscaledNow > _trialEndsAt)
        {
            store.FailedEFS.SetValue(0);
            _trialEndsAt = null;
        }
        // Whoever has put the window away would get it back with its mode.
        if (Window.IsMinimised) return;
        var wanted = (store.Resolution, store.FullscreenMode);
        if (wanted == _applied || wanted.Resolution.Width <= 0 || wanted.Resolution.Height <= 0) return;
        Apply(store, wanted.Resolution, wanted.FullscreenMode);
    }

    /// <summary>Also when the same was stored before: the player may have changed the window by hand since.</summary>
    public void Set(Resolution resolution, WindowMode mode)
    {
        if (GraphicsSettingsDataStore.OfWindow is not { } store) return;
        // Who asks again for what failed once gets another trial.
        if (mode == WindowMode.ExclusiveFullScreen) store.FailedEFS.SetValue(0);
        store.FullscreenMode = mode;
        Apply(store, resolution, mode);
    }

    private void Apply(GraphicsSettingsDataStore store, Resolution resolution, WindowMode mode)
    {
        if (mode == WindowMode.ExclusiveFullScreen)
        {
            if (store.FailedEFS.GetBoolValue() && _trialEndsAt == null)
                mode = store.FullscreenMode = WindowMode.FullScreenWindow;
            else
            {
                store.FailedEFS.SetValue(1);
                _trialEndsAt = Clock.UnscaledNow + ExclusiveTrial;
            }
        }
        resolution = FindAllowed(resolution, mode);
        store.Resolution = resolution;
        _applied = (store.Resolution, mode);
        Window.SetMode(resolution, mode);
    }

    private static Resolution FindAllowed(Resolution wanted, WindowMode mode)
    {
        var isPossible = mode != WindowMode.ExclusiveFullScreen;
        foreach (var known in Display.Resolutions)
            isPossible |= known.Width == wanted.Width && known.Height == wanted.Height;
        if (isPossible && wanted is { Width: >= SmallestWidth, Height: >= SmallestHeight }) return wanted;
        return Display.Resolutions is [.., { Width: >= SmallestWidth } best] ? best : Fallback;
    }
}
