/*
 * Registers a template that is built by code, makes two copies of it and checks that each acts on
 * its own objects. The template ties a timeline, a signal receiver, particles and a constraint
 * together, so a link that still led to the template would show in the results. One copy is hidden
 * while time passes, which shows that the other runs alone.
 */
namespace Zelk.Tests.Engine.Animation;

public sealed class TemplateTests : IDisposable
{
    private const string Id = "00000000000000000000000000000009";

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    private sealed class Listener : Component
    {
        public int Heard;

        public void Hear() => Heard++;

        /// <summary>
        /// Ten for the end and one for the signal let a single number tell both apart: 11 means one
        /// of each.
        /// </summary>
        public void HearEnd(TimelinePlayer player) => Heard += 10;
    }

    private static SceneObject Build()
    {
        var root = new SceneObject("show", typeof(Listener), typeof(SignalReceiver), typeof(TimelinePlayer));
        var listener = root.Get<Listener>()!;
        root.Get<SignalReceiver>()!.On("now", listener.Hear);
        var spark = new SceneObject("sparks", root.Transform, typeof(ParticleSystem), typeof(TransformConstraint), typeof(TrailRenderer));
        var particles = spark.Get<ParticleSystem>()!;
        (particles.RateOverTime, particles.StartLifetime, particles.StartColor) = (0f, 5f, new Color(1f, 0f, 0f));
        particles.Shape.arc = 90f;
        particles.Bursts.Add(new ParticleBurst(0f, 3, 3));
        particles.ColorOverLifetime = new Gradient(Color.White, Color.Black);
        spark.Get<TransformConstraint>()!.SetSource(0, new TransformConstraint.Source(root.Transform));

        var timeline = new Timeline("show") { Duration = 0.5 };
        timeline.Signals().Give(0.25, "now");
        var player = root.Get<TimelinePlayer>()!;
        (player.Asset, player.End) = (timeline, TimelinePlayer.Ends.Stop);
        player.SetBinding(timeline.Clips(null, "moved").Add(new Clip().Curve(Channels.X, Curve.Linear(0f, 0f, 0.5f, 1f))), spark);
        player.Stopped += listener.HearEnd;
        return root;
    }

    [Fact]
    public void A_copy_keeps_all_that_its_template_says_and_acts_for_itself()
    {
        var warnings = new List<string>();
        // Listening starts before the template is built and copied, so warnings from those steps
        // are caught as well.
        Log.Written += (level, text) =>
        {
            if (level != LogLevel.Info) warnings.Add(text);
        };
        ContentStore.AddTemplate("a", "show", Id, Build);
        var template = ContentStore.Load<SceneObject>(Id)!;
        SceneObject a = SceneObject.Instantiate(template), b = SceneObject.Instantiate(template, new Vector3(0f, 3f, 0f), Quaternion.Identity);
        b.SetActive(false);

        // Three steps make 0.75 s, past the signal at 0.25 and the end at 0.5.
        _host.Step(3, 0.25);

        Assert.Empty(warnings);
        Assert.Equal((11, 0), (a.Get<Listener>()!.Heard, b.Get<Listener>()!.Heard));
        var sparks = a.FindInDescendants<ParticleSystem>()!;
        Assert.Equal((3, 90f), (sparks.ParticleCount, sparks.Shape.arc));
        // The source was the template's root and must now be the copy's.
        Assert.Same(a.Transform, sparks.SceneObject.Get<TransformConstraint>()!.GetSource(0).transform);
        b.SetActive(true);
        _host.Step(1, 0.25);
        // b was hidden until now, and its sparks must be found at its own place, at height 3.
        Assert.Equal(b.Transform.Position, b.Transform.GetChild(0).Position);
        Assert.Equal(0, template.Get<Listener>()!.Heard);
    }
}
