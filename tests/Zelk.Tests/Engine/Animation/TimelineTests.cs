/*
 * Checks what a timeline shows at a given time and how it runs by itself. Some tests set the
 * player's time and call Evaluate, which needs no visible object. Others let the host's steps
 * carry the player along, which needs its object to be shown. Results are read from gauges,
 * materials, transforms and a list of the signals heard.
 */
namespace Zelk.Tests.Engine.Animation;

public sealed class TimelineTests : IDisposable
{
    private static readonly int AlphaId = ShaderIds.Of("_Alpha");

    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The amount climbs by 50 a second until 2 s, so 1.5 s gives 75, and 3 s, past the last key,
    /// still gives 100. The wheel starts at 1 s and is at 45 degrees half a second later. At 3 s it
    /// keeps its 90, while the light is off again.
    /// </summary>
    [Theory]
    [InlineData(0.0, 0f, 0f, 0, 0f, false)]
    [InlineData(0.5, 25f, 0.25f, 0, 0f, false)]
    [InlineData(1.0, 50f, 0.5f, 1, 0f, true)]
    [InlineData(1.5, 75f, 0.75f, 1, 45f, true)]
    [InlineData(3.0, 100f, 1f, 2, 90f, false)]
    public void Any_time_shows_exactly_its_values_hidden_or_not(
        double time, float amount, float alpha, int state, float angle, bool active)
    {
        var root = new SceneObject("root", typeof(Gauge), typeof(MeshRenderer), typeof(TimelinePlayer));
        // The object stays hidden for the whole test, so the values come from Evaluate and not
        // from playing.
        root.SetActive(false);
        var wheel = new SceneObject("wheel", root.Transform, typeof(Animator));
        var light = new SceneObject("light", root.Transform);
        var controller = new AnimatorController();
        controller.Layer("Base").State("Idle");
        controller.Layer("Turn").State("Turn", new Clip().Curve(Channels.Rotation, Curve.Constant(0f), Curve.Constant(0f),
            Curve.Linear(0f, 0f, 1f, 90f)));
        wheel.Get<Animator>()!.Controller = controller;
        var timeline = new Timeline();
        timeline.Clips().Add(new Clip()
            .Curve(Gauge.SetAmount, Curve.Linear(0f, 0f, 2f, 100f))
            .Curve<Gauge>(static (g, x) => g.state = (int)x, Curve.Steps((0f, 0f), (1f, 1f), (2f, 2f)))
            .Curve(Channels.Material("_Alpha"), Curve.Linear(0f, 0f, 2f, 1f)));
        timeline.Control("wheel").Run(1.0, 2.0, "Turn");
        timeline.Activation("light").Show(1.0, 2.0);
        var player = root.Get<TimelinePlayer>()!;
        player.Asset = timeline;
        var gauge = root.Get<Gauge>()!;

        // Each time is reached from the start, from past the end and from the middle, so the
        // values must depend on the time and not on the way there.
        foreach (var way in (double[])[0.0, 3.0, 1.2])
        {
            player.Time = way;
            player.Evaluate();
            player.Time = time;
            player.Evaluate();

            Assert.Equal((amount, state), (gauge.amount, gauge.state));
            Assert.Equal(alpha, root.Get<MeshRenderer>()!.Material.GetFloat(AlphaId));
            Assert.Equal(angle, wheel.Transform.LocalEuler.Z, 1e-3f);
            Assert.Equal(active, light.ActiveSelf);
        }
        // Three ways with two evaluations each make 6: the gauge is told once per evaluation,
        // though two curves write to it.
        Assert.Equal(6, gauge.told);
    }

    [Fact]
    public void It_plays_when_its_object_is_shown_signals_on_the_way_and_stops()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        var heard = new List<string>();
        root.Add<SignalReceiver>().On("start", () => heard.Add("start")).On("bang", () => heard.Add("bang"));
        var player = root.Add<TimelinePlayer>();
        player.Asset = new Timeline { Duration = 1.0 };
        player.Asset.Signals().Give(0.0, "start").Give(0.6, "bang");
        player.Stopped += _ => heard.Add("stopped");

        // A hidden player must neither move nor give signals.
        _host.Step(3, 0.25);
        Assert.Empty(heard);
        root.SetActive(true);
        // After half a second the signal at 0.0 has been given, and the one at 0.6 is still to
        // come.
        _host.Step(2, 0.25);
        Assert.Equal(["start"], heard);
        Assert.Equal(0.5, player.Time, 1e-6);
        // The next two steps pass 0.6 and reach the end at 1.0, where the player stops and keeps
        // its time.
        _host.Step(2, 0.25);
        Assert.Equal(["start", "bang", "stopped"], heard);
        Assert.Equal((false, 1.0), (player.IsPlaying, player.Time));

        // Showing the object again starts from the beginning. The second time it is hidden halfway
        // through, and one step later the time is 0.25 and not 0.75.
        root.SetActive(false);
        root.SetActive(true);
        _host.Step(2, 0.25);
        root.SetActive(false);
        root.SetActive(true);
        _host.Step(1, 0.25);
        Assert.Equal(0.25, player.Time, 1e-6);
    }

    [Fact]
    public void It_holds_its_end_when_told_so()
    {
        var player = new SceneObject("root").Add<TimelinePlayer>();
        (player.Asset, player.End) = (new Timeline { Duration = 0.5 }, TimelinePlayer.Ends.Hold);
        // The steps make 1.25 s, well past the end. The time stays at 0.5 and the player still
        // counts as playing, unlike one that stops.
        _host.Step(5, 0.25);
        Assert.Equal((0.5, true), (player.Time, player.IsPlaying));
    }

    [Fact]
    public void A_child_track_writes_over_its_parent_unless_it_is_muted()
    {
        var root = new SceneObject("root", typeof(TimelinePlayer));
        var other = new SceneObject("other", typeof(Gauge)).Get<Gauge>()!;
        var timeline = new Timeline();
        var track = timeline.Clips(null, "Layout").Add(new Clip().Curve(Gauge.SetAmount, Curve.Constant(1f)));
        var child = track.AddChild(new ClipTimelineTrack("", "PortraitOverride"))
            .Add(new Clip().Curve(Gauge.SetAmount, Curve.Constant(2f)));
        var player = root.Get<TimelinePlayer>()!;
        player.Asset = timeline;
        // The parent alone is bound. The child has no binding of its own and must write to the
        // same gauge, after its parent, so 2 wins over 1.
        player.SetBinding(timeline.Find("Layout")!, other);

        player.Evaluate();
        Assert.Equal(2f, other.amount);
        child.Muted = true;
        // The graph is rebuilt after the muting and before the next evaluation, which then shows
        // the parent's value.
        player.RebuildGraph();
        player.Evaluate();
        Assert.Equal(1f, other.amount);
    }
}
