namespace Zelk.Rendering;

/// <summary>
/// The effects of one wheel. Systems start when they are first used and sleep when nobody has used them for a second.
/// Nothing is emitted while the play shows no feedback.
/// </summary>
public sealed class ActiveParticleCollection(WheelVisuals parentVisuals)
{
    private const float SleepsAfter = 1f;

    /// <summary>So begin the names of systems that light up a large part of the wheel at once.</summary>
    private const string Flash = "Flash";

    private sealed class ActiveParticle(ParticleSystem system)
    {
        public readonly ParticleSystem System = system;
        public float LastEmittedAtTime;
        public bool IsInActiveList;

        public void Clear()
        {
            IsInActiveList = false;
            System.Alive()?.Stop(withChildren: true, clear: true);
        }
    }

    private readonly Dictionary<int, ActiveParticle> _usedParticles = [];
    private readonly List<ActiveParticle> _activeList = [];
    private float _globalTime;

    public WheelVisuals ParentVisuals { get; } = parentVisuals;

    /// <summary>What is shown now comes without its flashes.</summary>
    public bool LeavesLightToOthers { get; set; }

    public int ActiveCount => _activeList.Count;

    public void Register(ParticleSystem system) => _usedParticles.TryAdd(system.InstanceId, new ActiveParticle(system));

    /// <summary>Whether the system may show something now; it is then awake.</summary>
    public bool ParticleUsed(ParticleSystem? system)
    {
        if (!system.IsAlive() || ParentVisuals.ParentContainer.Alive() is not { } container) return false;
        if (container.PlayState is { } playState && (playState.NotesAlpha < 1f || !playState.IsVisualFeedbackAllowed))
            return false;
        if (!_usedParticles.TryGetValue(system.InstanceId, out var entry)) return false;
        if (!entry.IsInActiveList)
        {
            entry.IsInActiveList = true;
            system.Play();
            _activeList.Add(entry);
        }
        entry.LastEmittedAtTime = _globalTime;
        return true;
    }

    public void EmitParticle(ParticleSystem? system, int count = 1) => EmitParticle(system, default, count);

    /// <summary>
    /// An effect may be made of several systems, one below the other. Each says by its first burst how many particles
    /// it gives at a time.
    /// </summary>
    public void EmitParticle(ParticleSystem? system, in EmitParams wish, int count = 1)
    {
        if (ParticleUsed(system)) EmitAll(system!.Transform, wish, count);
    }

    /// <summary>Shows an effect that is made for the top of the wheel at another place on the rim.</summary>
    public void EmitAtAngle(ParticleSystem? system, float angle) => EmitParticle(system, new EmitParams(Turn: angle));

    public void SetEmissionEnabled(ParticleSystem? system, bool emissionEnabled)
    {
        if (system.IsAlive()) system.EmissionEnabled = emissionEnabled && ParticleUsed(system);
    }

    public void Update(float dt)
    {
        _globalTime += dt;
        for (var i = _activeList.Count - 1; i >= 0; i--)
        {
            if (_globalTime - _activeList[i].LastEmittedAtTime <= SleepsAfter) continue;
            _activeList[i].Clear();
            _activeList.RemoveAt(i);
        }
    }

    public void Clear()
    {
        foreach (var entry in _usedParticles.Values) entry.Clear();
        _activeList.Clear();
    }

    private void EmitAll(Transform at, in EmitParams wish, int count)
    {
        if (!at.SceneObject.ActiveSelf) return;
        if (at.Get<ParticleSystem>() is { } system && MayEmit(system))
        {
            var burst = system.Bursts.Count > 0 ? system.Bursts[0] : new ParticleBurst(0f, 1, 1);
            for (var i = 0; i < count; i++) system.Emit(wish, Random.Shared.Next(burst.min, burst.max + 1));
        }
        for (var i = 0; i < at.ChildCount; i++) EmitAll(at.GetChild(i), wish, count);
    }

    private bool MayEmit(ParticleSystem system) =>
        !system.Name.StartsWith(Flash, StringComparison.Ordinal) ||
        (!LeavesLightToOthers && ParentVisuals.ParentContainer!.PlayState is { } playState && FlashLimit.Allows(playState));
}
