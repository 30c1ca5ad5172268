namespace Zelk.Rendering;

/// <summary>
/// The wheel that is seen, and every effect on it. It knows nothing of the rules: the play tells it what happened, and
/// it answers with light, motion and the trembling of the controller. What it shows are parts of its template, each of
/// which may be missing.
/// </summary>
public sealed partial class WheelVisuals : Component
{
    public Animator?[] wheelAnimators = [];

    /// <summary>Not for menus, and not where players share the screen.</summary>
    public SceneObject?[] disableWithPreview = [];

    /// <summary>Where players share the screen, the tracks of the others need the room.</summary>
    public SceneObject?[] disableWithNeighbours = [];
    public PulseStrengths pulseStrengths = new();

    /// <summary>The coloured part ends at these two planes, whose forward sides are cut away.</summary>
    public Transform? minClipTransform, maxClipTransform;

    /// <summary>Sparks for each degree of turning.</summary>
    public float scratchParticleRate = 100f;
    public ParticleSystem? scratchParticleSystemLeft, scratchParticleSystemRight, scratchParticleSystemMiddle;
    public ParticleSystem? drumHitSystem;

    /// <summary>Come with hits that were perfect, and with those that could not be better.</summary>
    public ParticleSystem? perfectNote, perfectPlusNote, perfectBeat, perfectPlusBeat;

    /// <summary>Where a hold touches the rim. There is a copy of it for the second colour.</summary>
    public Transform? holdSustainParticlesContainer;
    public Transform? beatHoldParticleContainer;

    /// <summary>
    /// Where notes come into sight and where they are wholly seen, as parts of the way to the horizon.
    /// </summary>
    public Vector2 trackRenderRange = new(2f, 1f);
    public ColoredParticle matchNote = new(), tapNote = new(), holdRelease = new(), freestyleSectionBurst = new(),
        wedgeNoteBurst = new();
    public NoteParticleSystems beatTapSystems = new(), clearNoteBurstSystems = new(), clearWideNoteBurstSystems = new();
    public NoteParticleSystems spinLeftBurstSystems = new(), spinRightBurstSystems = new();
    public NoteParticleSystems spinLeftSustainSystems = new(), spinRightSustainSystems = new();
    public ParticleSystem? scratchConfirm, spinTapConfirmLeft, spinTapConfirmRight, spinLeftFailSystem,
        spinRightFailSystem;
    public ParticleSystem? drumMissSystem, drumHitHoldErrorParticle, drumHitHoldReleasedSuccessParticle, tapOrMatchMiss;
    public WheelGripObject? leftGripObject, rightGripObject;
    public Transform? tapTargetsContainer;
    public Animator? tapTargetsAnimatorTemplate, spinSwipeTemplate;

    /// <summary>Turns with the wheel. The wedges hang on it.</summary>
    public Transform? wheelSpinning;

    [NotStored] private AnimatorCache[]? _wheelAnimatorCaches;

    public WheelVisuals() => Particles = new ActiveParticleCollection(this);

    [field: NotStored] public PlayStateContainer? ParentContainer { get; private set; }

    /// <summary>Every effect is emitted through it.</summary>
    [field: NotStored] public ActiveParticleCollection Particles { get; }

    /// <summary>One for each slot of the wheel that is near the track.</summary>
    [field: NotStored] public List<WedgeVisuals> WedgeMeshes { get; } = [];

    [field: NotStored] public List<ParticleSystem> BeatHoldParticleEffectSystems { get; } = [];

    /// <summary>Of the two colours of notes, by colour index.</summary>
    [field: NotStored] public List<ParticleSystem>[] HoldSustainParticles { get; } = [[], []];

    /// <summary>The parts that items can change.</summary>
    [field: NotStored] public List<ReplaceableObjectsRoot> AllReplaceableObjects { get; } = [];

    public AnimatorCache[] WheelAnimatorCaches =>
        _wheelAnimatorCaches ??= Array.ConvertAll(wheelAnimators, static a => new AnimatorCache(a));

    public Vector2 TrackRenderRange => trackRenderRange;

    /// <summary>Effects go on while the game's time stands.</summary>
    [field: NotStored]
    public bool UseUnscaledTime
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var animator in _animators) animator.UnscaledTime = value;
            foreach (var system in _particleSystems) system.UnscaledTime = value;
        }
    }

    /// <summary>Once a frame, before the play is drawn.</summary>
    public void PrepareForRender(PlayState playState)
    {
        Show(disableWithPreview, !playState.IsLocalMultiplayer && !playState.IsPreview);
        Show(disableWithNeighbours, !playState.IsLocalMultiplayer || !Track.IsPlaying);

        static void Show(SceneObject?[] parts, bool isShown)
        {
            foreach (var part in parts) part.Alive()?.SetActiveIfNeeded(isShown);
        }
    }

    /// <summary>How hard a beat that was hit shakes the wedges.</summary>
    public sealed class PulseStrengths
    {
        public float beat = 0.5f;
    }
}
