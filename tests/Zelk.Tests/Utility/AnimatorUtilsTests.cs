/*
 * Checks the cached writing of animator parameters and the state behaviours that drive them. Make
 * builds a controller with two layers, hangs the given behaviours on the Idle state and wraps the
 * animator in an AnimatorCache. The first test writes through the cache directly; the second sets
 * a source parameter and lets one frame of chosen length move the targets.
 */
namespace Zelk.Tests.Utility;

public sealed class AnimatorUtilsTests : IDisposable
{
    private static readonly int Held = Animator.Hash("Held"), HeldAmount = Animator.Hash("HeldAmount");
    private static readonly int State = Animator.Hash("State"), StateAmount = Animator.Hash("StateAmount");
    private static readonly int GlobalTime = Animator.Hash("GlobalTime");

    private readonly TestHost _host = new();
    private readonly AnimatorController _controller = new AnimatorController()
        .Bool("Held").Float("HeldAmount").Int("State").Float("StateAmount", 7f).Float("GlobalTime");

    public void Dispose() => _host.Dispose();

    private AnimatorCache Make(params AnimatorBehaviour[] behaviours)
    {
        var state = _controller.Layer("Base").State("Idle");
        // Starts at weight 0, so any weight measured later comes from the behaviour.
        _controller.Layer("Extra", 0f);
        foreach (var behaviour in behaviours) state.With(behaviour);
        var animator = new SceneObject("o").Add<Animator>();
        animator.Controller = _controller;
        return new AnimatorCache(animator);
    }

    [Fact]
    public void Parameters_are_written_when_declared_and_changed()
    {
        var cache = Make();
        var animator = cache.animator!;
        Assert.Equal([HeldAmount, StateAmount, GlobalTime], cache.FloatParameters!);

        cache.SetBoolIfNeeded(Held, true, alsoSetFloat: true);
        animator.SetFloat(HeldAmount, 0.25f);
        cache.SetBoolIfNeeded(Held, true, alsoSetFloat: true);
        // The bool was already true, yet its float twin is written again: 0.25 returns to 1. The
        // integer below differs, as its twin is written only when the integer changes.
        Assert.Equal(1f, animator.GetFloat(HeldAmount));

        Assert.True(cache.SetIntegerIfNeeded(State, 2, alsoSetFloat: true));
        animator.SetFloat(StateAmount, 0.25f);
        Assert.False(cache.SetIntegerIfNeeded(State, 2, alsoSetFloat: true));
        Assert.Equal(0.25f, animator.GetFloat(StateAmount));

        // Small changes are skipped: 0.0005 away from 0.25 is not written, 0.002 is. State is an
        // integer, so a float write to it is refused.
        Assert.False(cache.SetFloatIfNeeded(StateAmount, 0.2505f));
        Assert.True(cache.SetFloatIfNeeded(StateAmount, 0.252f));
        Assert.False(cache.SetFloatIfNeeded(State, 5f));

        cache.ResetParameters();
        // Back to the declared defaults, which is 7 for StateAmount and not zero.
        Assert.Equal((false, 0, 7f), (animator.GetBool(Held), animator.GetInt(State), animator.GetFloat(StateAmount)));
        Assert.True(AnimatorUtils.IsState(animator, Animator.Hash("Idle")));
        Assert.True(AnimatorUtils.IsState(null, 0));
        // A default cache has no animator and must take the call without throwing.
        default(AnimatorCache).SetBoolIfNeeded(Held, true);
    }

    [Theory]
    [InlineData(1.0 / 60.0, 0.1f)]
    [InlineData(0.05, 0.19f)]
    [InlineData(0.11, 0f)]
    public void A_parameter_follows_another(double seconds, float expected)
    {
        var cache = Make(
            new LerpAnimatorParameter { sourceParameter = "Held", driveParameter = "HeldAmount" },
            new LerpAnimatorParameter { sourceParameter = "Held", driveParameter = "Extra", driveLayerWeight = true },
            new GlobalTimeAnimBehaviour { scale = 0.5f });
        cache.animator!.SetBool(Held, true);

        _host.Step(1, seconds);

        // A sixtieth of a second closes a tenth of the gap. 0.05 seconds closes it twice, 1 - 0.9
        // * 0.9 = 0.19, and a frame of 0.11 seconds moves nothing.
        Assert.Equal(expected, cache.animator.GetFloat(HeldAmount), 1e-4f);
        Assert.Equal(expected, cache.animator.GetLayerWeight(1), 1e-4f);
        Assert.Equal((float)(Clock.UnscaledNow * 0.5 % 1.0), cache.animator.GetFloat(GlobalTime));
    }
}
