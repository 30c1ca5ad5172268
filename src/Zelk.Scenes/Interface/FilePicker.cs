namespace Zelk.Scenes;

/// <summary>A field that completes the names of files, with a button that opens the list of all of them.</summary>
public static class FilePicker
{
    private const float RowHeight = 24f, Arrow = 26f, Margin = 10f;
    private const int MostRows = 8;

    /// <param name="opensUp">For a place at the foot of the window.</param>
    public static CombinedTextInputDropdown Picker(
        this RectTransform rect, CombinedTextInputDropdown.LoaderTypes kind, float size = 14f, bool opensUp = false)
    {
        var picker = rect.SceneObject.Add<CombinedTextInputDropdown>();
        picker.loaderType = kind;
        picker.fileDropdown = AddList(rect, size, opensUp);
        var typing = rect.Fill("Name", right: Arrow);
        var field = typing.SceneObject.Add<ZuNavigableInputField>();
        (field.TransitionType, field.textViewport) = (Selectable.Transition.None, typing.Fill("Words", Margin));
        field.caretColorIndex = (int)MenuColor.White;
        typing.SceneObject.Add<NonDrawingGraphic>();
        picker.fileTextField = typing.SceneObject.Add<ZuInputField>();
        field.textViewport.SceneObject.Add<RectMask>();
        // The whole name lies behind what is typed of it.
        picker.fileTextPrefill = field.textViewport.Line("Completion", size, MenuColor.Soft);
        field.textComponent = field.textViewport.Line("Typed", size, MenuColor.White);
        return picker;
    }

    /// <summary>Text that players write: no tag in it counts.</summary>
    private static CustomUIText Line(this RectTransform place, string name, float size, float color)
    {
        var text = place.Fill(name).Text("", size, color: color);
        (text.RichText, text.Wraps) = (false, false);
        return text;
    }

    private static CustomDropdown AddList(RectTransform rect, float size, bool opensUp)
    {
        var ground = rect.Fill("Files").Panel();
        var dropdown = ground.SceneObject.Add<CustomDropdown>();
        dropdown.TransitionType = Selectable.Transition.None;
        ground.SceneObject.Add<ZuSelectable>();
        ground.SceneObject.Add<ZuDropdown>();
        var arrow = ground.Box("Arrow", 8f, 8f, -Arrow / 2f, 0f, new Vector2(1f, 0.5f));
        arrow.Pivot = new Vector2(0.5f);
        arrow.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, opensUp ? 0f : MathF.PI);
        var shape = arrow.SceneObject.Add<RoundedPolygon>();
        (shape.Sides, shape.CornerRadius, shape.InnerRadiusFillAmount, shape.ColorIndex, shape.RaycastTarget) = (3f, 1f, 1f, MenuColor.White, false);

        var edge = opensUp ? 1f : 0f;
        var list = ground.Box("List", 0f, RowHeight * MostRows, 0f, opensUp ? 4f : -4f);
        (list.AnchorMin, list.AnchorMax, list.Pivot) = (new Vector2(0f, edge), new Vector2(1f, edge), new Vector2(0.5f, 1f - edge));
        list.Panel(MenuColor.Accent, 2f, slant: 3f).SceneObject.Get<SlantedRectangle>()!.Color = Color.White;
        AddRow(list.Fill("Rows", 4f, 0f, 4f).ScrollingColumn(0f).content!, size);
        list.SceneObject.SetActive(false);
        dropdown.template = list;
        return dropdown;
    }

    private static void AddRow(RectTransform rows, float size)
    {
        var row = rows.Box("File", 0f, RowHeight);
        var item = row.SceneObject.Add<DropdownItem>();
        item.toggle = row.SceneObject.Add<Toggle>();
        var light = row.Shape(MenuColor.Accent, 4f, 6f);
        var (resting, selected) = (Color.White.WithAlpha(0f), Color.White.WithAlpha(0.8f));
        item.toggle.TargetGraphic = light;
        item.toggle.Colors = item.toggle.Colors with { normalColor = resting, highlightedColor = selected, selectedColor = selected, pressedColor = selected };
        row.SceneObject.Add<ZuSelectable>();
        item.text = row.Line("Text", size, MenuColor.White);
        item.text.RectTransform.OffsetMin = new Vector2(Margin, 0f);
    }
}
