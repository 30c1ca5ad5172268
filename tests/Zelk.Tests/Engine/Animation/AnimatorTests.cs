/*
 * Checks how an animator chooses states, fades between them, mixes layers and calls what hangs on
 * a state. Most tests let clips write to a gauge, whose own value is 5, and work out from its
 * amount how far a fade has come. Time passes either through the host's steps or through direct
 * calls of Update, where Update(0f) takes up a pending change without moving time on.
 */
namespace Zelk.Tests.Engine.Animation;

public sealed class AnimatorTests : IDisposable
{
    private static readonly int Selected = Animator.Hash("Selected"), Tapped = Animator.Hash("Tapped"), Spin = Animator.Hash("Spin");

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Two keys of equal value keep the amount steady, and the second one lets the clip last a
    /// second.
    /// </summary>
    private static Clip Hold(string name, float amount) =>
        new Clip(name).Curve(Gauge.SetAmount, Curve.Linear(0f, amount, 1f, amount), Gauge.GetAmount);

    /// <summary>
    /// Normal has no clip, so the gauge shows its own value there. Selected is entered and left by
    /// a bool over one second, and Tapped can be entered from any state.
    /// </summary>
    private static AnimatorController Button()
    {
        var controller = new AnimatorController("button").Bool("Selected").Trigger("Tapped").Float("Spin");
        var layer = controller.Layer("Base");
        var normal = layer.State("Normal");
        var selected = layer.State("Selected", Hold("selected", 10f));
        var tapped = layer.State("Tapped", Hold("tapped", 20f));
        normal.To(selected, fade: 1f).When("Selected");
        selected.To(normal, fade: 1f).WhenNot("Selected");
        layer.Any.To(tapped).When("Tapped");
        // This way out has no condition: the state is left once its clip has run through.
        tapped.To(normal);
        return controller;
    }

    /// <summary>
    /// Gauge and animator sit on the same object, because a clip without a path writes to the
    /// animator's own object.
    /// </summary>
    private static (Animator, Gauge) Make(AnimatorController controller)
    {
        var o = new SceneObject("o", typeof(Gauge), typeof(Animator));
        var animator = o.Get<Animator>()!;
        animator.Controller = controller;
        return (animator, o.Get<Gauge>()!);
    }

    [Fact]
    public void A_condition_leads_to_a_state_over_a_fade_and_back_to_what_was_before()
    {
        var (animator, gauge) = Make(Button());

        animator.SetBool(Selected, true);
        // This step takes up the transition and adds nothing to the fade. The new state already
        // counts as the current one.
        _host.Step(1, 0.125);
        Assert.True(animator.IsInTransition());
        Assert.True(animator.GetCurrentStateInfo().IsName("Selected"));
        // Half a second of a one-second fade from 5 to 10 gives 7.5.
        _host.Step(2, 0.25);
        Assert.Equal(7.5f, gauge.amount, 1e-4f);
        _host.Step(2, 0.25);
        Assert.Equal(10f, gauge.amount);

        animator.SetBool(Selected, false);
        // One and a half seconds are more than the fade back needs, so the gauge is at its earlier
        // 5 again.
        _host.Step(6, 0.25);
        Assert.Equal(5f, gauge.amount);

        // Back in Normal the animator must stop writing the amount, or this 3 would be
        // overwritten.
        gauge.amount = 3f;
        _host.Step();
        Assert.Equal(3f, gauge.amount);
    }

    [Fact]
    public void A_fade_that_is_cut_short_goes_on_from_where_it_was()
    {
        var (animator, gauge) = Make(Button());
        animator.SetBool(Selected, true);
        animator.Update(0f);
        animator.Update(0.5f);
        Assert.Equal(7.5f, gauge.amount);

        // The way back starts at the 7.5 reached so far and not at 10. Half a second later it is
        // midway to 5, at 6.25.
        animator.SetBool(Selected, false);
        animator.Update(0f);
        Assert.Equal(7.5f, gauge.amount, 1e-4f);
        animator.Update(0.5f);
        Assert.Equal(6.25f, gauge.amount, 1e-4f);
    }

    [Fact]
    public void A_trigger_works_once_restarts_its_state_and_is_lost_while_hidden()
    {
        var (animator, _) = Make(Button());

        animator.SetTrigger(Tapped);
        animator.Update(0f);
        Assert.True(animator.GetCurrentStateInfo().IsName("Tapped"));
        animator.Update(0.5f);
        // The second trigger comes while Tapped is half over. The state starts again at 0, and a
        // further full second leads back to Normal.
        animator.SetTrigger(Tapped);
        animator.Update(0f);
        Assert.Equal(0f, animator.GetCurrentStateInfo().NormalizedTime);
        animator.Update(1f);
        Assert.True(animator.GetCurrentStateInfo().IsName("Normal"));

        animator.SceneObject.SetActive(false);
        // While the object is hidden, a trigger is dropped but a float is kept.
        animator.SetTrigger(Tapped);
        animator.SetFloat(Spin, 2f);
        animator.SceneObject.SetActive(true);
        _host.Step();
        Assert.True(animator.GetCurrentStateInfo().IsName("Normal"));
        Assert.Equal(2f, animator.GetFloat(Spin));
        // Setting an unknown parameter is ignored, and reading it gives 0.
        animator.SetFloat(Animator.Hash("Unknown"), 2f);
        Assert.Equal(0f, animator.GetFloat(Animator.Hash("Unknown")));
    }

