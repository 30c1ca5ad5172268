/*
 * Builds the panel to the left of the track and hands its parts to a TrackEditorInfoPanel. AddTo
 * first makes the hideable ground with Controls, then stacks the times on top and a scrolling list
 * below them. The list holds the rows, two pickers and the toggles. Rows, buttons and toggles are
 * made once each, as patterns, and not once per entry. The field for the lyrics is added last,
 * beside the panel.
 */
namespace Zelk.Scenes;

/// <summary>What is edited, and buttons, to the left of the track.</summary>
internal static class EditorInfo
{
    private const float Gap = 3f, Side = 8f, HeadHeight = 35f, NameHeight = 13.5f, ValueWidth = 72f, PickerWidth = 116f, PickerHeight = 20f;

    // In upright windows all is larger, and no longer than it has to be.
    private const float UprightScale = 1.4f, UprightHeight = 344f;

    public static void AddTo(RectTransform editor)
    {
        var place = editor.Fill("Info", Area.Left(EditorScene.PanelWidth, EditorScene.Margin, EditorScene.Margin, EditorParts.Top));
        // It grows up and down from its middle.
        const float uprightTop = EditorParts.UprightTop + UprightHeight * UprightScale / 2f - UprightHeight / 2f;
        // Worked through: the panels begin at 128 * 1.6 + 5 = 209.8, and uprightTop is 209.8 +
        // 240.8 - 172 = 278.6. The unscaled middle then lies at 278.6 + 172 = 450.6, and half the
        // scaled height, 240.8, above it is 209.8 again. This relies on the pivot at half height
        // that Controls sets.
        place.Upright(Area.Box(EditorScene.PanelWidth, UprightHeight, EditorScene.Margin, -uprightTop, At.TopLeft), UprightScale);
        var panel = place.SceneObject.Add<TrackEditorInfoPanel>();
        var controls = place.Controls(panel, side: 0f).Fill("Column", Side, 6f, Side, 6f);
        // The column sets the heights of its children, so the layout elements on Times and List
        // decide how the room is shared.
        controls.Column(Gap).ControlHeight = true;

        AddTimes(controls, panel);
        var list = controls.Fill("List");
        // Times asks for a fixed 35, and the list takes what is left.
        list.SceneObject.Add<LayoutElement>().FlexibleHeight = 1f;
        var content = list.SmallColumn(Gap);
        AddRows(content);
        panel.backgroundCombinedInput = AddPicker(content, "TrackEditor_Background", CombinedTextInputDropdown.LoaderTypes.BackgroundAssetId);
        panel.backgroundColoringCombinedInput =
            AddPicker(content, "TrackEditor_BackgroundColoring", CombinedTextInputDropdown.LoaderTypes.FacetedGroundSettingsId);
        AddToggles(content, panel);
        // Goes into place and not into controls, so it is not among the things that panel.controls
        // covers.
        EditorLyrics.AddTo(place, panel);
    }

    /// <summary>Where the cursor stands, larger than all else.</summary>
    private static void AddTimes(RectTransform controls, TrackEditorInfoPanel panel)
    {
        var head = controls.Fill("Times");
        head.SceneObject.Add<LayoutElement>().PreferredHeight = HeadHeight;
        panel.currentTimeValueText = AddTime(head, "TrackEditor_CurrentTime", 0f);
        panel.currentBeatValueText = AddTime(head, "TrackEditor_CurrentBeat", 0.5f);
    }

    /// <summary>
    /// Takes half the width from left on, so 0 and 0.5 put two of them side by side. The name has
    /// the top 13.5, the value all below it.
    /// </summary>
    private static CustomUIText AddTime(RectTransform head, string key, float left)
    {
        var half = head.Part(key, left, left + 0.5f);
        var name = half.Fill("Name", Area.Top(NameHeight));
        name.Label(key, 11f, color: MenuColor.Soft);
        name.Shrink(11f);
        var value = half.Fill("Value", 0f, 0f, 4f, NameHeight);
        var text = value.Text("", 17f, glow: 1.2f);
        value.Shrink(17f);
        return text;
    }

    /// <summary>
    /// Row and Button are the two patterns under RowsAndButtons. Both are switched off once they
    /// are built.
    /// </summary>
    private static void AddRows(RectTransform content)
    {
        var rows = content.Fill("Rows");
        rows.SceneObject.Add<RowsAndButtons>().gap = Gap;
        AddRow(rows);
        AddButton(rows);
    }

