/*
 * Puts together what the menu shows for a paused or finished play, and wires it to the menu. Add
 * builds the area: a display that picks one of the step templates, the badge for a new best, the
 * level bar, the row of buttons, and the sequence whose timelines lead through the steps.
 * AddCurves then fades the area, the buttons and the level by path, so the names used in Add have
 * to stay the same there. Places that change after a lesson or without practice are blended
 * between two rectangles by a named value.
 */
using Zelk.Gameplay;

namespace Zelk.Scenes;

/// <summary>
/// What the menu shows while a play is paused and when it is over. The steps of the results follow each other in one
/// place; the player's level stands below them.
/// </summary>
internal static class ResultsScreen
{
    public const string Name = "Results";

    public const float Margin = 24f, ButtonHeight = 38f;

    /// <summary>Of what stands side by side in wide windows, and one below the other in upright ones.</summary>
    public const float UprightTop = 40f, UprightNumbers = 250f;

    private const float UprightScale = 1.5f;
    private const string Actions = "Actions", Level = "Level", LessonRoom = "Lesson room", PracticeRoom = "Practice room";
    /// <summary>
    /// Stacked from below with gaps of 10: the buttons reach from 14 to 52, the level from 62 to
    /// 94, and the steps begin at 104.
    /// </summary>
    private const float StepsBottom = 104f, LevelBottom = 62f, LevelHeight = 32f;

    public static void Add(RectTransform body, ZuSelectionListMenu menu, Transform templates)
    {
        // Elsewhere it keeps its height: slanted sides lean the further over, the taller a panel is.
        var results = body.Fill(Name, Area.Middle(Compose.ScreenHeight));
        results.LargerUpright(UprightScale);
        // AddCurves fades through a CanvasGroup at each of its three paths; the buttons and the
        // level get theirs in AddActions and AddLevel.
        results.SceneObject.Add<CanvasGroup>();
        var steps = results.Fill("Steps", Margin, StepsBottom, Margin, 18f);
        steps.Navigation(7);
        var display = steps.SceneObject.Add<ZuSelectionListDisplay>();
        display.displayType = ZuSelectionListDisplay.DisplayType.FullRectAlphaTransition;
        display.templates =
        [
            ResultSteps.BuildTitle(templates), ResultSteps.BuildCount(templates), PauseView.Build(templates, menu), ResultReport.Build(templates),
            SeveralResults.Build(templates),
            // The last one that fits is taken.
            LessonDone.Build(templates, BuildNext(templates, 26f)),
        ];
        // Added after the steps, so that the badge is drawn over the panel with the numbers.
        menu.newBestContainer = AddNewBest(results);
        var experience = AddLevel(results);
        AddActions(results, menu, templates);

        var sequence = results.Box("Sequence", 0f, 0f);
        var director = sequence.ManualTimeline();
        var names = sequence.SceneObject.Add<PlayableDirectorNamedAnimatorHookupHandler>();
        // The view that counts comes from a template, so the director cannot hold its animator
        // from the start. This ties the track of that name to the NamedAnimatorLookup which
        // BuildCount sets up under the same name.
        names.playableHookups =
        [
            new PlayableDirectorNamedAnimatorHookupHandler.PlayableHookup { name = ResultSteps.CountName, key = ResultSteps.CountName },
        ];
        var animator = sequence.SceneObject.Add<ZuCompleteSequenceAnimator>();
        (animator.director, animator.unlockProgressionDisplay) = (director, experience);
        ResultTimelines.SetUp(animator);
        menu.completeSequenceAnimator = animator;
    }

    /// <summary>At the times of the menu's states: 0 s the pause, 1 s songs, 2 s the results, 3 s the count, 4 s how it ended.</summary>
    public static void AddCurves(Clip states, Action<CanvasGroup, float> show)
    {
        // The pause at 0 s shows the area, but neither buttons nor level. At 2 s all three are
        // there, at 3 s the buttons are gone, and at 4 s the level too, leaving the title alone.
        // At 1 s everything is hidden.
        states.Curve(Name, show, new Curve(new(0f, 1f), new(1f, 0f), new(2f, 1f), new(4f, 1f)));
        states.Curve($"{Name}/{Actions}", show, new Curve(new(0f, 0f), new(1f, 0f), new(2f, 1f), new(3f, 0f), new(4f, 0f)));
        states.Curve($"{Name}/{Level}", show, new Curve(new(0f, 0f), new(1f, 0f), new(2f, 1f), new(3f, 1f), new(4f, 0f)));
    }