    [Fact]
    public void A_layer_covers_the_one_below_by_its_weight_and_a_parameter_can_be_the_time()
    {
        var controller = new AnimatorController().Float("Spin");
        controller.Layer("Base").State("Still", Hold("still", 10f));
        controller.Layer("Over", weight: 0f).State("Turn",
            new Clip().Curve(Gauge.SetAmount, Curve.Linear(0f, 0f, 2f, 100f), Gauge.GetAmount)).Follow("Spin");
        var (animator, gauge) = Make(controller);

        // Spin stands for the share of the clip and not for seconds: 0.5 is one second into two,
        // where the curve is at 50. At weight 0 the lower layer's 10 shows alone, and at weight
        // 0.5 the result is 10 + (50 - 10) * 0.5 = 30.
        animator.SetFloat(Spin, 0.5f);
        _host.Step();
        Assert.Equal(10f, gauge.amount);
        animator.SetLayerWeight(animator.GetLayerIndex("Over"), 0.5f);
        _host.Step();
        Assert.Equal(30f, gauge.amount);
    }

    [Fact]
    public void Copies_of_a_template_share_the_controller_and_run_for_themselves()
    {
        SceneObject template;
        // The template is built inside this scope, and the copies are made after it has closed.
        using (TemplateScope.Open())
        {
            template = new SceneObject("button", typeof(Animator));
            new SceneObject("needle", template.Transform, typeof(Gauge));
            var controller = new AnimatorController();
            controller.Layer("Base").State("Turn", new Clip("turn", loop: true)
                .Curve("needle", Channels.Rotation, Curve.Constant(0f), Curve.Constant(0f), Curve.Linear(0f, 0f, 1f, 90f))
                .Event<Animator>(0.5f, static a => a.SceneObject.Name += "!"));
            template.Get<Animator>()!.Controller = controller;
        }
        SceneObject a = SceneObject.Instantiate(template), b = SceneObject.Instantiate(template);
        Assert.Same(a.Get<Animator>()!.Controller, b.Get<Animator>()!.Controller);

        b.SetActive(false);
        // Three quarters of a second turn the needle of a by 67.5 degrees and pass the event at
        // 0.5 once. The hidden b stays at 0 and keeps its name.
        _host.Step(3, 0.25);

        Assert.Equal(67.5f, a.Transform.GetChild(0).LocalEuler.Z, 1e-3f);
        Assert.Equal(0f, b.Transform.GetChild(0).LocalEuler.Z);
        Assert.Equal(("button!", "button"), (a.Name, b.Name));
    }

    private sealed class Recorder(List<string> calls) : AnimatorBehaviour
    {
        protected override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) => calls.Add("enter");
        protected override void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer) => calls.Add("update");
        protected override void OnStateExit(Animator animator, AnimatorStateInfo state, int layer) => calls.Add("exit");
    }

    [Fact]
    public void What_belongs_to_a_state_runs_until_it_has_faded_away()
    {
        var calls = new List<string>();
        var controller = new AnimatorController();
        var layer = controller.Layer("Base");
        layer.State("A").With(new Recorder(calls));
        // B carries no recorder, so all four calls come from A. Its exit must wait until B has
        // faded in, with updates before it.
        layer.State("B");
        var (animator, _) = Make(controller);

        animator.Update(0.1f);
        animator.CrossFade("B", 0.5f);
        animator.Update(0.25f);
        animator.Update(0.25f);
        animator.Update(0.25f);

        Assert.Equal(["enter", "update", "update", "exit"], calls);
    }

    [Fact]
    public void A_constraint_follows_its_sources_by_their_weights()
    {
        var prop = new SceneObject("prop").Add<TransformConstraint>();
        Transform a = new SceneObject("a").Transform, b = new SceneObject("b").Transform;
        (a.Position, b.Position) = (new Vector3(0f, 2f, 0f), new Vector3(4f, 2f, 0f));
        prop.Transform.Position = Vector3.One;
        // Without sources the constraint leaves the position as it is.
        _host.Step();
        Assert.Equal(Vector3.One, prop.Transform.Position);

        prop.SetSource(0, new TransformConstraint.Source(a));
        // The first source has weight 1, so X is (0 * 1 + 4 * 3) / 4 = 3.
        prop.SetSource(1, new TransformConstraint.Source(b, 3f));
        _host.Step();
        Assert.Equal(new Vector3(3f, 2f, 0f), prop.Transform.Position);
    }
}
