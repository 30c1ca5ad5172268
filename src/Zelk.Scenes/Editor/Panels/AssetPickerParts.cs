/*
 * Builds a text field with a completion behind it and a dropdown at its right end. AssetPicker
 * makes the field and wires the picker, AddList makes the arrow that opens the list, and
 * AddTemplate makes the list with the one row that serves as its pattern.
 */
namespace Zelk.Scenes;

/// <summary>A field that completes the name of a file, with a list of all of them.</summary>
internal static class AssetPickerParts
{
    private const float ArrowWidth = 18f, ListHeight = 120f, ItemHeight = 18f;

    public static CombinedTextInputDropdown AssetPicker(this RectTransform place, CombinedTextInputDropdown.LoaderTypes type)
    {
        var picker = place.SceneObject.Add<CombinedTextInputDropdown>();
        var field = place.Fill("Field", right: ArrowWidth + 2f);
        var input = field.SmallField();
        // Behind what is typed, with the same letters at the same place.
        var prefill = input.textViewport!.Fill("Completion").Text("", EditorParts.TextSize, color: MenuColor.Soft);
        (prefill.RichText, prefill.Wraps) = (false, false);
        // The first sibling is drawn first, so the typed text covers the completion.
        prefill.Transform.SiblingIndex = 0;
        (picker.loaderType, picker.fileTextField, picker.fileTextPrefill) = (type, field.SceneObject.Add<ZuInputField>(), prefill);
        picker.fileDropdown = AddList(place);
        return picker;
    }

    private static CustomDropdown AddList(RectTransform place)
    {
        // Filled first, then its left side is moved to the right edge and 18 back: a strip 18 wide
        // over the whole height. The field ends 20 before that edge, which leaves a gap of 2.
        var arrow = place.Fill("List");
        (arrow.AnchorMin, arrow.OffsetMin) = (new Vector2(1f, 0f), new Vector2(-ArrowWidth, 0f));
        var ground = arrow.Shape(MenuColor.Soft, 3f, 0f);
        ground.Color = Color.White.WithAlpha(0.35f);
        arrow.Fill("Arrow").Text("⌄", 14f, TextAlignment.Center);
        var dropdown = arrow.SceneObject.Add<CustomDropdown>();
        (dropdown.TransitionType, dropdown.template) = (Selectable.Transition.None, AddTemplate(arrow));
        arrow.SceneObject.Add<ZuDropdown>();
        return dropdown;
    }

    private static RectTransform AddTemplate(RectTransform arrow)
    {
        // Anchored to the arrow's lower right corner and, by the pivot below, held at its own
        // upper right one. So it hangs 2 below the arrow and reaches 170 to the left.
        var list = arrow.Box("Template", 170f, ListHeight, 0f, -2f, Vector2.UnitX);
        list.Pivot = Vector2.One;
        list.Panel(MenuColor.Accent, slant: 0f);
        list.SceneObject.Get<SlantedRectangle>()!.Color = Color.White;
        var items = list.Fill("Items", 4f, 4f, 4f, 4f).ScrollingColumn(0f).content!;
        var row = items.Box("Item", 0f, ItemHeight);
        var item = row.SceneObject.Add<DropdownItem>();
        var toggle = row.SceneObject.Add<Toggle>();
        (toggle.TargetGraphic, item.toggle) = (row.Shape(MenuColor.Soft, 2f, 0f), toggle);
        toggle.Colors = toggle.Colors with { normalColor = Color.Clear, highlightedColor = Color.White.WithAlpha(0.5f), selectedColor = Color.White.WithAlpha(0.5f) };
        item.text = row.Fill("Text", 6f, 0f, 6f).SmallText();
        // File names are shown letter by letter, even if they contain angle brackets.
        item.text.RichText = false;
        list.SceneObject.SetActive(false);
        return list;
    }
}