    private static SceneObject AddNewBest(RectTransform results)
    {
        // Lies 16 inside the lower left corner of the numbers: x is 24 + 16 = 40, y is 104 + 16 =
        // 120, and the width of 228 leaves 24 at the right.
        var badge = results.Box("New best", ResultNumbers.Width - 40f, 34f, Margin + 16f, StepsBottom + 16f, At.BottomLeft);
        // The numbers end at 18 + 40 + 250 = 308 from the top in an upright window. The badge
        // starts 54 above that, at 254, and with its height of 34 leaves 20 below it.
        badge.Upright(Area.Top(34f, 18f + UprightTop + UprightNumbers - 54f, 300f, Margin + 16f));
        badge.Shape(MenuColor.Fresh, 6f, 8f, 1.5f).RaycastTarget = false;
        badge.Fill("Text").Label("Results_NewBest", 18f, TextAlignment.Center, MenuColor.Deep);
        return badge.SceneObject;
    }

    private static void AddActions(RectTransform results, ZuSelectionListMenu menu, Transform templates)
    {
        var row = results.Fill(Actions, Area.Bottom(ButtonHeight, 14f, Margin, Margin));
        row.SceneObject.Add<CanvasGroup>();
        // The keys, what was won and what waits lie in between, also where a step up would miss them.
        row.Navigation(6).preferredGroupInDirections =
            [.. new[] { 9, 10, ResultReport.ClaimOrder }.Select(static group =>
                new ZuNavigableGroup.PreferredGroupInDirection { direction = MoveDirection.Up, groupId = group })];
        // In an upright window the way on lies over the other two.
        var usual = Between(
            row, "Again before Next", PracticeRoom, AddPlace(row, "Again beside Practise", (0f, 0.22f), (0f, 0.32f)),
            AddPlace(row, "Again without Practise", (0f, 0.42f), (0f, 0.66f)));
        // "usual" is itself a blend, by the room for practice, and this one blends it again by the
        // room after a lesson. In a wide window the button ends at 0.22 beside the practice
        // button, at 0.42 without it, and at 0.49 after a lesson, whatever the first blend says.
        var again = AddAction(row, "Again", usual, afterLesson: (0f, 0.49f));
        again.Button("ReplaySong", ZelkCommands.RestartSong, 16f).Does(GlobalUIMethods.RestartGame);
        // Again and Next carry the same two components with opposite flags. After a failure this
        // one is coloured as the way on; in other cases it is Next, whose flag stays false.
        again.SceneObject.Add<SelectedAfterPlay>().afterFailure = true;
        again.SceneObject.Add<PrimaryAfterPlay>().afterFailure = true;
        var practice = row.Part("Practise", 0.23f, 0.42f);
        practice.Upright(Area.Inside().Across(0.34f, 0.66f));
        // A box without size that carries a value. Its name is what the blend above looks for, so
        // both use the constant.
        PracticeWays.AddButton(practice, 16f).room = row.Box(PracticeRoom, 0f, 0f).SceneObject.Add<AnimatedLayoutValue>();

        var next = row.Part("Next", 0.43f, 0.78f);
        // The highest one is where somebody who steps begins.
        next.OffsetMax = new Vector2(0f, 4f);
        // The top of the button lies 46 above the top of the row, so it ends 8 above the other
        // two. AddLevel moves the level up by the same 46.
        next.Upright(Area.Top(ButtonHeight, -8f - ButtonHeight));
        ShowNextSong(next, BuildNext(templates, 16f));
        // It stands in the middle of the screen then.
        var lesson = row.SceneObject.Add<HiddenAfterLesson>();
        // With Next hidden after a lesson, Again and BackButton share the row: 0 to 0.49 and 0.51
        // to 1.
        lesson.parts = [next.SceneObject];
        lesson.room = row.Box(LessonRoom, 0f, 0f).SceneObject.Add<AnimatedLayoutValue>();

        var songs = AddAction(row, "BackButton", AddPlace(row, "BackButton usually", (0.79f, 1f), (0.68f, 1f)), afterLesson: (0.51f, 1f));
        songs.Button("Results_Songs", ZelkCommands.Cancel, 16f).Does(menu.BackButtonPressed);
    }

    /// <summary>Stands elsewhere after a lesson, which has fewer of them.</summary>
    private static RectTransform AddAction(RectTransform row, string name, RectTransform usual, (float From, float To) afterLesson) =>
        Between(row, name, LessonRoom, usual, row.Part($"{name} after a lesson", afterLesson.From, afterLesson.To));

    private static RectTransform AddPlace(RectTransform row, string name, (float From, float To) wide, (float From, float To) upright) =>
        row.Part(name, wide.From, wide.To).Upright(Area.Inside().Across(upright.From, upright.To));

    /// <summary>Stands at the first place while the value of that name is 0, and at the other one while it is 1.</summary>
    private static RectTransform Between(RectTransform row, string name, string value, RectTransform usual, RectTransform other)
    {
        // These anchors are just a start; the blend sets the place from then on. All three
        // rectangles are parts of the same row, so their positions can be compared.
        var place = row.Part(name, usual.AnchorMin.X, usual.AnchorMax.X);
        var blend = place.SceneObject.Add<BlendRectsUsingLayoutValue>();
        blend.valueName = value;
        blend.rectToUse0 = usual;
        blend.rectToUse1 = other;
        const DrivenTransformProperties scale = DrivenTransformProperties.ScaleX | DrivenTransformProperties.ScaleY;
        // Position, anchors and size are driven, but not the scale, which is left free for others
        // to set.
        blend.drivenProperties = (DrivenTransformProperties.AllX | DrivenTransformProperties.AllY) & ~scale;
        return place;
    }

