/*
 * Colours a control again on every update, so a changed palette, tint or usability shows without
 * anyone calling in. TryHookupVariables has to run first: it finds the Selectable and the mesh
 * effects that the colouring then writes to. Colours take two ways: TakePalette hands them to the
 * Selectable for its states, while UpdateTextLabel and UpdateHDRColoring write to the label and
 * the effects directly. Pointer events move the selection, and being selected plays the sound and
 * calls onSelect.
 */
namespace Zelk.UI;

/// <summary>
/// Gives a control its colours from a palette, brighter than white where they should glow, dims it while it can't be
/// used, and lets the pointer select it.
/// </summary>
[UpdateIn(UpdateGroup.Controls)]
public partial class ZuSelectable : Behaviour, ISelectHandler, IDeselectHandler, IPointerEnterHandler, IPointerExitHandler, IDeepConstruct
{
    /// <summary>Tints stand in bytes: a quarter there, four times as much in the graphic, and light above 1 gets through.</summary>
    private const float Headroom = 4f;

    public bool selectObjectOnMouseOver = true;
    public ColorPalette? palette;
    public SdfText? textLabel;
    public float disabledAlpha = 0.1f;
    public PaletteColoring normalColoring = PaletteColoring.WithColorIndex(1);
    public PaletteColoring selectedColoring = PaletteColoring.WithColorIndex(2);
    public PaletteColoring highlightedColoring = PaletteColoring.WithColorIndex(2);
    public PaletteColoring pressedColoring = PaletteColoring.WithColorIndex(-1);
    public PaletteColoring textNormalColoring = PaletteColoring.WithColorIndex(1);
    public PaletteColoring textSelectedColoring = PaletteColoring.WithColorIndex(1);

    /// <summary>The next selection makes no sound.</summary>
    [NotStored] public bool ignoreSelectionForAudioThisTime;

    /// <summary>Each time it is selected.</summary>
    [NotStored] public Action? onSelect;

    private readonly List<HdrMeshEffect> _allHDRMeshEffects = [];
    [NotStored] private HdrMeshEffect? _hdrTextLabel;
    [NotStored] private Selectable? _selectable;
    [NotStored] private float _unboost = 1f;
    [NotStored] private bool _variablesHookedUp;

    /// <summary>A place in the palette, or white below 0, under a tint.</summary>
    public struct PaletteColoring
    {
        public int colorIndex;
        public Color colorTint;

        public static PaletteColoring WithColorIndex(int index) => WithColorIndexAndTint(index, Color.White);

        public static PaletteColoring WithColorIndexAndTint(int index, Color tint) => new() { colorIndex = index, colorTint = tint };
    }

    public bool IsSelected => Transform.IsParentOfSelectedSceneObject();

    /// <summary>
    /// Palette colour times tint; without a palette, or with an index below 0, the tint alone is
    /// left. A control that can't be used gets disabledAlpha in place of its own alpha, not
    /// multiplied with it.
    /// </summary>
    public Color GetPaletteColor(in PaletteColoring coloring)
    {
        var color = palette.IsAlive() && coloring.colorIndex >= 0
            ? palette.Colors.GetClampedElementOrDefault(coloring.colorIndex)
            : Color.White;
        color = Multiply(color, coloring.colorTint);
        return IsUsable ? color : color.WithAlpha(disabledAlpha);
    }

    /// <summary>
    /// DeepConstruct and OnCreated both come here, and the flag lets only the first of them do the
    /// work.
    /// </summary>
    public void TryHookupVariables()
    {
        if (Utils.UpdateValue(ref _variablesHookedUp, true)) HookupVariables();
    }

    void IDeepConstruct.DeepConstruct() => TryHookupVariables();

    public void UpdateColoring()
    {
        if (TakesPalette) TakePalette(_selectable!);
        UpdateHDRColoring();
    }

    private void TakePalette(Selectable selectable)
    {
        var colors = selectable.Colors;
        colors.normalColor = Unboosted(normalColoring);
        colors.highlightedColor = Unboosted(highlightedColoring);
        colors.pressedColor = Unboosted(pressedColoring);
        colors.selectedColor = Unboosted(selectedColoring);
        // The normal colour already has disabledAlpha in it when the control can't be used, so the
        // disabled state needs no colour of its own.
        colors.disabledColor = colors.normalColor;
        // This runs on every update; without the comparison the colours would be set anew each
        // time, and fades between states would be cut short.
        if (colors == selectable.Colors) return;
        // Another palette shows at once; only states fade.
        selectable.Colors = colors with { fadeDuration = 0f };
        // Puts the real fade duration back, which also makes the comparison above hold next time.
        selectable.Colors = colors;
    }

