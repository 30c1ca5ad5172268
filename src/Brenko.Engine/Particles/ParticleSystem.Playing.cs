/*
 * Keeps the particles alive from frame to frame: while the system is enabled, EffectStep calls
 * Step, and Advance first moves and ages the living, then emits new ones if the system is playing.
 * Every new particle, from the rate, a burst or a call by hand, goes through Add. The living fill
 * the first _count places of _particles, which is also what Draw reads, so ending particles only
 * means lowering _count.
 */
namespace Brenko.Engine;

public sealed partial class ParticleSystem
{
    private const float LongestStep = 1f / 30f;

    private readonly Random _random = new();
    private Particle[] _particles = [];
    private int _count;
    /// <summary>
    /// Seconds into the round, and the part of a particle carried over between frames. At 10 a
    /// second, a frame of 0.016 s adds 0.16, so the first particle comes in the seventh frame.
    /// </summary>
    private float _time, _owed;
    private Vector3 _lastPosition;
    private HookList.Entry? _entry;

    /// <summary>From <see cref="Play"/> to <see cref="Stop"/>, or to the end of its only round.</summary>
    public bool IsPlaying { get; private set; }

    public int ParticleCount => _count;

    /// <summary>The living ones, to read and to change.</summary>
    public Span<Particle> Particles => _particles.AsSpan(0, _count);

    public void Play(bool withChildren = true)
    {
        if (!IsPlaying)
        {
            (IsPlaying, _time, _owed) = (true, 0f, 0f);
            // Otherwise the way travelled while stopped would count for RateOverDistance and come
            // out as a sudden crowd.
            _lastPosition = Transform.Position;
        }
        // ForChildren reaches all levels below by itself, so each system is told to leave its own
        // children alone.
        if (withChildren) ForChildren(Transform, static s => s.Play(false));
    }

