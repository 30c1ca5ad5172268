/*
 * Ties the background field, the colouring field and the row of lettered toggles to the song being
 * edited. EndPlacingText calls ShowLooks and SetupToggleButtons, which read the song and its
 * loaded data and write to the widgets. Choices go the other way: OnEnable hooks the two fields to
 * handlers that find the TrackEditorGUI among the ancestors and change the song through it. A
 * toggle knows only its index, which is turned into a replacement key when it is drawn or pressed,
 * so the same buttons serve whatever track is loaded.
 */
namespace Zelk.Editor;

/// <summary>The world around the track: which one, in which colours, and what of it the song leaves out.</summary>
public sealed partial class TrackEditorInfoPanel
{
    private const float LeftOutAlpha = 0.5f;

    /// <summary>The first of a row of buttons with letters, each for a part of the world.</summary>
    public SceneObject? bgObjectTogglesItemTemplate;

    /// <summary>All of them, with what they are called.</summary>
    public SceneObject? bgObjectTogglesGroup;
    public CombinedTextInputDropdown? backgroundCombinedInput, backgroundColoringCombinedInput;

    /// <summary>
    /// The index is held by the click action for good, so this is to be called once for each
    /// button, with its place in the row. Index 0 gives the letter A, index 2 gives C.
    /// </summary>
    public void SetupToggleButton(SceneObject? toggleButton, int i)
    {
        if (!toggleButton.IsAlive()) return;
        toggleButton.FindInDescendants<Button>(inactiveToo: true)?.Clicked.Add(() => ToggleBGObject(i));
        if (toggleButton.FindInDescendants<SdfText>(inactiveToo: true) is { } label) label.Text = ((char)('A' + i)).ToString();
    }

    public void SetupToggleButtons(TrackEditorGUI parentEditor)
    {
        if (!bgObjectTogglesItemTemplate.IsAlive() || bgObjectTogglesItemTemplate.Transform.Parent is not { } row) return;
        // While no track data is loaded the count is 0, which adds no button and hides the group.
        var count = (parentEditor.frameInfo.trackDataHandle?.loadedData?.replaceableKeys).GetLengthOrZero();
        while (row.ChildCount < count) SetupToggleButton(SceneObject.Instantiate(bgObjectTogglesItemTemplate, row), row.ChildCount - 1);
        bgObjectTogglesGroup.SetActiveIfNeeded(count > 0);
        for (var i = 0; i < row.ChildCount; i++)
        {
            var key = parentEditor.ReplacementKey(i);
            var toggle = row.GetChild(i).SceneObject;
            // Buttons are not removed when a track has fewer keys; those whose index gives no key
            // are hidden and can be used again.
            toggle.SetActiveIfNeeded(key.IsNotNullOrEmpty());
            toggle.Get<CanvasGroup>()?.Alpha = parentEditor.ReplacementIsEnabled(key) ? LeftOutAlpha : 1f;
        }
    }

    public void ToggleBGObject(int i)
    {
        if (SceneObject.FindInAncestors<TrackEditorGUI>() is { } editor) editor.ToggleReplacementIsEnabled(editor.ReplacementKey(i));
    }

    /// <summary>
    /// No reference becomes an empty id, which asks ChangeWorld for the usual world. The song may
    /// change only later, once that world has loaded.
    /// </summary>
    public void OnNewBackgroundSelected(AssetReference? assetReference) =>
        SceneObject.FindInAncestors<TrackEditorGUI>()?.ChangeWorld(assetReference?.Guid ?? "");

    public void OnNewBackgroundColoringSelected(AssetReference? assetReference)
    {
        if (SceneObject.FindInAncestors<TrackEditorGUI>() is not { frameInfo.trackInfo: { } song } editor) return;
        var id = assetReference?.Guid ?? "";
        // Picking what the song already has begins no edit and does not mark the song as changed.
        if (song.backgroundColoring.id.ThisOrEmpty() == id) return;
        editor.BeginEditingJustObject(song);
        song.backgroundColoring = new FacetedGroundSettingsId(id);
        song.SetDirty();
        editor.EndEditing();
    }

    protected override void OnEnable()
    {
        if (backgroundCombinedInput.IsAlive()) backgroundCombinedInput.OnNewFileSelected += OnNewBackgroundSelected;
        if (backgroundColoringCombinedInput.IsAlive()) backgroundColoringCombinedInput.OnNewFileSelected += OnNewBackgroundColoringSelected;
    }

    /// <summary>
    /// Takes off what OnEnable added; otherwise a panel that is shown again would handle one choice
    /// twice.
    /// </summary>
    protected override void OnDisable()
    {
        if (backgroundCombinedInput.IsAlive()) backgroundCombinedInput.OnNewFileSelected -= OnNewBackgroundSelected;
        if (backgroundColoringCombinedInput.IsAlive()) backgroundColoringCombinedInput.OnNewFileSelected -= OnNewBackgroundColoringSelected;
    }

    /// <summary>A song that has none of its own still shows some world, in that world's colours.</summary>
    private void ShowLooks(in TrackEditorGUI.FrameInfo frame)
    {
        if (frame.trackInfo.Alive() is not { } song || BackgroundSystem.Instance is not { } worlds) return;
        // The world of the first loaded segment, which is there even if the song names none. It
        // serves only for the hints, which stay empty until the data is loaded.
        var shown = (frame.trackDataHandle?.loadedData?.segments).GetFirstElementOrDefault().background.Alive();
        if (backgroundCombinedInput.IsAlive())
        {
            backgroundCombinedInput.AssetReferenceToMatch = worlds.GetBackground(song.backgroundId);
            backgroundCombinedInput.Hint = shown?.Name ?? "";
        }
        if (!backgroundColoringCombinedInput.IsAlive()) return;
        backgroundColoringCombinedInput.AssetReferenceToMatch = worlds.GetGroundSettings(song.backgroundColoring);
        backgroundColoringCombinedInput.Hint = shown?.defaultColourSettings?.AssetName ?? "";
    }
}
