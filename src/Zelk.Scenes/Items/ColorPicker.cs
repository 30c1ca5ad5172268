/*
 * Registers a template for the panel that sets hue, saturation and lightness, with a sample of the
 * colour and a button to reset it. Build stacks four rows in a column and gives their controls to
 * ZuColorPickerPopout; AddHue makes the first, a slider over a strip of hues.
 */
namespace Zelk.Scenes;

/// <summary>The panel in which a colour of the notes is changed.</summary>
internal static class ColorPicker
{
    private const float Width = 400f, RowHeight = 36f, Gap = 6f, Margin = 14f, Rows = 4f, KnobSize = 18f;
    private const int HueSteps = 24;

    public static readonly string Guid = ContentGuid.Of("Colour picker");

    public static void Register() => ContentStore.AddTemplate("menus", "Colour picker", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Colour picker", typeof(RectTransform)) { Layer = Layers.UITop };
        var place = root.RectTransform!;
        place.AnchorMin = place.AnchorMax = At.Bottom;
        // 4 × 36 + 3 × 6 + 2 × 14 = 190. Rows must match the number of boxes put into the column
        // below, or they no longer fit the panel.
        place.SizeDelta = new Vector2(Width, Rows * RowHeight + (Rows - 1f) * Gap + 2f * Margin);
        place.OverPage();
        place.Panel(MenuColor.Accent, slant: 4f);
        root.Get<SlantedRectangle>()!.Color = Color.White;
        var picker = root.Add<ZuColorPickerPopout>();
        (picker.rectTransform, picker.widthValues) = (place, new() { landscapeWidth = Width, portraitWidth = Width });

        var rows = place.Fill("Rows", Margin + 6f, Margin, Margin + 6f, Margin);
        rows.Column(Gap);
        var hue = rows.Box("Hue", 0f, RowHeight);
        picker.hue = AddHue(hue);
        picker.saturation = rows.Box("Saturation", 0f, RowHeight).Option("Looks_Saturation", 190f, 150f);
        picker.lightness = rows.Box("Lightness", 0f, RowHeight).Option("Looks_Lightness", 190f, 150f);
        var last = rows.Box("Last", 0f, RowHeight);
        // These shares are of the panel's 400, not of the 360 that the row has: the sample goes
        // from 0 to 140, the button from 180 to 360.
        picker.currentColorDisplay = last.Fill("Colour", 0f, 3f, Width * 0.55f, 3f).Shape(MenuColor.White);
        last.Fill("Reset", Width * 0.45f).Button("Looks_ResetColour", 14f, TextAlignment.Center).Does(picker.ResetDefaults);
        return root;
    }

    /// <summary>All hues in a row, and a knob on them.</summary>
    private static ZuNavigableSlider AddHue(RectTransform row)
    {
        var slider = row.SceneObject.Add<ZuNavigableSlider>();
        slider.TransitionType = Selectable.Transition.None;
        row.LitGround(hasText: false);
        var area = row.Fill("Hues", 20f, 11f, 20f, 11f);
        for (var i = 0; i < HueSteps; i++)
        {
            var part = area.Part("Hue", (float)i / HueSteps, (i + 1f) / HueSteps);
            // Each step shows the hue at its middle: the first 0.5 / 24 = 0.021, the last 23.5 /
            // 24 = 0.979.
            part.SceneObject.Add<HueStep>().hue = (i + 0.5f) / HueSteps;
            part.Shape(MenuColor.White, 0f, 0f).RaycastTarget = false;
        }
        // Reaches from -4.5 to 4.5 round its anchor, so its middle marks the hue, and 5 beyond the
        // strip above and below. Made after the steps, it lies in front of them.
        var knob = area.Fill("Knob", Area.Left(KnobSize * 0.5f, KnobSize * -0.25f, -5f, -5f));
        knob.Edge(MenuColor.White, 2f, 0f, 1.6f);
        slider.Handle = knob;
        return slider;
    }
}