    /// <summary>No more particles come by themselves. Those that live go on, unless they are to be cleared.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        IsPlaying = false;
        if (clear) _count = 0;
        if (!withChildren) return;
        if (clear) ForChildren(Transform, static s => s.Stop(false, true));
        else ForChildren(Transform, static s => s.Stop(false));
    }

    public void Clear(bool withChildren = true)
    {
        _count = 0;
        if (withChildren) ForChildren(Transform, static s => s.Clear(false));
    }

    /// <summary>Ends the last ones, so that no more than these are left.</summary>
    public void Limit(int count) => _count = Math.Min(_count, count);

    public void Emit(int count) => Emit(default, count);

    public void Emit(in EmitParams wish, int count)
    {
        // Whatever goes beyond MaxParticles is dropped, not kept for later.
        for (var i = 0; i < count && _count < MaxParticles; i++) Add(wish, 0f);
    }

    /// <summary>Lets that much time pass at once, from the start or from the present state on.</summary>
    public void Simulate(float seconds, bool withChildren = true, bool restart = true)
    {
        if (restart)
        {
            Stop(false, clear: true);
            Play(false);
        }
        // Long times are cut up because Move takes speed as constant within a step: 0.05 s runs as
        // one step of 1/30 s and one of 1/60 s. Without a restart, a stopped system only moves the
        // particles it has.
        for (var left = seconds; left > 0f; left -= LongestStep) Advance(MathF.Min(left, LongestStep));
        if (!withChildren) return;
        for (var i = 0; i < Transform.ChildCount; i++) SimulateBelow(Transform.GetChild(i), seconds, restart);
    }

    internal void Step() => Advance(UnscaledTime ? Clock.UnscaledDelta : Clock.Delta);

    protected internal override void OnEnable()
    {
        base.OnEnable();
        _entry = EffectStep.Effects.Add(this);
        if (PlayOnEnable) Play(false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        _entry?.Remove();
        // Also ends IsPlaying, so that Play in the next OnEnable starts a new round instead of
        // finding one under way.
        Stop(false, clear: true);
    }

    private static void SimulateBelow(Transform at, float seconds, bool restart)
    {
        at.SceneObject.Get<ParticleSystem>()?.Simulate(seconds, false, restart);
        for (var i = 0; i < at.ChildCount; i++) SimulateBelow(at.GetChild(i), seconds, restart);
    }

    private static void ForChildren(Transform parent, Action<ParticleSystem> act)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (child.SceneObject.Get<ParticleSystem>() is { } system) act(system);
            ForChildren(child, act);
        }
    }

    private void Advance(float delta)
    {
        // Closes the gaps in place and keeps the order. The write position never passes the one
        // being read, so no particle is overwritten before its turn.
        var kept = 0;
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            if (Move(ref particle, delta)) _particles[kept++] = particle;
        }
        _count = kept;
        // Comes after the move, because Add already moves new particles by their share of this
        // frame.
        if (IsPlaying) Emit(delta);
    }

    /// <returns>Whether it lives on.</returns>
    private bool Move(ref Particle particle, float delta)
    {
        // The curve is read at the age before this step.
        var speed = SpeedMultiplier * (SpeedOverLifetime?.Evaluate(particle.age / particle.lifetime) ?? 1f);
        particle.position += particle.velocity * (speed * delta);
        particle.age += delta;
        return particle.age < particle.lifetime;
    }

    private void Emit(float delta)
    {
        var before = _time;
        _time += delta;
        var position = Transform.Position;
        if (EmissionEnabled)
        {
            _owed += RateOverTime * RateMultiplier * delta + RateOverDistance * Vector3.Distance(position, _lastPosition);
            // Spread over the frame, so that no rows can be seen.
            for (var number = 1; _owed >= 1f; _owed--, number++)
                if (_count < MaxParticles) Add(default, delta * (1f - number / (number + _owed)));
            EmitBursts(before, _time);
        }
        _lastPosition = position;
        if (_time < Duration) return;
        // The time beyond the end is carried into the next round: 5.02 s of a 5 s round leaves
        // 0.02 s. Without Loop, playing ends here while the living particles go on.
        _time = Loop && Duration > 0f ? _time % Duration : 0f;
        IsPlaying = Loop;
        // The next round has begun already.
        if (EmissionEnabled && Loop) EmitBursts(0f, _time);
    }

    private void EmitBursts(float from, float before)
    {
        foreach (var burst in Bursts)
            if (burst.time >= from && burst.time < before) Emit(_random.Next(burst.min, burst.max + 1));
    }

    /// <summary>
    /// Builds a particle in the system's own space, takes it to the world if needed, then lets it
    /// live through the given age. Callers check MaxParticles first.
    /// </summary>
    private void Add(in EmitParams wish, float age)
    {
        if (_count == _particles.Length) Grow();
        var (start, direction) = Shape.Pick(_random, Transform);
        // Turns only what the shape picked; a position or velocity in the wish is used as given.
        if (wish.Turn != 0f)
        {
            var turn = Rotation.AngleAxis(wish.Turn, Vector3.UnitZ);
            (start, direction) = (Vector3.Transform(start, turn), Vector3.Transform(direction, turn));
        }
        var velocity = wish.Velocity ?? direction * Pick(StartSpeed);
        // The angle from y, counterclockwise: flying along y gives 0, along x gives -90, which
        // turns the top of the square to the right.
        var facing = PointsAlongVelocity ? MathF.Atan2(-velocity.X, velocity.Y) * Numbers.RadiansToDegrees : wish.Turn;
        var particle = new Particle
        {
            position = wish.Position ?? start,
            velocity = velocity,
            rotation = wish.Rotation ?? new Vector3(0f, 0f, Pick(StartRotation) + facing),
            size = Pick(StartSize),
            color = Color.Lerp(StartColorMin, StartColorMax, _random.NextSingle()).ToLinear(),
            lifetime = MathF.Max(Pick(StartLifetime), 1e-4f),
        };
        if (InWorldSpace)
        {
            particle.position = Transform.PointToWorld(particle.position);
            // Draw multiplies sizes by the same SizeScale, so speed and size grow together.
            particle.velocity = Transform.DirectionToWorld(particle.velocity) * SizeScale;
            // Only a mesh needs the system's rotation added, as a square is turned about the line
            // of sight by z alone.
            if (ParticleMesh is not null) particle.rotation = Rotation.ToEuler(Transform.Rotation * Rotation.Euler(particle.rotation));
        }
        // One that has outlived its lifetime within this age is not stored.
        if (Move(ref particle, age)) _particles[_count++] = particle;
    }

    /// <summary>At once to as many as live at a steady rate, so that nothing grows while it is seen.</summary>
    private void Grow()
    {
        // With the defaults, 10 a second living 1 s makes 10, so the first array has 26 places;
        // the next growth doubles that to 52.
        var steady = (int)MathF.Min(RateOverTime * StartLifetime.max, MaxParticles);
        Array.Resize(ref _particles, Math.Min(Math.Max(_count * 2, steady + 16), Math.Max(MaxParticles, _count + 1)));
    }

    private float SizeScale => ScaleWithHierarchy ? Transform.WorldScale.X : Transform.LocalScale.X;

    private float Pick(MinMax range) => range.min + (range.max - range.min) * _random.NextSingle();
}
