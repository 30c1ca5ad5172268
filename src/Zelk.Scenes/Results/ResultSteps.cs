namespace Zelk.Scenes;

/// <summary>How the play ended, and what it was worth.</summary>
internal static class ResultSteps
{
    /// <summary>By which the results' timeline finds the view that counts.</summary>
    public const string CountName = "Result count";

    private const float RankWidth = 30f;

    private static readonly AnimatorController RankController = MakeRankController();

    public static ZuSelectionListItemDisplay BuildTitle(Transform templates)
    {
        var root = templates.Fill("Step");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_CompleteSequence>();
        var panel = root.Fill("Panel", Area.Middle(110f, 30f));
        panel.Panel(MenuColor.Accent, 2f, slant: 24f);
        view.title = panel.Fill("Title", 20f, 22f, 20f).Label("", 46f, TextAlignment.Center);
        var about = root.SceneObject.Add<TrackMetadataHandler>();
        about.title = panel.Fill("Song", 20f, 10f, 20f, 74f).Words(17f, MenuColor.Soft, TextAlignment.Center);
        root.SceneObject.Add<EndlessPlayName>().distance = about.title;
        return view;
    }

    public static ZuSelectionListItemDisplay BuildCount(Transform templates)
    {
        var root = templates.Fill("Count");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_CompleteSequence_ScoreCountup>();
        // The timeline moves whatever lies beside the animator.
        var name = root.SceneObject.Add<NamedAnimatorLookup>();
        (name.lookupName, name.animator) = (CountName, root.SceneObject.Add<Animator>());
        ResultNumbers.Add(root);
        WonThings.AddCards(root);

        var panel = ResultNumbers.AddBeside(root, "Ranks", 150f, 208f).Panel(slant: 3f);
        var stairs = panel.Fill("Stairs", 22f, 46f, 22f, 20f);
        var row = stairs.Row(6f);
        row.ExpandHeight = false;
        row.ChildAlignment = Alignment.LowerLeft;
        view.rankThresholdItem = BuildRank(stairs);

        var bar = panel.Fill("Score", Area.Bottom(14f, 20f, 22f, 22f));
        bar.Trough(4f);
        view.scoreFillTransform = bar.Fill("Filled");
        view.scoreFillTransform.Shape(MenuColor.Accent, 5f, 4f, glow: 1.8f).RaycastTarget = false;
        return view;
    }

    private static SceneObject BuildRank(RectTransform stairs)
    {
        var rank = stairs.Box("Rank", RankWidth, 80f);
        var size = rank.SceneObject.Add<LayoutElement>();
        (size.MinWidth, size.PreferredWidth) = (RankWidth, RankWidth);
        rank.Shape(MenuColor.Deep, 5f, 4f).RaycastTarget = false;
        var fill = rank.Fill("Fill").Shape(MenuColor.Accent, 5f, 4f);
        fill.Color = fill.Color.WithAlpha(0.45f);
        fill.RaycastTarget = false;
        rank.Edge(MenuColor.Edge, 5f, 4f);
        rank.Fill("Text").Words(26f, MenuColor.Soft, TextAlignment.Center);
        rank.SceneObject.Add<Animator>().Controller = RankController;
        return rank.SceneObject;
    }

    /// <summary>A rank that was reached lights up.</summary>
    private static AnimatorController MakeRankController()
    {
        var controller = new AnimatorController("Rank").Bool("Achieved");
        var layer = controller.Layer("Light");
        var waiting = layer.State("Waiting", Look("Waiting", Curve.Constant(MenuColor.Soft), Curve.Constant(1f)));
        var reached = layer.State("Reached", Look("Reached", Curve.Constant(MenuColor.White), new Curve(new(0f, 4f), new(0.4f, 1.7f))));
        waiting.To(reached).When("Achieved");
        reached.To(waiting).WhenNot("Achieved");
        return controller;

        static Clip Look(string name, Curve color, Curve light) => new Clip(name)
            .Curve<HdrMeshEffect>("Text", static (text, x) => text.ColorIndex = x, color)
            .Curve<SlantedRectangle>("Edge", static (edge, x) => edge.Color = new Color(x, x, x), light);
    }
}
