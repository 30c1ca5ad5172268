/*
 * Builds a file field from two layers: a dropdown over the whole rectangle, and in front of it an
 * area for typing that leaves the arrow free. Picker joins both to one CombinedTextInputDropdown.
 * AddList makes the list as an inactive template with one row from AddRow, and for music and
 * pictures AddFolder puts a button under the rows.
 */
namespace Zelk.Scenes;

/// <summary>A field that completes the names of files, with a button that opens the list of all of them.</summary>
public static class FilePicker
{
    private const float RowHeight = 24f, Arrow = 26f, Margin = 10f, ListWidth = 290f;
    /// <summary>
    /// Sets the height of the list, 8 × 24 = 192, not how many names it holds. The column adds 14
    /// above and below, so without a folder button six names (172) fit and seven (196) have to
    /// scroll.
    /// </summary>
    private const int MostRows = 8;

    /// <param name="opensUp">For a place at the foot of the window.</param>
    public static CombinedTextInputDropdown Picker(
        this RectTransform rect, CombinedTextInputDropdown.LoaderTypes kind, float size = 14f, bool opensUp = false)
    {
        var picker = rect.SceneObject.Add<CombinedTextInputDropdown>();
        picker.loaderType = kind;
        // AddList reads loaderType, so that is set before. The list's ground must also be made
        // before the typing area, to lie behind it; only the 26 units at the right stay uncovered.
        picker.fileDropdown = AddList(rect, picker, size, opensUp);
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
        field.textComponent.RectTransform.Shrink(size);
        field.placeholder = field.textViewport.Line("Hint", size, MenuColor.Soft);
        field.placeholder.RectTransform.Shrink(size);
        HeadsetKeyboard.AddTo(field);
        return picker;
    }

    /// <summary>Text that players write: no tag in it counts.</summary>
    private static CustomUIText Line(this RectTransform place, string name, float size, float color)
    {
        var text = place.Fill(name).Text("", size, color: color);
        (text.RichText, text.Wraps) = (false, false);
        return text;
    }

    /// <summary>Below the names: where to put files for them to be found here.</summary>
    private static void AddFolder(RectTransform list, string key, Action shows)
    {
        ((RectTransform)list.FindChild("Rows")!).OffsetMin = new Vector2(8f, RowHeight + 6f);
        // Its upper edge is at 6 + 24 = 30, just where the rows now begin.
        var button = list.Fill("Folder", Area.Bottom(RowHeight, 6f, 8f, 8f));
        button.Button(key, 12f, TextAlignment.Center).Does(shows);
        ((RectTransform)button.FindChild("Text")!).Shrink(12f);
    }

    private static CustomDropdown AddList(RectTransform rect, CombinedTextInputDropdown picker, float size, bool opensUp)
    {
        var ground = rect.Fill("Files").Panel();
        var dropdown = ground.SceneObject.Add<CustomDropdown>();
        dropdown.TransitionType = Selectable.Transition.None;
        ground.SceneObject.Add<ZuSelectable>();
        ground.SceneObject.Add<ZuDropdown>();
        ground.Arrow("Arrow", 8f, opensUp ? 0f : 180f, -Arrow / 2f, 0f, At.Right);

        // Opening up, the list's lower edge hangs 4 above the field; opening down, its upper edge
        // hangs 4 below. The pivot is opposite to the anchor, so that the list extends away from
        // the field.
        var edge = opensUp ? 1f : 0f;
        var list = ground.Box("List", 0f, RowHeight * MostRows, 0f, opensUp ? 4f : -4f);
        (list.AnchorMin, list.AnchorMax) = (new Vector2(0f, edge), new Vector2(1f, edge));
        list.Pivot = new Vector2(0.5f, 1f - edge);
        // Measured whenever the list is enabled: on a field 180 wide it adds 110, to the left if
        // the field is in the right half of the window.
        list.SceneObject.Add<WiderThanParent>().width = ListWidth;
        list.Panel(MenuColor.Accent, 2f, slant: 3f).SceneObject.Get<SlantedRectangle>()!.Color = Color.White;
        var rows = list.Fill("Rows", 8f, 0f, 19f).ScrollingColumn(0f);
        AddRow(rows.content!, size);
        if (picker.loaderType is CombinedTextInputDropdown.LoaderTypes.CustomAudioClip) AddFolder(list, "Own_MusicFolder", picker.ShowFolder);
        if (picker.loaderType is CombinedTextInputDropdown.LoaderTypes.CustomAlbumArt) AddFolder(list, "Own_PictureFolder", picker.ShowFolder);
        // Must follow AddFolder, because the bar takes its lower end from the rows' offset: 30 + 8
        // = 38 with a folder button, 0 + 8 = 8 without.
        rows.WithScrollbar();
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
        light.SceneObject.Add<HdrMeshEffect>().ColorIndex = MenuColor.Accent;
        // The control multiplies them by four.
        var selected = new Color(0.25f, 0.25f, 0.25f, 0.8f);
        // Times four, 0.25 becomes 1 and leaves the accent colour as it is, while an alpha of 0
        // stays 0, so a resting row shows no light.
        var resting = selected.WithAlpha(0f);
        item.toggle.TargetGraphic = light;
        item.toggle.Colors = item.toggle.Colors with { normalColor = resting, highlightedColor = selected, selectedColor = selected, pressedColor = selected };
        row.SceneObject.Add<ZuSelectable>();
        item.text = row.Line("Text", size, MenuColor.White);
        item.text.RectTransform.Take(Area.Inside(Margin, 0f, Margin));
        item.text.RectTransform.Shrink(size);
    }
}
