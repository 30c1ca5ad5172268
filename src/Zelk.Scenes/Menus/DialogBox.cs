/*
 * Builds the template for message dialogs and registers it under a fixed id. Build makes a canvas
 * with a ModalMessageDialog on it, and the helpers add the parts and store them in the fields of
 * that component, which is how it reaches them later. The order of calls matters: the backing is
 * added before the box, and within the box the texts, the special elements and the buttons follow
 * each other down a column. Texts start out empty.
 */
using Zelk.Rendering;

namespace Zelk.Scenes;

/// <summary>The box that asks and tells, over a dark that leaves a window where something is to be seen.</summary>
internal static class DialogBox
{
    public const string Guid = "d1a10900000000000000000000000001";

    private const float Width = 400f;

    public static void Register() => ContentStore.AddTemplate("menus", "Dialog", Guid, Build);

    private static SceneObject Build()
    {
        // Any sorting other than UI also puts the canvas on the UITop layer, see MenuCanvas.
        var canvas = MenuParts.MenuCanvas("Dialog canvas", sorting: SortingLayers.SortingLayerType.UITop);
        var root = canvas.Fill("Dialog").LargerUpright(1.5f);
        var dialog = root.SceneObject.Add<ModalMessageDialog>();
        AddBacking(dialog, root);
        // A rect of its own beside "Place", so it keeps the usual position when the box is put
        // elsewhere.
        dialog.defaultContainerRect = root.Box("Usual place", Width, 0f);
        var box = root.Box("Place", Width, 0f).Box("Box", Width, 0f);
        box.Column(10f, new Margins(26, 26, 20, 20));
        // The box starts with no height and takes it from its rows, so a longer message makes it
        // higher.
        box.SceneObject.Add<ContentSizeFitter>().FitHeight = true;
        (dialog.container, dialog.canvasGroup) = (box.SceneObject, box.SceneObject.Add<CanvasGroup>());
        var ground = AddGlass(box);
        // The ground is a child of the column but must fill the whole box; without this it would
        // be laid out as one more row.
        ground.SceneObject.Add<LayoutElement>().IgnoreLayout = true;
        AddCompanion(dialog, box);
        AddTexts(dialog, box);
        // Built here so that they stand between the message and the buttons.
        dialog.namedElements = [KeyQuestion.Build(box), DeviceChoice.Build(box)];
        AddButtons(dialog, box);
        return canvas.SceneObject;
    }

    /// <summary>What the question is about still shines through, too soft to distract.</summary>
    private static RectTransform AddGlass(RectTransform box)
    {
        var ground = box.Fill("Ground").Panel(MenuColor.Accent, 1.9f, slant: 5f);
        var glass = ground.SceneObject.Get<SlantedRectangle>()!;
        (glass.Material, glass.Color) = (ContentStore.Load<Material>("materials", "menus/Glass"), Color.White);
        ground.SceneObject.Add<GrabFrameConstantly>();
        return ground;
    }

    private static void AddBacking(ModalMessageDialog dialog, RectTransform root)
    {
        // Its CanvasGroup holds both the press area and the window, so one alpha fades them
        // together.
        var backing = root.Fill("Backing");
        dialog.characterAndBackingCanvas = backing.SceneObject.Add<CanvasGroup>();
        var press = backing.Fill("Press");
        // Gives the button an area to be pressed, with nothing to be seen.
        press.SceneObject.Add<NonDrawingGraphic>();
        dialog.backingButton = press.SceneObject.Add<Button>();
        (dialog.backingButton.TransitionType, dialog.backingButton.SelectsOnPress) = (Selectable.Transition.None, false);
        var window = backing.Box("Window", 100f, 100f);
        var mask = window.SceneObject.Add<RoundedMaskGraphic>();
        (mask.CornerRadius, mask.Softness) = (10f, 8f);
        // The window is added after the press area and would otherwise take the presses meant for
        // the button.
        mask.RaycastTarget = false;
        // Alpha is 0 in the template: nothing darkens until it is raised.
        mask.Color = new Color(0.02f, 0.012f, 0.06f, 0f);
        dialog.tutorialMask = window;
    }

    /// <summary>Stands below the box, on the side that a message wants: some boxes reach up to the edge of the screen.</summary>
    private static void AddCompanion(ModalMessageDialog dialog, RectTransform box)
    {
        const float height = 76f;
        var place = box.Box("Companion", height, height, -Width * 0.42f, -8f, At.Bottom);
        place.SceneObject.Add<LayoutElement>().IgnoreLayout = true;
        // With its top left corner as pivot the figure hangs below the lower edge of the box,
        // starting 168 left of the middle.
        place.Pivot = At.TopLeft;
        // Place and figure are separate, so turning the figure round does not disturb where it
        // stands.
        var turned = place.Fill("Turned");
        (dialog.characterContainerTransform, dialog.characterFlipper) = (place, turned);
        MenuFigure.Add(turned, height, isOnTop: true);
    }

    private static void AddTexts(ModalMessageDialog dialog, RectTransform box)
    {
        var header = box.Box("Header", Width, 0f);
        dialog.headerText = header.Text("", 22f, TextAlignment.Center);
        dialog.headerObject = header.SceneObject;
        var text = box.Box("Message", Width, 0f).Text("", 17f, TextAlignment.Center, MenuColor.Soft);
        text.Wraps = true;
        dialog.text = text;
        var spinner = box.Box("Busy", Width, 30f);
        // The column sets the heights of its rows, so the 30 given to the box must be repeated as
        // a preferred height.
        spinner.SceneObject.Add<LayoutElement>().PreferredHeight = 30f;
        // A child of the row, not the row itself: it stays 22 by 22 and turns without moving the
        // layout.
        var dot = spinner.Box("Ring", 22f, 22f).Edge(MenuColor.Accent, 11f, 0f, 2f);
        dot.SceneObject.Add<TurnAround>();
        dialog.spinner = spinner.SceneObject;
    }

    private static void AddButtons(ModalMessageDialog dialog, RectTransform box)
    {
        var buttons = box.Box("Buttons", Width, 0f);
        buttons.Column(8f, new Margins(0, 0, 8, 0));
        buttons.Navigation();
        (dialog.affirmativeButton, dialog.affirmativeText) = AddButton(buttons, "Affirmative");
        (dialog.altButton, dialog.altButtonText) = AddButton(buttons, "Alternative");
        (dialog.cancelButton, dialog.cancelText) = AddButton(buttons, "Cancel");
    }

    private static (Button, TranslatedText) AddButton(RectTransform column, string name)
    {
        var rect = column.Box(name, 0f, 0f);
        rect.SceneObject.Add<LayoutElement>().PreferredHeight = 38f;
        // The tuple is evaluated from left to right: Button first creates the child named "Text",
        // which FindChild then looks up.
        return (rect.Button("", 18f, TextAlignment.Capline), rect.FindChild("Text")!.SceneObject.Get<TranslatedText>()!);
    }

    private static void Column(this RectTransform rect, float spacing, Margins padding)
    {
        var column = rect.Column(spacing);
        // Rows get their size from here, which is why buttons can be boxes of 0 by 0 with only a
        // preferred height.
        column.ControlWidth = column.ControlHeight = true;
        column.Padding = padding;
    }
}