    /// <summary>The song that comes next, or the songs that might.</summary>
    public static void ShowNextSong(RectTransform place, ZuSelectionListItemDisplay template)
    {
        // The display shows the list named here because it is given this override; the template is
        // the look for its entry.
        var list = place.SceneObject.Add<ZuSelectionListOverride>();
        list.listName = "Suggestions";
        var display = place.SceneObject.Add<ZuSelectionListDisplay>();
        display.displayType = ZuSelectionListDisplay.DisplayType.FullRectSingle;
        display.ListOverride = list;
        display.templates = [template];
    }

    /// <summary>
    /// Built twice, each time as a template of its own: in large letters for LessonDone and in
    /// small ones for the row of buttons.
    /// </summary>
    private static ZuSelectionListItemDisplay BuildNext(Transform templates, float size)
    {
        var root = templates.Fill("Next song");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_Track>();
        var button = root.Fill("Button");
        button.Button("Results_Next", size, TextAlignment.Center).Does(view.PlayOnCurrentDifficulty);
        button.SceneObject.Add<PrimaryAfterPlay>();
        WhoChooses.AddTo(button, 16f);
        button.SceneObject.Add<SelectedAfterPlay>();
        // The title of the song goes into the button's own text, which exists only after the call
        // of Button.
        root.SceneObject.Add<SelectionItemBasicHandler>().title = button.FindChild("Text")!.Get<TranslatedText>();
        return view;
    }

    private static UnlockProgressionDisplay AddLevel(RectTransform results)
    {
        var panel = results.Fill(Level, Area.Bottom(LevelHeight, LevelBottom, Margin, Margin));
        // 62 + 38 + 8 = 108: room for Next, which lies above the row in upright windows.
        const float uprightBottom = LevelBottom + ButtonHeight + 8f;
        panel.Upright(Area.Bottom(LevelHeight, uprightBottom, Margin, Margin));
        panel.SceneObject.Add<CanvasGroup>();
        // AddActions names this group, 9, as a goal for steps upwards; the two numbers must agree.
        panel.Navigation(9);
        panel.Panel();
        var display = panel.SceneObject.Add<UnlockProgressionDisplay>();
        var number = panel.Box("Number", 94f, LevelHeight, 18f, 0f, At.Left);
        // Letters are larger there.
        number.Upright(Area.Box(118f, LevelHeight, 18f, 0f, At.Left));
        var level = number.Label("Results_Level", 16f);
        number.Shrink(16f);
        level.ParameterType = TranslatedText.ParamType.Int;
        display.levelTexts = [level];
        var rise = panel.SceneObject.Add<LevelUpLight>();
        (rise.number, rise.light) = (number, panel.Edge(MenuColor.Fresh));
        // Invisible at first. The colour keeps its tone, so LevelUpLight has merely to raise the
        // alpha.
        rise.light.Color = rise.light.Color.WithAlpha(0f);

        // Fits between its neighbours in a wide window: the number ends at 18 + 94 = 112 from the
        // left, the award at 148 + 82 = 230 from the right.
        var bar = panel.Fill("Bar", 116f, 11f, 232f, 11f);
        bar.Upright(Area.Inside(142f, 11f, 160f, 11f));
        bar.Trough();
        display.filledBar = bar.Fill("Filled");
        display.filledBar.Shape(MenuColor.Accent, 5f, 5f, glow: 1.5f).RaycastTarget = false;
        KeyCount.Add(panel, display, At.Right, new Vector2(-122f, 0f));
        display.progressNumbersText = panel.Box("Progress", 84f, LevelHeight, -16f, 0f, At.Right)
            .Label("Results_Progress", 13f, TextAlignment.CaplineRight, MenuColor.Soft);

        var award = panel.Box("Award", 82f, LevelHeight, -148f, 0f, At.Right);
        // A group of its own lets the display fade the award without the rest of the panel.
        display.awardSectionCanvasGroup = award.SceneObject.Add<CanvasGroup>();
        var experience = award.Fill("Experience");
        display.expAwarded = experience.Label("Results_Award", 17f, TextAlignment.Center, MenuColor.Fresh);
        experience.Shrink(17f);
        // The last value is where the level ends in an upright window plus a gap: 108 + 32 + 8 =
        // 148.
        WonThings.AddButtons(results, panel, LevelBottom, LevelHeight, uprightBottom + LevelHeight + 8f);
        return display;
    }
}
