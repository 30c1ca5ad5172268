/*
 * Builds the screen for practising a song: a strip at the top with the graph of its parts, and a
 * panel of options at the bottom for the pause. Build makes the menu and puts the pieces into its
 * fields, for the menu and graph components to act on later. The graph comes first, since two
 * later steps need it: the hint on choosing watches its ZuNavigable, and the options tell it where
 * the selection goes on confirming. Strip and options are siblings, so the CanvasGroup of the
 * options does not reach the strip.
 */
using Zelk.Gameplay;
using Zelk.Input;

namespace Zelk.Scenes;

/// <summary>The parts of a song that is practised, over the play; and in its pause, what can be done about them.</summary>
internal static class PracticePanel
{
    private const float Left = 60f, Right = 60f, Top = 12f, Height = 106f, GraphHeight = 42f, GroundHeight = 84f;
    private const float UprightScale = 1.5f, UprightMargin = 20f, UprightTop = 24f;
    private const float LabelWidth = 62f, LabelHeight = 44f, LabelSize = 16.5f;
    private const float OptionsWidth = 330f, RowHeight = 37f, Gap = 8f;

    public static SceneObject Build()
    {
        var group = MenuParts.MenuGroup(GameStateManager.GameState.PracticeModePaused);
        var menu = group.Menu<ZuPracticeModeMenu>("Practice", "PlayingTrack");
        menu.SceneObject.GetOrAdd<CanvasGroup>();
        var body = menu.Fill("Body").LargerUpright(UprightScale);
        menu.scoringSectionsContainer = body.Fill("Parts", Area.Top(Height, Top, Left, Right));
        // A second area for upright screens: just as high, but 24 from the top and with margins of
        // 20 in place of 60.
        menu.scoringSectionsContainer.Upright(Area.Top(Height, UprightTop, UprightMargin, UprightMargin));
        menu.scoringSectionsContainer.Navigation(1);
        var ground = menu.scoringSectionsContainer.Fill("Ground", Area.Top(GroundHeight, -6f, -16f, -16f)).Shape(MenuColor.Deep, 6f, 0f);
        ground.Color = ground.Color.WithAlpha(0.62f);
        ground.RaycastTarget = false;
        var graph = AddGraph(menu.scoringSectionsContainer);
        menu.whilePlaying = AddJumpHint(menu.scoringSectionsContainer);
        menu.whilePaused = AddChoiceHint(menu.scoringSectionsContainer, graph);
        AddOptions(body, menu, graph);
        return group.SceneObject;
    }

    private static ZuNavigablePracticeGraph AddGraph(RectTransform parts)
    {
        var place = parts.Fill("Graph", Area.Top(GraphHeight, 20f));
        // Draws nothing, but gives the pointer an area to hit, because the drawn sections take no
        // raycasts.
        place.SceneObject.Add<NonDrawingGraphic>();
        var graph = place.SceneObject.Add<ZuNavigablePracticeGraph>();
        graph.TransitionType = Selectable.Transition.None;
        // AddChoiceHint looks this up on the graph's object, so it has to be there before that
        // runs.
        place.SceneObject.Add<ZuNavigable>();
        var drawn = place.Fill("Sections").SceneObject.Add<PracticeGraphDisplay>();
        drawn.parentGraph = graph;
        drawn.ColorIndex = MenuColor.Accent;
        drawn.Radius = 14f;
        drawn.RaycastTarget = false;

        // As wide as the name, so that it begins where its part does.
        graph.sectionNameContainer = place.Box("Name", 0f, 20f, 0f, 0f, At.TopLeft);
        // With its lower left corner on the graph's upper left one, the name stands in the 20
        // units above the graph and grows to the right.
        graph.sectionNameContainer.Pivot = At.BottomLeft;
        graph.sectionName = graph.sectionNameContainer.Label("", 15f, TextAlignment.Capline);
        graph.sectionNameContainer.SceneObject.Get<CustomUIText>()!.Wraps = false;
        graph.sectionNameContainer.SceneObject.Add<ContentSizeFitter>().FitWidth = true;
        AddLabels(place, graph);
        return graph;
    }

