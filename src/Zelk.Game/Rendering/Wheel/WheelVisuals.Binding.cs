/*
 * Prepares a wheel for play and ties it to events while it is enabled.
 * PlayStateContainer.CreateVisuals calls CreateWedges when the wheel has none, then Initialise,
 * and only then shows the wheel. Initialise copies and silences effects before Register walks the
 * hierarchy and fills the lists of animators, renderers and particle systems. OnEnable relies on
 * that last list to bring the systems to rest.
 */
namespace Zelk.Rendering;

/// <summary>What is found out once, when the wheel is hung into a player's part of the scene.</summary>
public sealed partial class WheelVisuals
{
    private const int WedgeCount = 6;

    /// <summary>What confirms a scratch is large and must not hide the sparks.</summary>
    private const int BehindOthers = -1000;

    [NotStored] private readonly List<Animator> _animators = [];
    [NotStored] private readonly List<Renderer> _renderers = [];
    [NotStored] private readonly List<ParticleSystem> _particleSystems = [];

    private ReadOnlySpan<ColoredParticle> ColoredEffects =>
        new[] { matchNote, tapNote, holdRelease, freestyleSectionBurst, wedgeNoteBurst };

    private ReadOnlySpan<NoteParticleSystems> Groups => new[]
    {
        beatTapSystems, clearNoteBurstSystems, clearWideNoteBurstSystems,
        spinLeftBurstSystems, spinRightBurstSystems, spinLeftSustainSystems, spinRightSustainSystems,
    };

    public BasicListEnumerator<Animator> AllAnimators => new(_animators);

    public BasicListEnumerator<Renderer> ClippedRenderers => new(_renderers);

    /// <summary>The wedges that a template doesn't bring itself.</summary>
    public void CreateWedges(SceneObject? template)
    {
        // The pivot is made even when there is no wedge template, so it exists after this call in
        // either case.
        if (!wheelSpinning.IsAlive())
        {
            wheelSpinning = new SceneObject("Wheel Spinning").Transform;
            wheelSpinning.SetParent(Transform, keepWorld: false);
        }
        if (!template.IsAlive()) return;
        for (var i = 0; i < WedgeCount; i++)
        {
            var wedge = SceneObject.Instantiate(template, wheelSpinning);
            wedge.Transform.SetLocalPose(Vector3.Zero, Rotation.AngleAxis(i * Wheel.ColorAngle, Vector3.UnitZ));
            // Even steps are NoteB and odd ones NoteA, which gives three wedges of each colour in
            // turn.
            WedgeMeshes.Add(new WedgeVisuals(wedge, i % 2 == 1 ? NoteColorType.NoteA : NoteColorType.NoteB));
        }
    }

    /// <summary>To be called while the wheel is hidden, once, after the wedges were made.</summary>
    public void Initialise(PlayStateContainer container)
    {
        // ActiveParticleCollection reaches the play through this and turns down every system while
        // it is null.
        ParentContainer = container;
        foreach (var effect in ColoredEffects) effect.Initialise(Particles);
        foreach (var group in Groups) group.Initialise(Particles);
        // The copy is made this early so that the loop below silences it as well.
        if (!drumHitHoldErrorParticle.IsAlive() && tapOrMatchMiss.IsAlive())
            drumHitHoldErrorParticle = SceneObject.Instantiate(tapOrMatchMiss, tapOrMatchMiss.Transform.Parent);
        foreach (var single in (ReadOnlySpan<ParticleSystem?>)
        [
            scratchConfirm, spinTapConfirmLeft, spinTapConfirmRight, spinLeftFailSystem, spinRightFailSystem,
            drumHitSystem, drumMissSystem, drumHitHoldErrorParticle, drumHitHoldReleasedSuccessParticle, tapOrMatchMiss,
            perfectNote, perfectPlusNote, perfectBeat, perfectPlusBeat,
        ])
            ClearEmission(single);
        // Only the steady rate goes to zero here; emission itself stays as it was, unlike after
        // ClearEmission.
        foreach (var sparks in (ReadOnlySpan<ParticleSystem?>)
            [scratchParticleSystemLeft, scratchParticleSystemRight, scratchParticleSystemMiddle])
            if (sparks.IsAlive()) sparks.RateOverTime = 0f;

        FindSystems(beatHoldParticleContainer, BeatHoldParticleEffectSystems);
        if (holdSustainParticlesContainer.Alive() is { } hold)
        {
            // HoldNoteEdgeStrips reads index 1 for NoteA and index 0 for NoteB. The copy gives the
            // second colour systems of its own, so both can be coloured and switched apart.
            FindSystems(hold, HoldSustainParticles[1]);
            FindSystems(SceneObject.Instantiate(hold.SceneObject, hold.Parent).Transform, HoldSustainParticles[0]);
        }
        // The search starts at the parent, so parts that hang beside the wheel are found too.
        foreach (var below in (Transform.Parent ?? Transform).AllChildrenTransformsRecursive())
            if (below!.Get<ReplaceableObjectsRoot>() is { } parts) AllReplaceableObjects.Add(parts);
        // Comes after all the copying, because the walk records only what exists by now.
        Register(Transform, isInSystem: false);
        UpdateParticleColors();
    }

