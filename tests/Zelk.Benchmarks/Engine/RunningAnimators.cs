/*
 * Measures frames in which many animators play the same looping clip. All share one controller and
 * one curve, while each has its own child object for the clip to act on, found by the name "part".
 */
namespace Zelk.Benchmarks.Engine;

/// <summary>A frame with 100 animators, each moving, turning and scaling one child and writing a number.</summary>
[MemoryDiagnoser]
public class RunningAnimators
{
    private sealed class Gauge : Component
    {
        public float Amount;
    }

    [GlobalSetup]
    public void MakeScene()
    {
        StaticState.ResetAll();
        var controller = new AnimatorController("wheel").Bool("Held").Float("Spin").Trigger("Tapped");
        var layer = controller.Layer("Base");
        var wave = Curve.EaseInOut(0f, 0f, 1f, 1f);
        var idle = layer.State("Idle", new Clip("idle", loop: true)
            .Curve("part", Channels.Position, wave, wave, wave)
            .Curve("part", Channels.Rotation, wave, wave, wave)
            .Curve("part", Channels.Size, wave)
            .Curve<Gauge>("part", static (g, x) => g.Amount = x, wave));
        // Nothing here sets Held or Tapped, so the animators remain in Idle and these transitions
        // are only there to be checked.
        idle.To(layer.State("Held"), fade: 0.1f).When("Held");
        layer.Any.To(idle).When("Tapped");
        for (var i = 0; i < 100; i++)
        {
            var o = new SceneObject("wheel", typeof(Animator));
            new SceneObject("part", o.Transform, typeof(Gauge));
            o.Get<Animator>()!.Controller = controller;
        }
        // Takes the first frame of the new objects out of the measurement.
        FrameLoop.RunFrame();
    }

    [Benchmark]
    public void Frame() => FrameLoop.RunFrame();

    [GlobalCleanup]
    public void Close() => StaticState.ResetAll();
}
