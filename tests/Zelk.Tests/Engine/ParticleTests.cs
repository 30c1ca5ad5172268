/*
 * Checks how many particles a system holds, and where, after steps of a given length. Make gives a
 * system that emits nothing by itself, so each test adds just the rate, bursts or calls of Emit it
 * wants to count. Step takes the number of frames and the seconds of each.
 */
namespace Zelk.Tests.Engine;

public sealed class ParticleTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    private static ParticleSystem Make(Transform? parent = null)
    {
        var system = new SceneObject("particles", parent).Add<ParticleSystem>();
        (system.RateOverTime, system.StartSpeed, system.StartLifetime) = (0f, 2f, 1f);
        system.Shape.kind = ParticleShape.Kind.Point;
        return system;
    }

    [Fact]
    public void What_is_emitted_by_hand_lives_in_a_system_that_has_stopped()
    {
        var system = Make();
        system.Stop();
        system.Emit(new EmitParams(Position: new Vector3(1f, 0f, 0f), Rotation: new Vector3(0f, 0f, 90f)), 3);
        _host.Step(1, 0.25);

        Assert.Equal(3, system.ParticleCount);
        // At speed 2 a step of 0.25 seconds moves a particle 0.5 along z. The given rotation turns
        // the particle but not its path.
        Assert.Equal(new Vector3(1f, 0f, 0.5f), system.Particles[0].position);
        Assert.Equal(90f, system.Particles[0].rotation.Z);
        // After 1.25 seconds in all, the lifetime of 1 is over.
        _host.Step(4, 0.25);
        Assert.Equal(0, system.ParticleCount);
    }

    [Fact]
    public void Rate_multiplier_bursts_and_the_end_of_the_only_round()
    {
        var system = Make();
        system.StartLifetime = 10f;
        (system.Loop, system.Duration) = (false, 1f);
        (system.RateOverTime, system.RateMultiplier) = (1f, 20f);
        system.Bursts.Add(new ParticleBurst(0f, 5, 5));
        system.Bursts.Add(new ParticleBurst(0.5f, 7, 7));

        _host.Step(2, 0.25);
        // The rate is 1 * 20 a second, so half a second brings 10, and the first burst 5. The
        // burst at 0.5 is not yet due when the time just reaches it.
        Assert.Equal(15, system.ParticleCount);
        _host.Step(2, 0.25);
        // A full second brings 20 from the rate and 5 + 7 from the bursts.
        Assert.Equal(32, system.ParticleCount);
        _host.Step(2, 0.25);
        // The only round is over, so nothing is added, but what was emitted lives on for its 10
        // seconds.
        Assert.Equal((32, false), (system.ParticleCount, system.IsPlaying));
    }

    [Fact]
    public void Bursts_come_in_every_round()
    {
        var system = Make();
        (system.StartLifetime, system.Duration) = (10f, 1f);
        system.Bursts.Add(new ParticleBurst(0f, 5, 5));
        system.Bursts.Add(new ParticleBurst(0.9f, 2, 2));
        _host.Step(12, 0.2);
        // 12 steps of 0.2 make 2.4 seconds: rounds begin at 0, 1 and 2, while the later burst
        // comes at 0.9 and 1.9 only.
        Assert.Equal(3 * 5 + 2 * 2, system.ParticleCount);
    }

    [Fact]
    public void Playing_and_stopping_reach_all_systems_below()
    {
        var root = Make();
        // The object in between has no particle system, so the calls must pass through it to reach
        // the lower one.
        var below = Make(new SceneObject("between", root.Transform).Transform);
        root.Stop();
        Assert.False(below.IsPlaying);
        root.Play();
        below.Emit(4);
        root.Stop(withChildren: true, clear: true);
        Assert.Equal((0, false), (below.ParticleCount, below.IsPlaying));
    }

    [Fact]
    public void Particles_in_the_world_stay_behind()
    {
        var system = Make();
        system.InWorldSpace = true;
        system.StartSpeed = 0f;
        system.RateOverDistance = 10f;
        system.Transform.Position = new Vector3(2f, 0f, 0f);
        _host.Step(1, 0.1);
        // Moving 2 units at 10 particles a unit gives 20.
        Assert.Equal(20, system.ParticleCount);
        system.Transform.Position = new Vector3(0f, 5f, 0f);
        // The particle keeps its place in the world as soon as the system moves away, without
        // another step.
        Assert.Equal(new Vector3(2f, 0f, 0f), system.Particles[0].position);
    }
}
