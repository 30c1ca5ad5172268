using System.Collections;

namespace Zelk.XR;

/// <summary>Starts and stops the headset, which may take many frames.</summary>
public sealed class XRSystemBehaviour : Behaviour
{
    /// <summary>Programs of a headset that have not answered by then never will.</summary>
    private const double LongestStart = 60.0;

    private Routine? _starting;

    /// <summary>Of the last step toward another state.</summary>
    public int LastChangingStateOnFrame { get; private set; } = -10;

    private bool IsStarting => _starting is { IsDone: false };

    public void StartXR()
    {
        if (!IsStarting && Xr.Runtime is { } runtime) _starting = StartRoutine(Starting(runtime));
    }

    public void StopXR()
    {
        LastChangingStateOnFrame = Clock.Frame;
        _starting?.Stop();
        Xr.Runtime?.Stop();
    }

    protected override void OnUpdate()
    {
        if (IsStarting) LastChangingStateOnFrame = Clock.Frame;
    }

    private IEnumerator Starting(IXrRuntime runtime)
    {
        LastChangingStateOnFrame = Clock.Frame;
        var giveUpAt = Clock.UnscaledNow + LongestStart;
        runtime.Start();
        while (runtime.State == XrState.Starting && Clock.UnscaledNow < giveUpAt) yield return null;
        if (runtime.State is XrState.Running or XrState.Resting)
        {
            XRSystem.Instance?.CreateRigIfNeeded();
            yield break;
        }
        runtime.Stop();
        XRSystem.ShowConnectionRequired();
    }
}
