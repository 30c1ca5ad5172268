namespace Zelk.UI;

/// <summary>Shows the colour of one kind of notes, and opens the picker for it.</summary>
public sealed class ZuColorPopoutButtonHandler : Behaviour
{
    private static readonly int ColorId = ShaderIds.Of("_Color");

    public NoteColorType noteType;
    public SlantedRectangle? currentColorDisplay;

    [NotStored] private LocalComponentGetter<ZuNavigable> _navigable;
    [NotStored] private ParentComponentGetter<ZuPopoutControlHandler> _handler;

    /// <summary>In the set of colours that the player uses.</summary>
    public ColorValueWrapper ColorValueWrapper =>
        ColorValueWrapper.GetColorValueWrapper(noteType, (PlayerProfileStore.ActiveMenuProfile?.EnableColorOverrides).GetValue());

    /// <summary>The chart of the preview that has most notes of this kind.</summary>
    public static TrackData.DifficultyType GetDifficultyTypePreviewForColor(NoteColorType colorType) => colorType switch
    {
        NoteColorType.Beat => TrackData.DifficultyType.Hard,
        NoteColorType.Scratch => TrackData.DifficultyType.Expert,
        NoteColorType.SpinLeft or NoteColorType.SpinRight or NoteColorType.Ancillary => TrackData.DifficultyType.Normal,
        _ => TrackData.DifficultyType.Easy,
    };

    /// <summary>Gives a shape a material of its own, so that its colour is nobody else's.</summary>
    public static void Prepare(SlantedRectangle? swatch)
    {
        if (swatch.IsAlive() && swatch.DefaultMaterial is { } shared) swatch.Material = new Material(shared);
    }

    public static void Show(SlantedRectangle? swatch, ColorValueWrapper? color)
    {
        if (color != null) swatch.Alive()?.Material?.SetColor(ColorId, ColorUtils.HSLAToRGBA(color.Hue, color.Saturation, color.Lightness, 1f));
    }

    /// <summary>The game's own colours stay: whoever changes one begins a set.</summary>
    public void OpenPicker()
    {
        if (BuildSettingsAsset.Instance.Alive()?.colorPopoutTemplate.Alive() is not { } template || _handler.GetValue(this) is not { } handler) return;
        if (PlayerProfileStore.ActiveMenuProfile?.EnableColorOverrides is { Value: 0 } set) set.SetValue(ColorValueWrapper.GetNextUnusedProfileIndex());
        if (handler.SetupPopout(template, Transform, shouldDisableGroupInteractivity: true) is not { } popout) return;
        popout.sceneObject.SetActiveIfNeeded(true);
        if (popout.sceneObject.FindInDescendants<ZuColorPickerPopout>(inactiveToo: true) is not { } picker) return;
        picker.Setup(ColorValueWrapper);
        // After the group, which has asked for its own first control.
        picker.hue.Alive()?.SceneObject.Get<ZuNavigable>()?.BecomeSelected();
    }

    protected override void OnStart()
    {
        (SceneObject.Get<Button>()).RegisterOnClick(OpenPicker);
        Prepare(currentColorDisplay);
    }

    protected override void OnEnable() => ShowAsSelected(false);

    protected override void OnUpdate()
    {
        ShowAsSelected(_handler.GetValue(this)?.IsFollowingTransform(Transform) == true);
        Show(currentColorDisplay, ColorValueWrapper);
    }

    private void ShowAsSelected(bool isOpen)
    {
        if (_navigable.TryGetValue(this, out var navigable)) navigable.forceDisplayAsSelected = isOpen;
    }
}
