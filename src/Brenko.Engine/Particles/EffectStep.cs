namespace Brenko.Engine;

/// <summary>Moves particles and trails on, once everything that carries them stands where it will be drawn.</summary>
internal static class EffectStep
{
    static EffectStep() => StaticState.OnReset(Effects.Clear);

    public static HookList Effects { get; } = new();

    public static void Run() => Effects.Each(static c =>
    {
        if (c is ParticleSystem particles) particles.Step();
        else ((TrailRenderer)c).Step();
    });
}
