/*
 * Builds the settings page on which keys are bound to commands. Build puts an
 * InteractiveInputBindingMenu on the page and fills its fields: the pickers, the column for the
 * rows, the buttons and two templates. MakeRow composes the template for a command with its plus,
 * MakeKey the one for a single key that a press removes. Both lie in an inactive box, and their
 * buttons call the component on their own root, ControlMappingGroup or InputMappingUIElement.
 */
using Zelk.Input;

namespace Zelk.Scenes;

/// <summary>Which key does what on each device. A press on a key takes it away, the plus adds another.</summary>
internal static class ControlsPage
{
    private const float RowHeight = 34f, KeyHeight = 26f, NameWidth = 134f, AddWidth = 32f;

    public static void Build(RectTransform page)
    {
        var menu = page.SceneObject.Add<InteractiveInputBindingMenu>();
        menu.ActiveControllerMappingPicker = page.Option("Controls_Device", "Device");
        menu.showEditorBindingsToggle = page.Option("Controls_EditorKeys", "Keys of the editor");
        var sticks = page.Box("Sticks", 0f, 24f);
        sticks.Fill("Text", 10f, 0f, 10f).Label("Controls_SticksTurn", 14f, color: MenuColor.Soft);
        // Hands in the air are controllers, too.
        menu.enableWithControllerTypes = [new() { specificTypeName = nameof(EngineInputSystemController), objectsToEnable = [sticks.SceneObject] }];
        // Left empty here: the menu gets this column as the root of its rows, and the templates
        // stay outside it.
        var rows = page.Box("Commands", 0f, 0f);
        menu.rootVerticalLayout = rows.Column(3f);
        var templates = page.Box("Templates", 0f, 0f);
        // Switched off before the templates are made in it, so that neither of them shows on the
        // page itself.
        templates.SceneObject.SetActive(false);
        (menu.controlGroupTemplate, menu.inputMappingUIElementTemplate) = (MakeRow(templates), MakeKey(templates));

        menu.splitControllerButton = page.Box("Split", 0f, RowHeight).Button("Controls_Split", 14f).Does(menu.SplitInputMapping);
        menu.removeSplitControllerButton = page.Box("Remove split", 0f, RowHeight).Button("Controls_RemoveSplit", 14f).Does(menu.RemoveSplitController);
        menu.launchExternalEditorButton = page.Box("External editor", 0f, RowHeight).Button("Controls_ExternalEditor", 14f).Does(menu.LaunchExternalEditor);
        DeviceSettings.Build(page, rows.SceneObject);
        page.ResetButton();
    }

    private static SceneObject MakeRow(RectTransform templates)
    {
        var row = templates.Box("Command", 0f, RowHeight);
        var group = row.SceneObject.Add<ControlMappingGroup>();
        var backing = row.Fill("Backing").Shape(MenuColor.Deep, 5f);
        backing.Color = Color.White.WithAlpha(0.55f);
        // The backing fills the whole row and is only a picture, so it must not catch presses.
        backing.RaycastTarget = false;
        group.alternatingBacking = backing.SceneObject;
        // The name runs from 10 to 130, which leaves 4 before the keys begin at 134.
        var name = row.Box("Name", NameWidth - 14f, RowHeight, 10f, 0f, At.Left);
        group.headerText = name.Label("", 14f);
        name.Wrap(14f);
        group.keyArea = row.Fill("Keys");
        // With the pivot at the left, a change of size or scale leaves the edge beside the name
        // where it is.
        group.keyArea.Pivot = At.Left;
        // Stops 32 + 8 = 40 before the right edge. The plus takes 4 to 36 there, so a gap of 4
        // remains.
        group.keyArea.Take(Area.Inside(NameWidth, right: AddWidth + 8f));
        // The dash starts at 134 as the keys do, for it takes their place in a command that has
        // none.
        var none = row.Fill("None", NameWidth);
        none.Text("–", 14f, color: MenuColor.Soft);
        group.spacingIfEmpty = none.SceneObject;
        var add = row.Box("Add", AddWidth, KeyHeight, -4f, 0f, At.Right);
        add.ButtonGround().Fill("Text").Text("+", 18f, TextAlignment.Center, MenuColor.Soft);
        add.Tip("Controls_Add_Tip");
        group.addMappingButton = add.SceneObject.Get<ZuNavigableButton>()!.Does(group.StartAddInputWizard);
        return row.SceneObject;
    }

    private static SceneObject MakeKey(RectTransform templates)
    {
        const float side = 9f, cross = 13f, option = 196f;
        var key = templates.Box("Key", 40f, KeyHeight, anchor: At.Left);
        var element = key.SceneObject.Add<InputMappingUIElement>();
        // Room for the name, 9 at either side, so 18 in all. The text below starts at the same 9,
        // so both follow from one number.
        element.margin = 2f * side;
        (element.removeWidth, element.optionWidth) = (cross, option + 4f);
        var ground = key.Fill("Fixed").Shape(MenuColor.Edge);
        ground.Color = Color.White.WithAlpha(0.35f);
        ground.RaycastTarget = false;
        // The element gets the plain ground and the remove button separately, so that a fixed key
        // can have the one without the other.
        element.shownIfFixed = ground.SceneObject;
        var remove = key.Fill("Remove");
        remove.ButtonGround().Fill("Text", right: 5f).Text("×", 14f, TextAlignment.CaplineRight, MenuColor.Soft);
        remove.SceneObject.Get<ZuNavigableButton>()!.Does(element.Remove);
        remove.Tip("Controls_Remove_Tip");
        element.removeButton = remove.SceneObject;
        element.inputText = key.Fill("Name", side).Text("", 13f);
        // The effect sits on the same object as the text, so it can be fetched only after Text has
        // made that object's parts.
        element.inputTextHdrColor = element.inputText.SceneObject.Get<HdrMeshEffect>();
        var sensitivity = key.Box("Sensitivity", option, KeyHeight, anchor: At.Right);
        element.optionsInput = sensitivity.Option("Controls_Speed", 96f, 72f);
        return key.SceneObject;
    }
}