    /// <summary>
    /// One row serves for a plain value, a button or a field: all three lie on the same 72 at the
    /// right, and the heading ends 4 before them. Whoever fills a row has to show the one that
    /// fits.
    /// </summary>
    private static void AddRow(RectTransform rows)
    {
        var place = rows.Box("Row", 0f, EditorParts.RowHeight);
        var row = place.SceneObject.Add<TrackEditorInfoPanelElement>();
        row.headingText = place.Fill("Heading", right: ValueWidth + 4f).SmallText(color: MenuColor.Soft);
        var value = Area.Right(ValueWidth);
        row.valueText = place.Fill("Value", value).SmallText(TextAlignment.CaplineRight);
        var button = place.Fill("Button", value);
        row.button = button.SmallGround();
        row.buttonText = button.Fill("Text", 3f, 0f, 3f).SmallText(TextAlignment.Center);
        var field = place.Fill("Field", value);
        row.inputText = field.SmallField();
        row.inputText.placeholder = field.Fill("Placeholder", 6f, 0f, 6f).SmallText(color: MenuColor.Soft);
        place.SceneObject.SetActive(false);
    }

    private static void AddButton(RectTransform rows)
    {
        var place = rows.Box("Button", 0f, EditorParts.ButtonHeight);
        var row = place.SceneObject.Add<TrackEditorInfoPanelButton>();
        row.button = place.SmallGround();
        // Added before the text, so that it is drawn behind it, and over the button's own ground.
        // It takes no pointer hits and starts switched off.
        var mark = place.Fill("Mark");
        var light = mark.Shape(MenuColor.Warm, 3f, 5f);
        light.RaycastTarget = false;
        light.Color = new Color(0.7f, 0.7f, 0.7f, 0.85f);
        row.mark = mark.SceneObject;
        mark.SceneObject.SetActive(false);
        row.buttonText = place.Fill("Text", 5f, 0f, 5f).SmallText(TextAlignment.Center);
        place.SceneObject.SetActive(false);
    }

    /// <summary>
    /// The heading ends 116 + 4 = 120 before the right edge, which leaves a gap of 4 to the picker.
    /// Its list opens upward.
    /// </summary>
    private static CombinedTextInputDropdown AddPicker(RectTransform content, string key, CombinedTextInputDropdown.LoaderTypes type)
    {
        var row = content.Fill(key);
        row.SceneObject.Add<LayoutElement>().PreferredHeight = PickerHeight;
        var heading = row.Fill("Heading", right: PickerWidth + 4f);
        heading.Label(key, EditorParts.TextSize, color: MenuColor.Soft);
        heading.Shrink(EditorParts.TextSize);
        return row.Fill("Picker", Area.Right(PickerWidth)).Picker(type, EditorParts.TextSize, opensUp: true);
    }

    /// <summary>However many there are, they share the line.</summary>
    private static void AddToggles(RectTransform content, TrackEditorInfoPanel panel)
    {
        const float size = 18f, nameWidth = 52f;
        var row = content.Fill("Toggles");
        row.SceneObject.Add<LayoutElement>().PreferredHeight = size;
        // The panel gets the whole row, heading included, so switching the group off leaves no
        // lone heading behind.
        panel.bgObjectTogglesGroup = row.SceneObject;
        var heading = row.Fill("Heading", Area.Left(nameWidth));
        heading.Label("TrackEditor_LeaveOut", EditorParts.TextSize, color: MenuColor.Soft);
        heading.Shrink(EditorParts.TextSize);
        var toggles = row.Fill("Letters", nameWidth + 4f);
        toggles.SceneObject.Add<HorizontalLayoutGroup>().Spacing = 2f;
        var toggle = toggles.Box("Toggle", size, size);
        toggle.SmallGround(0f);
        toggle.SceneObject.Add<CanvasGroup>();
        var wish = toggle.SceneObject.Add<LayoutElement>();
        // A toggle wants 18 and may be squeezed down to 9 when many share the line.
        wish.MinWidth = size / 2f;
        wish.PreferredWidth = wish.PreferredHeight = size;
        toggle.Fill("Text").SmallText(TextAlignment.Center);
        panel.bgObjectTogglesItemTemplate = toggle.SceneObject;
    }
}
