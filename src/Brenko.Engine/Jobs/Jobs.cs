namespace Brenko.Engine;

/// <summary>
/// Work beside the frame, in chains: a job starts when the one before it has ended, and sees all that it wrote.
/// Scheduling allocates nothing once as many jobs have been on their way at the same time before.
/// </summary>
public static class Jobs
{
    public static JobHandle Schedule<T>(in T job, JobHandle after = default) where T : struct, IJob
    {
        var record = JobPool<SingleJob<T>>.Take();
        record.Job = job;
        return record.Start(after);
    }

    /// <summary>Runs the job for every index below the count; threads take so many indexes at a time.</summary>
    public static JobHandle ScheduleParallel<T>(in T job, int count, int batch, JobHandle after = default)
        where T : struct, IParallelJob
    {
        var record = JobPool<ParallelJob<T>>.Take();
        record.Prepare(job, count, batch);
        return record.Start(after);
    }

    /// <summary>Completed when both are.</summary>
    public static JobHandle Combine(JobHandle a, JobHandle b)
    {
        if (a.IsCompleted) return b;
        return b.IsCompleted ? a : JobPool<Junction>.Take().Start(a, b);
    }

    private sealed class SingleJob<T> : JobRecord where T : struct, IJob
    {
        public T Job;

        public override void Execute()
        {
            try
            {
                Job.Run();
            }
            catch (Exception e)
            {
                Fail(e);
            }
            Job = default;
            End();
        }

        protected override void Recycle() => JobPool<SingleJob<T>>.Return(this);
    }

    private sealed class ParallelJob<T> : JobRecord where T : struct, IParallelJob
    {
        private T _job;
        private int _count, _batch, _next, _threads;

        public void Prepare(in T job, int count, int batch)
        {
            _job = job;
            _count = count;
            _batch = Math.Max(batch, 1);
            _next = 0;
        }

        public override void Execute()
        {
            try
            {
                for (int from; (from = Interlocked.Add(ref _next, _batch) - _batch) < _count;)
                    for (int i = from, end = Math.Min(from + _batch, _count); i < end; i++) _job.Run(i);
            }
            catch (Exception e)
            {
                Fail(e);
            }
            if (Interlocked.Decrement(ref _threads) > 0) return;
            _job = default;
            End();
        }

        protected override void Enqueue()
        {
            var batches = (_count + _batch - 1) / _batch;
            var threads = _threads = Numbers.Clamp(batches, 1, Environment.ProcessorCount);
            for (var i = 0; i < threads; i++) base.Enqueue();
        }

        protected override void Recycle() => JobPool<ParallelJob<T>>.Return(this);
    }

    /// <summary>Has nothing to do: it ends when both that it waits for have ended.</summary>
    private sealed class Junction : JobRecord
    {
        public override void Execute() => End();

        protected override void Enqueue() => End();

        protected override void Recycle() => JobPool<Junction>.Return(this);
    }
}
