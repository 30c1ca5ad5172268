/*
 * Checks when work hooked into the frame runs: the earliest and latest hooks, actions and routines
 * posted to the Dispatcher, and waits on a thread. Handlers append words to one shared list while
 * the host steps frames, and the tests compare that list. Nothing posted is expected to run before
 * the next step.
 */
using System.Collections;

namespace Zelk.Tests.Utility;

public sealed class FrameHookTests : IDisposable
{
    /// <summary>
    /// Static, so that the nested component and static local functions can reach it. It outlives
    /// each test instance, which is why the constructor clears it.
    /// </summary>
    private static readonly List<string> _calls = [];
    private readonly TestHost _host = new();

    public FrameHookTests() => _calls.Clear();

    public void Dispose() => _host.Dispose();

    private sealed class Worker : Component
    {
        protected override void OnUpdate() => _calls.Add("update");
        protected override void OnLateUpdate() => _calls.Add("late update");
    }

    [Fact]
    public void The_hooks_stand_at_both_ends_of_the_frame()
    {
        // The hooks are added in the reverse of their expected order, so the result cannot come
        // from the order of subscription.
        LatestExecutionOrder.OnLateUpdate += () => _calls.Add("latest late");
        LatestExecutionOrder.OnUpdate += () => _calls.Add("latest");
        EarliestExecutionOrder.OnUpdate += () => _calls.Add("earliest");
        new SceneObject("worker").Add<Worker>();
        _host.Step();
        Assert.Equal(["earliest", "update", "latest", "late update", "latest late"], _calls);
    }

    [Fact]
    public void Changes_during_a_raise_count_from_the_next_one()
    {
        // First removes itself and one of the two Second entries, yet the current raise still
        // calls all three. The next raise has one Second and the newly added handler.
        EarliestExecutionOrder.OnUpdate += First;
        EarliestExecutionOrder.OnUpdate += Second;
        EarliestExecutionOrder.OnUpdate += Second;
        _host.Step();
        Assert.Equal(["first", "second", "second"], _calls);
        _calls.Clear();
        _host.Step();
        Assert.Equal(["second", "third"], _calls);

        static void First()
        {
            _calls.Add("first");
            EarliestExecutionOrder.OnUpdate -= First;
            EarliestExecutionOrder.OnUpdate -= Second;
            EarliestExecutionOrder.OnUpdate += static () => _calls.Add("third");
        }

        static void Second() => _calls.Add("second");
    }

    [Fact]
    public void Posted_work_runs_once_in_order_and_outlives_a_failure()
    {
        _host.ExpectErrors();
        Dispatcher.RunOnMainThread(() =>
        {
            _calls.Add("one");
            // Work posted by running work waits for the next frame; otherwise an action that
            // reposts itself would never let the frame end.
            Dispatcher.RunOnMainThread(() => _calls.Add("later"));
        });
        Dispatcher.RunOnMainThread(() => throw new InvalidOperationException("broken"));
        var poster = new Thread(() => Dispatcher.RunOnMainThread(() => _calls.Add("two")));
        poster.Start();
        // Joining ensures that "two" is queued before the step and after the failing action, so
        // its running shows that the exception did not stop the queue.
        poster.Join();
        Assert.Empty(_calls);
        _host.Step();
        Assert.Equal(["one", "two"], _calls);
        _host.Step(2);
        Assert.Equal(["one", "two", "later"], _calls);
        Assert.Contains("broken", Assert.Single(_host.Errors));
    }

    [Fact]
    public void Posted_routines_share_one_object()
    {
        Dispatcher.Initialize();
        Dispatcher.RunOnMainThread(Count());
        Dispatcher.RunOnMainThread(Count());
        _host.Step(2);
        Assert.Single(Scene.Roots);
        // Both routines run to their yield before either resumes a frame later, so they interleave
        // instead of running one after the other.
        Assert.Equal(["start", "start", "end", "end"], _calls);

        static IEnumerator Count()
        {
            _calls.Add("start");
            yield return null;
            _calls.Add("end");
        }
    }

    [Fact]
    public void A_routine_waits_for_a_thread()
    {
        using var gate = new ManualResetEventSlim();
        var wait = new ThreadedAction(gate.Wait).WaitForComplete();
        // The thread cannot finish while the gate is closed, so this holds however the threads are
        // scheduled. After opening, the end is polled for up to ten seconds.
        Assert.True(wait.MoveNext());
        gate.Set();
        Assert.True(SpinWait.SpinUntil(() => !wait.MoveNext(), 10_000));
    }
}
