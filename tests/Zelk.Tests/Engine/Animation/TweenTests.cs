/*
 * Checks sequences of tweens, waits and calls, moved along by the host's steps. A sequence stands
 * still until Play, and can be paused, sped up, completed at once or killed, also through the
 * death of its owner. The tweens read and write local variables, so their progress can be compared
 * with exact numbers.
 */
namespace Zelk.Tests.Engine.Animation;

public sealed class TweenTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_sequence_waits_to_be_played_pauses_in_a_call_and_reads_each_start_when_its_turn_comes()
    {
        float x = 0f, y = 0f;
        var calls = new List<string>();
        var sequence = new Sequence();
        // The wait lasts until 0.5, x runs from 0.5 to 1.5, and y runs beside it until 1.0 without
        // adding length. The calls come at 1.5 and the last tween ends at 2.5.
        sequence.Wait(0.5f)
            .Append(new Tween(() => x, v => x = v, 10f, 1f, Ease.Linear))
            .Join(new Tween(() => y, v => y = v, 1f, 0.5f, Ease.Linear))
            .Call(() =>
            {
                calls.Add("middle");
                // The pause holds back even the next call, which is due at the same moment. The
                // last tween has not read its start yet, so it begins at 20.
                sequence.Pause();
                x = 20f;
            })
            .Call(() => calls.Add("resumed"))
            .Append(new Tween(() => x, v => x = v, 30f, 1f, Ease.Linear));
        sequence.Completed = () => calls.Add("first");
        // A second assignment takes the place of the first, so "first" must not be heard.
        sequence.Completed = () => calls.Add("done");
        Assert.Equal(2.5f, sequence.Duration);
        _host.Step(2, 0.25);
        Assert.Equal(0f, sequence.Time);

        sequence.Play();
        _host.Step(4, 0.25);
        Assert.Equal((5f, 1f), (x, y));
        _host.Step(4, 0.25);
        Assert.Equal(["middle"], calls);
        Assert.Equal(20f, x);

        sequence.Speed = 2f;
        sequence.Play();
        // At double speed a quarter second counts as half, which brings x midway from 20 to 30.
        _host.Step(1, 0.25);
        Assert.Equal(25f, x);
        _host.Step(2, 0.25);
        Assert.Equal(["middle", "resumed", "done"], calls);
        Assert.Equal(30f, x);
    }

    [Fact]
    public void Completing_makes_all_calls_and_killing_none()
    {
        var x = 0f;
        var calls = 0;
        // The sequences share x and calls, so the count must stay at 1 after the first has been
        // completed.
        Sequence Make() => new Sequence().Append(new Tween(() => x, v => x = v, 1f, 1f)).Call(() => calls++);

        Make().Complete();
        Assert.Equal((1f, 1), (x, calls));
        var killed = Make();
        killed.Play();
        killed.Kill();
        _host.Step(8, 0.25);
        Assert.Equal(1, calls);

        var owner = new SceneObject("owner");
        var orphan = Make();
        orphan.Owner = owner;
        orphan.Play();
        // Destroying the owner ends the sequence without its call, just as Kill does.
        EngineObject.DestroyNow(owner);
        _host.Step(8, 0.25);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_punch_swells_and_comes_back()
    {
        var button = new SceneObject("button").Transform;
        button.LocalScale = new Vector3(2f);
        Tweens.PunchScale(button, new Vector3(0.1f), 0.3f).Play();
        _host.Step(1, 0.05);
        // The punch adds up to 0.1 to a scale of 2, and after 0.35 s the scale must be exactly 2
        // again.
        Assert.InRange(button.LocalScale.X, 2.05f, 2.1f);
        _host.Step(6, 0.05);
        Assert.Equal(new Vector3(2f), button.LocalScale);
    }
}
