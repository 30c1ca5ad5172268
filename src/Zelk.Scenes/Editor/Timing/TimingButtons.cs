/*
 * Fills the rows of song timing with buttons and hands them to the panel. Each public method takes
 * an empty row, calls Lay to give it a horizontal layout group, and then adds cells from left to
 * right. A cell's width is its minimum, and what is left of the row is split by the cells' shares.
 * Press and PressSign from TimingParts turn a cell into a button.
 */
namespace Zelk.Scenes;

/// <summary>The rows of buttons in song timing.</summary>
internal static class TimingButtons
{
    private const float Gap = 6f, SignWidth = 40f, ButtonMiddle = 14f;

    public static void AddTransport(RectTransform row, ClipInfoEditorPanel panel)
    {
        Lay(row);
        (panel.playPauseButton, panel.playPauseImage) = Add(row, "Play", SignWidth + 12f).PressSign("play");
        (panel.playSprite, panel.pauseSprite) = (panel.playPauseImage.Sprite, TimingParts.GetSign("pause"));
        (panel.metronomeButton, panel.metronomeIcon) = Add(row, "Metronome", SignWidth).PressSign("metronome");
        (panel.zoomOutSpectrumButton, _) = Add(row, "Zoom out", SignWidth).PressSign("zoom_out");
        (panel.zoomInSpectrumButton, _) = Add(row, "Zoom in", SignWidth).PressSign("zoom_in");
        // An empty cell that pushes the worded buttons to the right. With the help button the
        // shares add up to 3, so 300 spare units give 100 to the gap and 50 to each of those
        // buttons; without it they give 120 and 60.
        Add(row, "Gap", 0f, share: 1f);
        // Without an address helpButton stays unassigned here, so its users must allow for null.
        if (TrackEditorGUI.HelpAddress != "") panel.helpButton = Add(row, "Help", 60f, share: 0.5f).Press("Help");
        panel.detailsButton = Add(row, "Details", 70f, share: 0.5f).Press("Timing_Song");
        panel.noteEditorButton = Add(row, "Notes", 70f, share: 0.5f).Press("EditorMode_NoteEditor");
        panel.saveButton = Add(row, "Save", 80f, share: 0.5f).Press("TrackEditor_Save");
        ShowWhatIsUnsaved(panel.saveButton);
    }

    public static void AddTapping(RectTransform row, ClipInfoEditorPanel panel)
    {
        Lay(row);
        var tap = Add(row, "Tap", 80f, share: 1f);
        panel.tapBPM = tap.Press("Timing_Tap");
        tap.Primary();
        // The tempo has no share, so it keeps its 100 while the buttons around it grow.
        AddTempo(Add(row, "Tempo", 100f), panel);
        panel.useTappedBPM = Add(row, "Use", 80f, share: 0.8f).Press("Timing_UseTap");
        panel.resetBPMTap = Add(row, "Start over", 76f, share: 0.6f).Press("Timing_TapAgain");
    }

    public static void AddMarkers(RectTransform row, ClipInfoEditorPanel panel)
    {
        Lay(row);
        panel.bpmMarkerAddButton = AddPlus(row, "Add tempo", 86f, "Timing_Tempo");
        panel.timeSignatureMarkerAddButton = AddPlus(row, "Add signature", 96f, "Timing_Signature");
    }

    /// <summary>The whole number large, and beside it what was tapped exactly.</summary>
    private static void AddTempo(RectTransform place, ClipInfoEditorPanel panel)
    {
        var whole = place.Part("Rounded", 0f, 0.52f);
        panel.roundedBPMField = whole.Text("", 24f, TextAlignment.CaplineRight);
        whole.Shrink(24f);
        var small = place.Part("Small", 0.58f, 1f);
        // In a row 30 high the unit takes the upper 16 and the average the lower 16, so the two
        // overlap by 2.
        small.Fill("Unit", bottom: ButtonMiddle).Label("Timing_Bpm", 11f, color: MenuColor.Soft);
        var exact = small.Fill("Average", top: ButtonMiddle);
        panel.averageBPMField = exact.Text("", 11f, color: MenuColor.Soft);
        exact.Shrink(11f);
    }

    private static ZuNavigableButton AddPlus(RectTransform row, string name, float width, string key)
    {
        var button = Add(row, name, width, share: 0.8f).Press(key);
        var text = (RectTransform)button.Transform.FindChild("Text")!;
        // Replaces the insets of 12 on either side that Press gave, so that the words leave room
        // for the plus at the left.
        text.Take(Area.Inside(24f, 0f, 8f));
        button.Transform.SceneObject.RectTransform!.Box("Plus", 14f, 20f, 12f, 0f, At.Left).Text("+", 18f, TextAlignment.Center);
        return button;
    }

    /// <summary>A lamp in the button. It has no palette, for it has to be red, and it is dark while all is saved.</summary>
    private static void ShowWhatIsUnsaved(Button save)
    {
        var place = save.SceneObject.RectTransform!.Fill("Unsaved", Area.Bottom(3f, 3.5f, 14f, 14f));
        var lamp = place.SceneObject.Add<Image>();
        lamp.RaycastTarget = false;
        lamp.Color = Color.Clear;
        // Code that holds only the button can reach the lamp through its target graphic.
        save.TargetGraphic = lamp;
    }

    private static void Lay(RectTransform row)
    {
        var line = row.SceneObject.Add<HorizontalLayoutGroup>();
        line.Spacing = Gap;
        // Cells are made with a height of 0 and rely on the row for theirs.
        line.ExpandHeight = true;
    }

    /// <param name="share">Of the room that is left.</param>
    private static RectTransform Add(RectTransform row, string name, float width, float share = 0f)
    {
        var place = row.Box(name, width, 0f);
        var size = place.SceneObject.Add<LayoutElement>();
        // Equal minimum and preferred widths keep a cell from being squeezed; only its share lets
        // it grow.
        size.MinWidth = size.PreferredWidth = width;
        size.FlexibleWidth = share;
        return place;
    }
}
