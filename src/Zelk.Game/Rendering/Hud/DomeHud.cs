namespace Zelk.Rendering;

/// <summary>
/// The display that bends round the player: score, multiplier, combo, health, and how well notes were hit. One belongs
/// to each player's part of the scene, and shows whatever play it was given last.
/// </summary>
public sealed partial class DomeHud : Behaviour
{
    private const string CylinderKeyword = "HUD_SHAPE_CYLINDER_NOT_SPHERE";
    private const string NoCameraShakeLayer = "DisableCameraShake";

    /// <summary>Everything flat is bent round this place.</summary>
    public Transform? warpTransform;

    /// <summary>Where the wheel stands in it.</summary>
    public Transform? wheelWarpTransform;
    public Animator[] animators = [];
    public TextNumber? number, multiplier, streak;
    public CustomText? trackTitleText;
    public CustomText[] fcTexts = [];
    public DomeHudFilledBar? healthBar, multiplierBar;

    /// <summary>What is coloured from it takes the colour of the multiplier's step.</summary>
    public ColorPalette? multiplierPalette;

    /// <summary>These layouts stand upright round the player; the others lean in from above too.</summary>
    public List<int> LayoutsUsingCylinder = [];

    private readonly List<AnimatorCache> _animatorCaches = [];
    private readonly List<IPaletteColorizer> _multiplierColoring = [];
    private readonly List<IDomeHudInit> _domeInitComponents = [];
    private readonly List<IDomeHudLayout> _domeLayoutElements = [];
    private bool _isFirstInit = true;
    private bool _hasUpdatedLayoutSinceInit;

    public static class Hashes
    {
        public static readonly int HealthLow = Animator.Hash(nameof(HealthLow));
        public static readonly int HealthDied = Animator.Hash(nameof(HealthDied));
        public static readonly int TookDamage = Animator.Hash(nameof(TookDamage));
        public static readonly int PFCStar = Animator.Hash(nameof(PFCStar));
        public static readonly int GoldenCombo = Animator.Hash(nameof(GoldenCombo));
        public static readonly int GlowingCombo = Animator.Hash(nameof(GlowingCombo));
    }

    /// <summary>None while nobody plays here.</summary>
    [field: NotStored] public PlayState? PlayState { get; private set; }

    /// <summary>How far the equipped wheel pushes up what stands at the bottom.</summary>
    [field: NotStored]
    public float WheelOffset
    {
        get;
        set
        {
            if (Utils.UpdateValue(ref field, value) && PlayState != null) UpdateLayout();
        }
    }

    public Transform? WarpTransform => warpTransform;

    public Transform? WheelWarpTransform => wheelWarpTransform;

    public bool IsPrepared => !_isFirstInit;

    /// <summary>Does what can be done before there is a play.</summary>
    public void Prepare()
    {
        if (Utils.UpdateValue(ref _isFirstInit, false)) FindParts();
    }

    /// <summary>Shows this play from now on.</summary>
    public void Init(PlayState playState)
    {
        PlayState = playState;
        if (healthBar.IsAlive()) healthBar.BarResultCallback = HealthBarResultCallback;
        if (multiplierBar.IsAlive()) multiplierBar.BarResultCallback = MultiplierBarResultCallback;
        Prepare();
        // Animators that are switched off lose what they are told: those of a hidden display wait until it is shown.
        if (_animatorCaches.Count == 0 && IsActiveAndEnabled)
            foreach (var animator in animators) _animatorCaches.Add(new AnimatorCache(animator));
        foreach (var animator in _animatorCaches) animator.ResetParameters();
        foreach (var part in _domeInitComponents) part.Init(this);
        UpdateTranslatedElements();
        UpdateLayout();
        _hasUpdatedLayoutSinceInit = false;
    }

    /// <summary>The play is over.</summary>
    public void Return()
    {
        ClearAccuracyLog();
        PlayState = null;
    }

    public void TookDamage() => Trigger(Hashes.TookDamage);

    /// <summary>On every animator that knows it.</summary>
    public void Trigger(int trigger)
    {
        foreach (var animator in _animatorCaches) animator.SetTriggerIfPossible(trigger);
    }

    protected override void OnEnable()
    {
        if (PlayState is { } playState) Init(playState);
        if (GameStates.ClipInfoEditor.Alive() is { } editor) editor.OnActiveChanged += OnClipInfoEditorChanged;
    }

    protected override void OnDisable()
    {
        if (GameStates.ClipInfoEditor.Alive() is { } editor) editor.OnActiveChanged -= OnClipInfoEditorChanged;
    }

    /// <summary>The song may be called otherwise now.</summary>
    private void OnClipInfoEditorChanged(bool isActive)
    {
        if (!isActive && PlayState is { } playState) Init(playState);
    }

    private void FindParts()
    {
        using var components = ListPool<Component>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(components.List, inactiveToo: true);
        foreach (var component in components.List)
        {
            if (component is IDomeHudInit init) _domeInitComponents.Add(init);
            if (component is IDomeHudLayout layout) _domeLayoutElements.Add(layout);
            if (component is IPaletteColorizer { Palette: { } palette } colorizer && palette == multiplierPalette)
                _multiplierColoring.Add(colorizer);
            if (component is AccuracyLogType type) _accuracyLogTypes.Add(type);
        }
        CreateAccuracyLogTypes();
    }
}
