namespace Brenko.Engine;

/// <summary>Keeps frames from coming faster than wanted.</summary>
internal sealed class FramePacer
{
    private double _nextAt;

    public void Wait()
    {
        var interval = ShortestFrame();
        var now = Clock.RealNow;
        // One late frame moves the whole rhythm; nothing is caught up.
        _nextAt = Math.Max(_nextAt + interval, now);
        if (_nextAt > now) SdlSystem.Wait(_nextAt - now);
    }

    private static double ShortestFrame()
    {
        if (Xr.IsRunning) return 0.0;
        if (Window.VSyncCount == 0) return App.TargetFrameRate > 0 ? 1.0 / App.TargetFrameRate : 0.0;
        // The screen sets the pace. Some systems ignore the wish to wait for it, and hidden windows never do.
        var rate = Display.Current.RefreshRate.Hertz;
        return Window.VSyncCount / (rate > 0.0 ? rate : 60.0) * 0.8;
    }
}
