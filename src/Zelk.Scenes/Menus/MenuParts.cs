namespace Zelk.Scenes;

/// <summary>Short words for menus: a group for a state, a menu in it, and controls that every device reaches.</summary>
public static class MenuParts
{
    private static readonly AnimatorController ButtonController = MakeButtonController(hasText: true);
    private static readonly AnimatorController GroundController = MakeButtonController(hasText: false);

    /// <summary>A canvas before whatever camera shows the game. What is bright on it glows.</summary>
    public static Canvas MenuCanvas(string name, Transform? parent = null, SortingLayers.SortingLayerType sorting = SortingLayers.SortingLayerType.UI)
    {
        var canvas = Compose.Canvas(name, parent: parent);
        canvas.SceneObject.Layer = sorting == SortingLayers.SortingLayerType.UI ? Layers.UI : Layers.UITop;
        canvas.Mode = CanvasMode.Camera;
        // Narrow windows get more height, not a part of the menu.
        var scaling = canvas.SceneObject.Add<SetCanvasScaling>();
        (scaling.canvasScaler, scaling.defaultAspect) = (canvas.SceneObject.Get<CanvasScaler>(), 16f / 9f);
        scaling.defaultReferenceResolution = scaling.canvasScaler!.ReferenceResolution;
        canvas.SceneObject.Add<OverlayCanvasUsingCurrentCamera>().sortingLayer = sorting;
        return canvas;
    }

    /// <summary>The menus of a state, which open and close with it.</summary>
    public static ZelkMenuGroup MenuGroup(GameStateManager.GameState state, Transform? parent = null)
    {
        var group = new SceneObject($"{state} menus", parent).Add<ZelkMenuGroup>();
        group.menuType = state;
        return group;
    }

    /// <summary>A menu on a canvas of its own.</summary>
    /// <param name="exitState">Where Exit and Cancel lead.</param>
    public static T Menu<T>(this ZelkMenuGroup group, string name, string exitState = "MainMenu") where T : ZelkMenu
    {
        var menu = MenuCanvas(name, group.Transform).Fill("Menu").SceneObject.Add<T>();
        (menu.gameStateToChangeToOnExitPress, menu.cancelDoublesAsExitOnThisMenu) = (exitState, true);
        group.menus = [.. group.menus, menu];
        return menu;
    }

    /// <summary>What lies below belongs together; the group with the lowest order is where a menu begins.</summary>
    public static ZuNavigableGroup Navigation(this RectTransform rect, int order = 0)
    {
        var group = rect.SceneObject.Add<ZuNavigableGroup>();
        group.Order = order;
        return group;
    }

    /// <summary>Keys that have lost their place never find themselves on this control.</summary>
    public static RectTransform NeverFirst(this RectTransform control)
    {
        control.SceneObject.Get<ZuNavigable>()!.canBeDefaultNavigable = false;
        return control;
    }

    /// <summary>A slanted button that lights up when it is selected.</summary>
    /// <param name="key">Of its text.</param>
    public static ZuNavigableButton Button(this RectTransform rect, string key, float size = 20f, TextAlignment alignment = TextAlignment.CaplineLeft)
    {
        rect.ButtonGround().Fill("Text", 18f, 0f, 14f).Label(key, size, alignment, MenuColor.Soft);
        return rect.SceneObject.Get<ZuNavigableButton>()!;
    }

    /// <summary>The same with nothing on it. A text named "Text" in it lights up too.</summary>
    public static RectTransform ButtonGround(this RectTransform rect, bool hasText = true)
    {
        var button = rect.SceneObject.Add<ZuNavigableButton>();
        (button.TransitionType, button.SelectsOnPress) = (Selectable.Transition.None, false);
        return rect.LitGround(hasText);
    }

    /// <summary>Ground for a control that the object has already: it lights up while that is selected.</summary>
    public static RectTransform LitGround(this RectTransform rect, bool hasText = true) => rect.Panel().Lit(hasText);

    /// <summary>The same light for a control that has other ground.</summary>
    public static RectTransform Lit(this RectTransform rect, bool hasText = true)
    {
        rect.AddLight(hasText);
        rect.SceneObject.Add<ZuNavigable>();
        return rect;
    }

