namespace Zelk.Scenes;

/// <summary>Cover and medal of a play with its score, accuracy and longest combo. They stand at the same place in all steps.</summary>
internal static class ResultNumbers
{
    public const float Width = 268f;

    /// <summary>In upright windows two things stand side by side in the panel.</summary>
    private const float UprightHalf = 290f;

    private const float Medal = 104f, Cover = 82f, Side = 30f, LineDistance = 30f, NoteHeight = 52f;

    private static readonly AnimatorController MedalController = MakeMedalController();

    public static void Add(RectTransform root)
    {
        var panel = root.Fill("Numbers", Area.Left(Width)).Upright(Area.Top(ResultsScreen.UprightNumbers, ResultsScreen.UprightTop));
        panel.Panel(MenuColor.Accent, 1.8f, slant: 3f).Patterned(slant: 3f);
        var about = root.SceneObject.Add<TrackMetadataHandler>();
        about.title = Line(panel, "Title", 14f, 28f).Moving(23f);
        about.difficulty = Line(panel, "Difficulty", 42f, 18f).Label("", 14f, color: MenuColor.Soft);
        var endless = root.SceneObject.Add<EndlessPlayName>();
        var pieces = Line(panel, "Pieces", 42f, 18f);
        (endless.title, endless.distance) = (about.title, pieces.Label("", 14f, color: MenuColor.Soft));
        pieces.Shrink(14f);

        // In upright windows pictures and numbers stand side by side.
        var pictures = panel.Fill("Pictures", Area.Top(Cover, 67f, Side)).Upright(Area.Top(Cover, 76f, UprightHalf));
        AddCover(pictures, root);
        AddMedal(pictures, At.Left, Cover + 76f, 0f);
        var values = panel.Fill("Values", Area.Top(3f * LineDistance, 158f)).Upright(Area.Top(3f * LineDistance, 76f, right: 238f));
        AddScores(values, root, 0f, LineDistance);
    }

    /// <summary>Lines from there on, so far one from the other.</summary>
    public static TrackResultNumbers AddScores(RectTransform panel, RectTransform root, float top, float distance)
    {
        var numbers = root.SceneObject.Add<TrackResultNumbers>();
        numbers.scoreText = Number("Score", 0);
        numbers.percentageText = Number("Accuracy", 1);
        numbers.streakText = Number("Combo", 2);
        return numbers;

        TranslatedText Number(string name, int index)
        {
            var line = Line(panel, name, top + index * distance, 30f);
            var text = line.Label($"Results_{name}", 12f, color: MenuColor.Soft);
            line.Shrink(12f);
            return text;
        }
    }

    /// <summary>A place below the numbers for what was special about the play, in up to three lines.</summary>
    public static RectTransform AddNote(RectTransform root, string name) => ((RectTransform)root.FindChild("Numbers")!)
        .Fill(name, Area.Top(NoteHeight, 250f, Side, 14f)).Upright(Area.Top(NoteHeight, 186f, Side, UprightHalf));

    /// <summary>In up to three lines.</summary>
    public static ScoreAtFailureNote AddScoreAtFailure(RectTransform root, RectTransform place)
    {
        const float Size = 12f;
        var note = root.SceneObject.Add<ScoreAtFailureNote>();
        note.text = place.Label("Results_AfterFailure", Size, color: MenuColor.Soft);
        place.Wrap(Size);
        return note;
    }

    /// <summary>What stands beside the numbers, or below them.</summary>
    public static RectTransform AddBeside(RectTransform root, string name, float top, float uprightHeight) =>
        root.Fill(name, Width + 16f, top: top).Upright(Area.Top(uprightHeight, ResultsScreen.UprightTop + ResultsScreen.UprightNumbers + 16f));

    private static RectTransform Line(RectTransform panel, string name, float top, float height) => panel.Fill(name, Area.Top(height, top, Side, 14f));

    /// <param name="anchor">Of the panel; the middle of the medal is so far away from it.</param>
    public static MedalDisplay AddMedal(RectTransform panel, Vector2 anchor, float x, float y)
    {
        var place = panel.Box("Medal", Medal, Medal, x, y, anchor);
        place.Pivot = At.Middle;
        place.SceneObject.Add<Animator>().Controller = MedalController;
        Medals.Add(place, Medal);
        return place.SceneObject.Get<MedalDisplay>()!;
    }

    private static void AddCover(RectTransform pictures, RectTransform root)
    {
        var cover = pictures.Box("Cover", Cover, Cover, anchor: At.Left);
        var basics = root.SceneObject.Add<SelectionItemBasicHandler>();
        (basics.image, basics.assignWhitePaletteIfRequired) = (cover.Shape(MenuColor.White, 4f, 3f), true);
        basics.image.RaycastTarget = false;
        cover.Edge(MenuColor.White, 4f, 3f);
    }

    /// <summary>The medal falls into its frame when it is won.</summary>
    private static AnimatorController MakeMedalController()
    {
        var controller = new AnimatorController("Medal").Int("State");
        var layer = controller.Layer("Award");
        var shown = layer.State("Shown", Look("Shown", Curve.Constant(1f), Curve.Constant(1f)));
        var fall = Look("Won", new Curve(new(0f, 0f), new(0.12f, 1f)), new Curve(new(0f, 2.6f), new(0.22f, 0.9f), new(0.4f, 1f)))
            .Event<MedalDisplay>(0.1f, static medal => medal.PlayRankSound());
        var won = layer.State("Won", fall);
        var missing = layer.State("Missing", Look("Missing", Curve.Constant(0f), Curve.Constant(1f)));
        layer.Any.To(shown).WhenEqual("State", (int)MedalDisplay.MedalDisplayState.Default);
        layer.Any.To(won).WhenEqual("State", (int)MedalDisplay.MedalDisplayState.Achieved);
        layer.Any.To(won).WhenEqual("State", (int)MedalDisplay.MedalDisplayState.NewBestAchieved);
        layer.Any.To(missing).WhenEqual("State", (int)MedalDisplay.MedalDisplayState.FailedToAchieve);
        layer.Any.To(missing).WhenEqual("State", (int)MedalDisplay.MedalDisplayState.NotAwarded);
        return controller;

        static Clip Look(string name, Curve alpha, Curve size) => new Clip(name).Curve("Won", Channels.Alpha, alpha).Curve("Won", Channels.Size, size);
    }
}
