namespace Brenko.Engine;

/// <summary>The part of a frame in which everything that runs by itself writes its values.</summary>
internal static class AnimationStep
{
    private static readonly List<Component> Written = [];
    private static bool _running;

    static AnimationStep() => StaticState.OnReset(static () =>
    {
        Animators.Clear();
        Clips.Clear();
        Timelines.Clear();
        Constraints.Clear();
        Written.Clear();
        _running = false;
    });

    public static HookList Animators { get; } = new();

    public static HookList Clips { get; } = new();

    public static HookList Timelines { get; } = new();

    public static HookList Constraints { get; } = new();

    public static void Run()
    {
        _running = true;
        Tween.StepAll();
        Animators.Each(static c => ((Animator)c).Step());
        Clips.Each(static c => ((ClipPlayer)c).Step());
        Timelines.Each(static c => ((TimelinePlayer)c).Step());
        Constraints.Each(static c => ((TransformConstraint)c).Step());
        _running = false;
        TellWritten();
    }

    /// <summary>The component will learn that it was written, once, when <see cref="TellWritten"/> comes.</summary>
    public static void Tell(Component component)
    {
        if (component.IsToldOfAnimation) return;
        component.IsToldOfAnimation = true;
        Written.Add(component);
    }

    /// <summary>Inside the step this does nothing: its end does.</summary>
    public static void TellWritten()
    {
        if (_running) return;
        // Who is told may animate others: they join this pass.
        _running = true;
        for (var i = 0; i < Written.Count; i++)
        {
            var component = Written[i];
            component.IsToldOfAnimation = false;
            if (component.IsDestroyed) continue;
            try
            {
                component.OnAnimated();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{component}, told of an animation,");
            }
        }
        Written.Clear();
        _running = false;
    }
}
