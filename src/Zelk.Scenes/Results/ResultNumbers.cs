namespace Zelk.Scenes;

/// <summary>The medal of a play with its score, accuracy and longest combo. It stands at the same place in all steps.</summary>
internal static class ResultNumbers
{
    public const float Width = 268f;

    private const float Medal = 104f;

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
        AddMedal(panel);
        AddScores(panel, root);
    }

    /// <summary>Below the medal.</summary>
    public static TrackResultNumbers AddScores(RectTransform panel, RectTransform root)
    {
        var numbers = root.SceneObject.Add<TrackResultNumbers>();
        numbers.scoreText = Line(panel, "Score", 184f, 30f).Label("Results_Score", 12f, color: MenuColor.Soft);
        numbers.percentageText = Line(panel, "Accuracy", 218f, 30f).Label("Results_Accuracy", 12f, color: MenuColor.Soft);
        numbers.streakText = Line(panel, "Combo", 252f, 30f).Label("Results_Combo", 12f, color: MenuColor.Soft);
        return numbers;
    }

    /// <summary>What stands beside the numbers, or below them.</summary>
    public static RectTransform AddBeside(RectTransform root, string name, float top, float uprightHeight) =>
        root.Fill(name, Width + 16f, top: top).Upright(Area.Top(uprightHeight, ResultsScreen.UprightTop + ResultsScreen.UprightNumbers + 16f));

    private static RectTransform Line(RectTransform panel, string name, float top, float height) => panel.Fill(name, Area.Top(height, top, 30f, 14f));

    public static MedalDisplay AddMedal(RectTransform panel)
    {
        var place = panel.Box("Medal", Medal, Medal, 0f, -70f, At.Top);
        place.Pivot = At.Middle;
        place.AnchoredPosition = new Vector2(0f, -70f - Medal / 2f);
        place.SceneObject.Add<Animator>().Controller = MedalController;
        Medals.Add(place, Medal);
        return place.SceneObject.Get<MedalDisplay>()!;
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