    public void UpdateHDRColoring()
    {
        // The palette's colours dim the graphic that they tint: dimmed twice, nobody would see it.
        var dimmed = TakesPalette ? _selectable!.TargetGraphic.Alive()?.SceneObject : null;
        // With disabledAlpha at 0.1, dimming the tinted graphic here too would leave it at 0.01.
        foreach (var effect in _allHDRMeshEffects)
            if (effect.IsAlive()) effect.Alpha = IsUsable || effect.SceneObject == dimmed ? 1f : disabledAlpha;
    }

    public void UpdateTextLabel()
    {
        if (!textLabel.IsAlive()) return;
        var coloring = IsSelected ? textSelectedColoring : textNormalColoring;
        // Without an effect the label takes the finished colour. With one, palette, index and tint
        // go over separately, so only the alpha is worked out here.
        if (!_hdrTextLabel.IsAlive())
        {
            textLabel.Color = GetPaletteColor(coloring);
            return;
        }
        _hdrTextLabel.Tint = IsUsable ? coloring.colorTint : coloring.colorTint.WithAlpha(disabledAlpha);
        (_hdrTextLabel.Palette, _hdrTextLabel.ColorIndex) = (palette, coloring.colorIndex);
    }

    public virtual void OnSelect(BaseEventData eventData)
    {
        UpdateTextLabel();
        if (InputMapping.LastControllerType != GameControllerType.Mouse && !ignoreSelectionForAudioThisTime)
            SoundEffectAssets.Instance?.uiNavigationSelectionSound.Play();
        // Cleared even when the mouse kept it silent, so the flag doesn't outlast one selection.
        ignoreSelectionForAudioThisTime = false;
        onSelect?.Invoke();
    }

    public virtual void OnDeselect(BaseEventData eventData) => UpdateTextLabel();

    /// <summary>
    /// While an input field is active the pointer neither selects nor clears anything, so moving
    /// the mouse doesn't take the selection from whoever is typing.
    /// </summary>
    public virtual void OnPointerEnter(PointerEventData eventData)
    {
        if (selectObjectOnMouseOver && !ZuNavigableInputField.IsAnInputFieldActive)
            EventSystemHelper.SetSelectedSceneObject(SceneObject, this);
    }

    public virtual void OnPointerExit(PointerEventData eventData)
    {
        if (!ZuNavigableInputField.IsAnInputFieldActive) EventSystemHelper.SetSelectedSceneObject(null, this);
    }

    protected virtual void HookupVariables()
    {
        _selectable = SceneObject.Get<Selectable>();
        if (_selectable != null)
        {
            _hdrTextLabel = textLabel.Alive()?.SceneObject.GetOrAdd<HdrMeshEffect>();
            if (_selectable is { TransitionType: Selectable.Transition.ColorTint, TargetGraphic: { } graphic })
            {
                graphic.SceneObject.GetOrAdd<HdrMeshEffect>().Tint = new Color(Headroom, Headroom, Headroom);
                _unboost = 1f / Headroom;
            }
        }
        // Has to come after the effects are added above, as the list is filled only here; an
        // effect added later would not be dimmed.
        SceneObject.GetAllInDescendants(_allHDRMeshEffects, inactiveToo: true);
        UpdateColoring();
    }

    protected override void OnCreated() => TryHookupVariables();

    protected override void OnEnable() => UpdateTextLabel();

    protected override void OnUpdate()
    {
        UpdateColoring();
        UpdateTextLabel();
    }

    private bool IsUsable => _selectable.Alive()?.IsInteractable() ?? true;

    private bool TakesPalette => _selectable.Alive() is { TransitionType: Selectable.Transition.ColorTint } && palette.IsAlive();

    /// <summary>
    /// A tint of 2 goes to the Selectable as 0.5 and comes out of the graphic's effect as 2 again.
    /// </summary>
    private Color Unboosted(in PaletteColoring coloring) =>
        Multiply(GetPaletteColor(coloring), new Color(_unboost, _unboost, _unboost));

    private static Color Multiply(Color a, Color b) => new(a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a);
}