    /// <summary>Its particles come only when they are asked for.</summary>
    internal static void ClearEmission(ParticleSystem? system)
    {
        if (!system.IsAlive()) return;
        system.EmissionEnabled = false;
        // An effect may be built of nested systems, and each has its own emission switch.
        foreach (var below in system.Transform.AllChildrenTransformsRecursive())
            if (below!.Get<ParticleSystem>() is { } part) part.EmissionEnabled = false;
    }

    /// <summary>Half as many particles, for machines that can't draw more; but never none.</summary>
    public static void ScaleParticleEmission(ParticleSystem system)
    {
        for (var i = 0; i < system.Bursts.Count; i++)
        {
            var burst = system.Bursts[i];
            system.Bursts[i] = new ParticleBurst(burst.time, (int)Scale(burst.min), (int)Scale(burst.max));
        }
        system.RateOverTime = Scale(system.RateOverTime);

        // A burst of 5 to 8 becomes 2 to 4, and a count of 1 stays 1. Zero is returned as it is,
        // so what was silent stays silent.
        static float Scale(float count) => count > 0f ? MathF.Max(count * 0.5f, 1f) : count;
    }

    protected override void OnEnable()
    {
        // Colour changes go unheard while the wheel is disabled, so they are caught up on here.
        UpdateParticleColors();
        // Also empties the list of awake systems, so that the next use of one plays it again.
        Particles.Clear();
        foreach (var system in _particleSystems)
        {
            system.UnscaledTime = UseUnscaledTime;
            // Children need no mention, because Register has put nested systems in the same list.
            system.Stop(withChildren: false);
        }
        GameplayColorBlender.OnNoteColorChanged += HandleOnNoteColorChanged;
    }

    /// <summary>
    /// Has to mirror OnEnable: a handler left behind would be called for a disabled wheel, and
    /// enabling again would add a second one.
    /// </summary>
    protected override void OnDisable() => GameplayColorBlender.OnNoteColorChanged -= HandleOnNoteColorChanged;

    protected override void OnDestroy()
    {
        ClearVisuals();
        _spinTapTargetPool?.Dispose();
        _spinTapTargetPool = null;
    }

    private static void FindSystems(Transform? container, List<ParticleSystem> into)
    {
        if (!container.IsAlive()) return;
        // The container's own system goes in first. The order matters, since ColoredStrip looks
        // for its trail beside the first entry.
        if (container.Get<ParticleSystem>() is { } own) into.Add(own);
        foreach (var below in container.AllChildrenTransformsRecursive())
            if (below!.Get<ParticleSystem>() is { } system) into.Add(system);
    }

    /// <summary>
    /// The flag tells whether a system lies above this object. It is passed by value, so finding a
    /// system affects only what hangs below it and not its siblings.
    /// </summary>
    private void Register(Transform at, bool isInSystem)
    {
        at.SceneObject.Layer = Wheel.TransformLayer(at.SceneObject.Layer);
        if (at.Get<Animator>() is { } animator) _animators.Add(animator);
        if (at.Get<Renderer>() is { } renderer) _renderers.Add(renderer);
        if (at.Get<ParticleSystem>() is { } system)
        {
            // Only the topmost system of an effect is registered. Emitting and stopping start
            // there and reach the nested ones through the hierarchy.
            if (!isInSystem) Particles.Register(system);
            isInSystem = true;
            _particleSystems.Add(system);
            system.ScaleWithHierarchy = true;
            // The scratch effect and all its nested systems go behind; without a living one, every
            // system keeps its order.
            system.SortingOrder = IsBelow(at, scratchConfirm.Alive()?.Transform) ? BehindOthers : system.SortingOrder;
        }
        for (var i = 0; i < at.ChildCount; i++) Register(at.GetChild(i), isInSystem);
    }

    /// <summary>
    /// The root counts as below itself, and a null root gives false.
    /// </summary>
    private static bool IsBelow(Transform? at, Transform? root)
    {
        for (; at is not null && root is not null; at = at.Parent)
            if (at == root) return true;
        return false;
    }
}