    /// <summary>The light alone, for a button that steps pass by: only the pointer turns it on.</summary>
    public static void LitByPointer(this RectTransform button)
    {
        button.AddLight(hasText: false);
        button.SceneObject.Add<LitUnderPointer>();
    }

    private static void AddLight(this RectTransform rect, bool hasText)
    {
        var light = rect.Fill("Light").Shape(MenuColor.Accent, 6f);
        (light.RaycastTarget, light.Color) = (false, light.Color.WithAlpha(0f));
        var edge = rect.Edge(MenuColor.White, 6f);
        (edge.SceneObject.Name, edge.Color) = ("Bright edge", edge.Color.WithAlpha(0f));
        rect.SceneObject.Add<Animator>().Controller = hasText ? ButtonController : GroundController;
    }

    /// <summary>The way on that most want to take: coloured also at rest, but never as bright as what is selected.</summary>
    /// <param name="isPrimary">Else it becomes a button like others.</param>
    public static RectTransform Primary(this RectTransform button, bool isPrimary = true)
    {
        var ground = button.SceneObject.Get<SlantedRectangle>()!;
        (ground.ColorIndex, ground.Color) = isPrimary ? (MenuColor.Accent, new Color(0.6f, 0.6f, 0.6f, 1f)) : (MenuColor.Deep, Compose.PanelColor);
        // Its words are never dimmed: nobody shall take it for switched off.
        button.FindChild("Text")!.SceneObject.Get<HdrMeshEffect>()!.ColorIndex = isPrimary ? MenuColor.White : MenuColor.Soft;
        button.SceneObject.Get<Animator>()!.Controller = isPrimary ? GroundController : ButtonController;
        return button;
    }

    /// <summary>The way back, in the lower left corner of a screen.</summary>
    public static RectTransform BackButton(this RectTransform screen, Action leave)
    {
        var back = screen.Box("BackButton", 130f, 34f, 26f, 14f, At.BottomLeft);
        back.Button("Songs_Back", ZelkCommands.Cancel).Clicked.Add(leave);
        back.Navigation(5);
        return back.NeverFirst();
    }

    /// <summary>Leads to another screen.</summary>
    public static ZuNavigableButton To(this ZuNavigableButton button, string state)
    {
        button.SceneObject.Add<GameStateButton>().state = state;
        return button;
    }

    public static ZuNavigableButton Does(this ZuNavigableButton button, Action action)
    {
        button.Clicked.Add(action);
        return button;
    }

    /// <summary>A timeline that stands until somebody moves it.</summary>
    public static TimelinePlayer ManualTimeline(this RectTransform rect, Timeline? timeline = null)
    {
        var player = rect.SceneObject.Add<TimelinePlayer>();
        (player.Asset, player.PlayOnEnable) = (timeline, false);
        player.Clock = TimelinePlayer.Clocks.Manual;
        return player;
    }

    /// <summary>A change takes a tenth of a second, however slow the frames are.</summary>
    internal static AnimatorController MakeButtonController(bool hasText)
    {
        const float lit = 0.8f, glow = 1.9f, fade = 0.1f;
        var controller = new AnimatorController("Button").Bool("Selected");
        var layer = controller.Layer("Base");
        var resting = layer.State("Resting", Look("Resting", 0f));
        var selected = layer.State("Selected", Look("Selected", 1f));
        resting.To(selected, fade).When("Selected");
        selected.To(resting, fade).WhenNot("Selected");
        return controller;

        Clip Look(string name, float amount)
        {
            var clip = new Clip(name)
                .Curve<SlantedRectangle>("Light", static (shape, x) => shape.Color = shape.Color.WithAlpha(x * lit), Curve.Constant(amount))
                .Curve<SlantedRectangle>("Bright edge", static (shape, x) => shape.Color = new Color(glow, glow, glow, x), Curve.Constant(amount));
            return hasText
                ? clip.Curve<HdrMeshEffect>("Text",
                    static (text, x) => text.ColorIndex = MenuColor.Soft + x * (MenuColor.White - MenuColor.Soft), Curve.Constant(amount))
                : clip;
        }
    }
}
