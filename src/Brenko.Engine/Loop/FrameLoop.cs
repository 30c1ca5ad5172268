namespace Brenko.Engine;

/// <summary>
/// Runs one frame: phase by phase, and in each phase step by step. A step that fails is logged and stops nobody else.
/// </summary>
public static class FrameLoop
{
    private static readonly Action[][] Steps = new Action[(int)FramePhase.Draw + 1][];

    static FrameLoop()
    {
        Clear();
        StaticState.OnReset(Clear);
    }

    public static FramePhase Phase { get; private set; }

    /// <summary>Adds a step at the end of a phase. It may be added or removed while the phase runs.</summary>
    public static void Add(FramePhase phase, Action step) => Steps[(int)phase] = [.. Steps[(int)phase], step];

    public static void Remove(FramePhase phase, Action step)
    {
        var steps = Steps[(int)phase];
        var index = Array.LastIndexOf(steps, step);
        if (index >= 0) Steps[(int)phase] = [.. steps[..index], .. steps[(index + 1)..]];
    }

    public static void RunFrame()
    {
        // It waits for the headset. What hands have done by then counts from now on, and not from before the wait.
        Xr.BeginFrame();
        Clock.Advance();
        for (var phase = FramePhase.Time; phase <= FramePhase.Draw; phase++) Run(phase);
    }

    private static void Run(FramePhase phase)
    {
        Phase = phase;
        switch (phase)
        {
            case FramePhase.Time: ReadDevices(); break;
            case FramePhase.Continue: MainThread.RunPosted(); break;
            case FramePhase.Update: ComponentHooks.RunUpdates(); break;
            case FramePhase.Animate:
                Routine.ResumeAll();
                AnimationStep.Run();
                break;
            case FramePhase.LateUpdate: ComponentHooks.RunLateUpdates(); break;
            case FramePhase.Destroy: DestructionQueue.Run(); break;
            case FramePhase.BeforeCanvases: EffectStep.Run(); break;
        }
        foreach (var step in Steps[(int)phase])
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{phase} step {step.Method.DeclaringType?.Name}.{step.Method.Name}");
            }
        }
    }

    private static void ReadDevices()
    {
        try
        {
            Window.Driver.PumpEvents();
        }
        catch (Exception e)
        {
            Log.Exception(e, "an event of the window");
        }
        Clock.LookForStandstill();
        InputDevices.Freeze();
    }

    private static void Clear() => Array.Fill(Steps, []);
}
