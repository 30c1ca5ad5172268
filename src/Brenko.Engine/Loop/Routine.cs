using System.Collections;

namespace Brenko.Engine;

/// <summary>
/// Work of a component that goes on over frames. Each step yields null to wait for the next frame, or a
/// <see cref="WaitSeconds"/>. It ends for good when its component's object is deactivated.
/// </summary>
public sealed class Routine
{
    private static readonly List<Routine> Running = [];

    private readonly Component _owner;
    private readonly IEnumerator _steps;
    private double _resumeAt;

    static Routine() => StaticState.OnReset(Running.Clear);

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps = steps;
        Running.Add(this);
        Step();
    }

    public bool IsDone { get; private set; }

    public void Stop() => IsDone = true;

    internal static void StopAll(Component owner)
    {
        foreach (var routine in Running)
            if (routine._owner == owner) routine.IsDone = true;
    }

    internal static void ResumeAll()
    {
        for (int i = 0, count = Running.Count; i < count; i++)
            if (!Running[i].IsDone && Running[i]._resumeAt <= Clock.Now) Running[i].Step();
        Running.RemoveAll(static r => r.IsDone);
    }

    private void Step()
    {
        try
        {
            if (!_steps.MoveNext()) IsDone = true;
            else _resumeAt = _steps.Current is WaitSeconds wait ? Clock.Now + wait.Seconds : 0.0;
        }
        catch (Exception e)
        {
            IsDone = true;
            Log.Exception(e, $"routine of {_owner}");
        }
    }
}
