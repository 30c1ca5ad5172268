/*
 * Builds the two steps that come before the report: the title, which says how the play ended, and
 * the count, in which score and ranks run up. Both are templates that ResultsScreen.Add puts into
 * its display. Movement comes from two sides: small animators made here handle the full combo and
 * the ranks, while the timeline of ResultTimelines drives the count through the animator named
 * CountName.
 */
namespace Zelk.Scenes;

/// <summary>How the play ended, and what it was worth.</summary>
internal static class ResultSteps
{
    /// <summary>By which the results' timeline finds the view that counts.</summary>
    public const string CountName = "Result count";

    private const float RankWidth = 30f, Glow = 1.6f;

    /// <summary>
    /// Built once when the type is first used, then shared by what is made from the templates. The
    /// state of a rank lives in its own Animator, not in here.
    /// </summary>
    private static readonly AnimatorController RankController = MakeRankController(), FullComboController = MakeFullComboController();

    public static ZuSelectionListItemDisplay BuildTitle(Transform templates)
    {
        var root = templates.Fill("Step");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_CompleteSequence>();
        var panel = root.Fill("Panel", Area.Middle(110f, 30f));
        panel.Panel(MenuColor.Accent, 2f, slant: 24f);
        view.title = panel.Fill("Title", 20f, 22f, 20f).Label("", 46f, TextAlignment.Center);
        var about = root.SceneObject.Add<TrackMetadataHandler>();
        about.title = panel.Fill("Song", 20f, 10f, 20f, 74f).Words(17f, MenuColor.Soft, TextAlignment.Center);
        // Both handlers write to the same line: the metadata as its title, the endless play as its
        // distance.
        root.SceneObject.Add<EndlessPlayName>().distance = about.title;
        AddFullCombo(root, panel);
        return view;
    }

    /// <summary>Turns the panel to gold, and says why.</summary>
    private static void AddFullCombo(RectTransform root, RectTransform panel)
    {
        // The words are a child of the golden frame, so handing this one object over as "shown"
        // lets both appear and vanish together.
        var gold = panel.Fill("Full combo");
        gold.Edge(MenuColor.Warm, 6f, 24f, 2f);
        // A strip 44 high, put 50 below the lower edge, so the words hang under the panel with a
        // gap of 6.
        var name = gold.Fill("Text", Area.Bottom(44f, -50f));
        name.SceneObject.Add<Animator>().Controller = FullComboController;
        var words = root.SceneObject.Add<FullComboName>();
        (words.shown, words.text) = (gold.SceneObject, name.Label("Results_FullCombo", 34f, TextAlignment.Center, MenuColor.Warm));
        name.Shrink(34f);
    }

    public static ZuSelectionListItemDisplay BuildCount(Transform templates)
    {
        var root = templates.Fill("Count");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_CompleteSequence_ScoreCountup>();
        // The timeline moves whatever lies beside the animator.
        var name = root.SceneObject.Add<NamedAnimatorLookup>();
        (name.lookupName, name.animator) = (CountName, root.SceneObject.Add<Animator>());
        // Adds the TrackResultNumbers to the root, beside the animator; the clip "Count" sets its
        // numberScale there. On a child of its own the timeline would not reach it.
        ResultNumbers.Add(root);
        WonThings.AddCards(root);

        var panel = ResultNumbers.AddBeside(root, "Ranks", 150f, 208f).Panel(slant: 3f);
        var stairs = panel.Fill("Stairs", 22f, 46f, 22f, 20f);
        var row = stairs.Row(6f);
        // Ranks keep their own heights and stand on a common ground line, which is what makes
        // stairs of them. Stretched, they would be equally high.
        row.ExpandHeight = false;
        row.ChildAlignment = Alignment.LowerLeft;
        // Just one rank is built, as the pattern for the view's thresholds.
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
        // The row asks the layout element for the width; a minimum equal to the preferred width
        // keeps a rank from being squeezed below 30.
        var size = rank.SceneObject.Add<LayoutElement>();
        (size.MinWidth, size.PreferredWidth) = (RankWidth, RankWidth);
        rank.Shape(MenuColor.Deep, 5f, 4f).RaycastTarget = false;
        var fill = rank.Fill("Fill").Shape(MenuColor.Accent, 5f, 4f);
        // Keeps the colour that Shape gave and changes its alpha only, so the dark ground shows
        // through.
        fill.Color = fill.Color.WithAlpha(0.45f);
        fill.RaycastTarget = false;
        rank.Edge(MenuColor.Edge, 5f, 4f);
        rank.Fill("Text").Words(26f, MenuColor.Soft, TextAlignment.Center);
        // The clips of this controller find "Text" and "Edge" by name below the rank, so neither
        // child may be renamed here alone.
        rank.SceneObject.Add<Animator>().Controller = RankController;
        return rank.SceneObject;
    }

    /// <summary>It comes a moment after the rest, and stays bright.</summary>
    private static AnimatorController MakeFullComboController()
    {
        var controller = new AnimatorController("Full combo");
        // Size stays 0 until 0.2 s, overshoots to 1.35 at 0.32 s and settles at 1 at 0.5 s. The
        // brightness rises from 1 to 1.6 between 0.2 s and 0.6 s and keeps that value.
        controller.Layer("Come").State("Come", new Clip("Come")
            .Curve(Channels.Size, new Curve(new(0f, 0f), new(0.2f, 0f), new(0.32f, 1.35f), new(0.5f, 1f)))
            .Curve<CustomUIText>(static (text, x) => text.Color = new Color(x, x, x), Curve.EaseInOut(0.2f, 1f, 0.6f, Glow)));
        return controller;
    }

    /// <summary>A rank that was reached lights up.</summary>
    private static AnimatorController MakeRankController()
    {
        var controller = new AnimatorController("Rank").Bool("Achieved");
        var layer = controller.Layer("Light");
        // Added first, so a rank begins here. On reaching it, the edge flashes at 4 and sinks
        // within 0.4 s to 1.7, still brighter than the 1 of a waiting one.
        var waiting = layer.State("Waiting", Look("Waiting", Curve.Constant(MenuColor.Soft), Curve.Constant(1f)));
        var reached = layer.State("Reached", Look("Reached", Curve.Constant(MenuColor.White), new Curve(new(0f, 4f), new(0.4f, 1.7f))));
        waiting.To(reached).When("Achieved");
        reached.To(waiting).WhenNot("Achieved");
        return controller;

        // "color" carries an index into the palette, hence the constant curves: values between two
        // indices would name other colours. "light" is used for red, green and blue alike.
        static Clip Look(string name, Curve color, Curve light) => new Clip(name)
            .Curve<HdrMeshEffect>("Text", static (text, x) => text.ColorIndex = x, color)
            .Curve<SlantedRectangle>("Edge", static (edge, x) => edge.Color = new Color(x, x, x), light);
    }
}
