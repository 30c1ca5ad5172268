/*
 * Checks that jobs keep to their dependencies, that a failure reaches whoever completes the failed
 * job, and that repeated scheduling stops allocating. The small structs are the jobs; each holds a
 * reference to a list, an event or an array, through which a test sees or steers what runs.
 */
namespace Zelk.Tests.Engine;

public sealed class JobTests
{
    private struct Append : IJob
    {
        public List<int> To;
        public int Value;

        public readonly void Run() => To.Add(Value);
    }

    private struct Fail : IJob
    {
        public readonly void Run() => throw new InvalidOperationException("on purpose");
    }

    private struct Wait : IJob
    {
        public ManualResetEventSlim For;

        public readonly void Run() => For.Wait();
    }

    private struct Mark : IParallelJob
    {
        public int[] Marks;

        /// <summary>
        /// Indices may run on several threads at once. Counting instead of setting a flag also
        /// reveals an index that ran twice.
        /// </summary>
        public readonly void Run(int index) => Interlocked.Increment(ref Marks[index]);
    }

    [Fact]
    public void Chain_runs_in_order_and_shows_what_it_wrote()
    {
        var list = new List<int>();
        JobHandle last = default;
        // Each job depends on the one before, and the first on the default handle, which counts as
        // completed. The chain also keeps two threads from calling Add on the list together, which
        // List does not allow.
        for (var i = 0; i < 2000; i++) last = Jobs.Schedule(new Append { To = list, Value = i }, last);
        last.Complete();
        Assert.True(last.IsCompleted);
        Assert.Equal(Enumerable.Range(0, 2000), list);
    }

    [Fact]
    public void Junction_waits_for_both()
    {
        using var first = new ManualResetEventSlim();
        using var second = new ManualResetEventSlim();
        // Each job blocks on an event of its own, so the test decides which one ends first.
        var a = Jobs.Schedule(new Wait { For = first });
        var b = Jobs.Schedule(new Wait { For = second });
        var marks = new int[1000];
        var both = Jobs.ScheduleParallel(new Mark { Marks = marks }, marks.Length, 7, Jobs.Combine(a, b));
        first.Set();
        a.Complete();
        // One of the two is done, yet the parallel job must not have begun: index 0 is still
        // unmarked.
        Assert.False(both.IsCompleted);
        Assert.Equal(0, marks[0]);
        second.Set();
        both.Complete();
        Assert.All(marks, static m => Assert.Equal(1, m));
        Assert.True(Jobs.Combine(a, default).IsCompleted);
        Assert.True(default(JobHandle).IsCompleted);
        // A length of zero has no index to run and must still complete, not wait for ever.
        Jobs.ScheduleParallel(new Mark { Marks = marks }, 0, 1).Complete();
    }

    [Fact]
    public void Failed_job_tells_who_waits_and_stops_nobody()
    {
        using var host = new TestHost();
        host.ExpectErrors();
        var list = new List<int>();
        var failed = Jobs.Schedule(new Fail());
        // The dependent job runs although the one before it threw, and completing it throws
        // nothing. Only the handle of the failed job throws, while the log gets the error once.
        Jobs.Schedule(new Append { To = list }, failed).Complete();
        Assert.Single(list);
        Assert.Throws<InvalidOperationException>(failed.Complete);
        Assert.Contains("on purpose", Assert.Single(host.Errors));
    }

    [Fact]
    public void Steady_scheduling_allocates_nothing()
    {
        var marks = new int[100];
        void Frame()
        {
            JobHandle last = default;
            // One frame chains 20 parallel jobs, so each call of Frames schedules 2000.
            for (var i = 0; i < 20; i++) last = Jobs.ScheduleParallel(new Mark { Marks = marks }, 100, 50, last);
            last.Complete();
        }
        void Frames()
        {
            for (var i = 0; i < 100; i++) Frame();
        }
        // How many jobs are on their way at once is up to the machine: it is steady when that number has been seen.
        Assert.Equal(0, Allocation.OfSteady(Frames, times: 100));
    }
}