    private static void AddLabels(RectTransform place, ZuNavigablePracticeGraph graph)
    {
        // With the pivot at the bottom, -15 - 44 = -59 is where the lower edge lies, which leaves
        // 15 between graph and labels.
        graph.sectionDisplayMover = place.Box("Labels", LabelWidth, LabelHeight, 0f, -15f - LabelHeight, At.BottomLeft);
        graph.sectionDisplayMover.Pivot = At.Bottom;
        graph.sectionDisplayMover.SceneObject.Add<RectMask>();
        // Lies under the mover and not under the container of the labels, so it stays in place
        // when the container alone is shifted.
        var ground = graph.sectionDisplayMover.Box("Ground", LabelWidth, LabelHeight, anchor: At.BottomLeft).Shape(MenuColor.Deep, 5f, 0f);
        ground.Color = ground.Color.WithAlpha(0.6f);
        ground.RaycastTarget = false;
        graph.sectionDisplayContainer = graph.sectionDisplayMover.Fill("All");
        var label = graph.sectionDisplayContainer.Fill("Label");
        graph.sectionDisplayTemplate = label.SceneObject.Add<PracticeSectionDisplay>();
        // Those of other parts are shown smaller, and are still to be read.
        var time = label.Fill("Time", bottom: LabelHeight / 2f).Label("HudTime", LabelSize, TextAlignment.Center, MenuColor.Soft);
        time.ParameterType = TranslatedText.ParamType.IntInt;
        var share = label.Fill("Share", top: LabelHeight / 2f).Label("Practice_Share", LabelSize, TextAlignment.Center);
        foreach (var text in (TranslatedText[])[time, share]) ((RectTransform)text.Transform).Shrink(LabelSize);
        // Colours the share by its number at each update: Fresh from 90, Warm from 70, Alarm below
        // that, so 89 is still Warm.
        label.SceneObject.Add<ShareLight>().share = share;
        graph.sectionDisplayTemplate.timeDisplay = time;
        graph.sectionDisplayTemplate.currentPercentage = share;
    }

    /// <summary>How to go on without a pause.</summary>
    private static SceneObject AddJumpHint(RectTransform parts)
    {
        var row = AddHintRow(parts, "Next part");
        // The 50 left free at the right are room for the key hint.
        var text = row.Fill("Text", right: 50f);
        text.Label("Practice_NextPart", 11f, TextAlignment.CaplineRight, MenuColor.Soft);
        var hint = row.Hint(ZelkCommands.Right);
        hint.actionSet = InputMapping.ActionSets.Gameplay;
        hint.onKeyboard = ZelkCommands.GotoNextCue;
        hint.beside = text;
        hint.besideSpeaksOfKey = true;
        ((RectTransform)hint.Transform).AnchoredPosition = Vector2.Zero;
        return row.SceneObject;
    }

    /// <summary>How parts are chosen. The key that does it comes once the player is at them: a pause begins elsewhere.</summary>
    private static SceneObject AddChoiceHint(RectTransform parts, ZuNavigablePracticeGraph graph)
    {
        var row = AddHintRow(parts, "How to choose");
        var text = row.Fill("Text", right: 50f);
        text.Label("Practice_Choose", 12f, TextAlignment.CaplineRight, MenuColor.Soft);
        var hint = row.Hint(ZelkCommands.Submit);
        hint.beside = text;
        hint.shownWhileSelected = graph.SceneObject.Get<ZuNavigable>();
        ((RectTransform)hint.Transform).AnchoredPosition = Vector2.Zero;
        return row.SceneObject;
    }

    /// <summary>
    /// Both hints get the same box, 18 high and 18 below the strip, so they would overlap if they
    /// were shown at once.
    /// </summary>
    private static RectTransform AddHintRow(RectTransform parts, string name) => parts.Box(name, 420f, 18f, 0f, -18f, At.BottomRight);

    private static void AddOptions(RectTransform body, ZuPracticeModeMenu menu, ZuNavigablePracticeGraph graph)
    {
        var options = body.Fill("Options");
        menu.practiceOptionsCanvasGroup = options.SceneObject.Add<CanvasGroup>();
        // Four rows of 37, three gaps of 8, and 16 at either end make 148 + 24 + 32 = 204. A fifth
        // row needs both factors raised.
        var panel = options.Box("Panel", OptionsWidth, 4f * RowHeight + 3f * Gap + 32f, 0f, 12f, At.Bottom)
            .Panel(MenuColor.Accent, 1.8f, slant: 4f);
        panel.Navigation();
        var play = AddRow(panel, "Play", 0);
        play.Button("PlaySong", ZelkCommands.Cancel, 19f).Does(GlobalUIMethods.UnpauseGame);
        play.Primary();
        graph.selectNavigableOnConfirm = play.SceneObject.Get<ZuNavigable>();
        menu.currentSpeedMultichoice = AddRow(panel, "Speed", 1).Option("Practice_Speed", 120f, 100f);
        AddRow(panel, "For points", 2).Button("Practice_ForScore", ZelkCommands.RestartSong, 17f).Does(GlobalUIMethods.RestartGame);
        AddRow(panel, "Songs", 3).Button("Results_Songs", 17f).To("LevelSelect");
    }

    /// <summary>
    /// Rows count from 0 at the top: row 3 begins at 16 + 3 * 45 = 151 and ends at 188, which is 16
    /// above the panel's lower edge.
    /// </summary>
    private static RectTransform AddRow(RectTransform panel, string name, int row) =>
        panel.Box(name, OptionsWidth - 40f, RowHeight, 0f, -16f - row * (RowHeight + Gap), At.Top);
}
