/*
 * Hands each test collection to a worker process and passes its results on as if they had been run
 * here. The Executor chooses between this process and the workers, the Runner starts xunit's own
 * assembly run with a Workers context, and that run calls RunTestCollection for each collection.
 * Workers that finished cleanly wait in a shared bag for the next collection and are disposed at
 * the end.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

namespace Zelk.Tests.Runner;

/// <summary>
/// Runs test classes beside each other in processes of their own, since engine, pools and hooks are static state of one
/// thread. A single class stays in this process, where a debugger finds it; so does everything with `-parallelMode none`.
/// </summary>
public sealed class ParallelTestFramework : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        new Executor(new XunitTestAssembly(assembly, null));

    private sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(IReadOnlyCollection<IXunitTestCase> cases, IMessageSink results,
            ITestFrameworkExecutionOptions options, CancellationToken cancelled)
        {
            // What counts is the number of collections: several classes in one collection would
            // gain nothing from workers and stay here too.
            if (Debugger.IsAttached || options.ParallelMode() == ParallelMode.None ||
                cases.DistinctBy(test => test.TestCollection.UniqueID).Count() < 2)
            {
                await base.RunTestCases(cases, results, options, cancelled);
                return;
            }
            await using var workers = new Workers(TestAssembly, cases, results, options, cancelled);
            await new Runner().RunAll(workers);
        }
    }

    private sealed class Runner : XunitTestAssemblyRunner
    {
        public async Task RunAll(Workers workers)
        {
            // The context must be initialized before Run, which does not do so for a context made
            // outside.
            await workers.InitializeAsync();
            await Run(workers);
        }
    }

    private sealed class Workers(IXunitTestAssembly assembly, IReadOnlyCollection<IXunitTestCase> cases, IMessageSink results,
        ITestFrameworkExecutionOptions options, CancellationToken cancelled)
        : XunitTestAssemblyRunnerContext(assembly, cases, results, options, cancelled)
    {
        /// <summary>
        /// Collections run at the same time and share this bag, so it must stand concurrent access.
        /// A worker is taken out while in use and thus serves one collection at a time.
        /// </summary>
        private readonly ConcurrentBag<WorkerProcess> idle = [];

        /// <summary>
        /// Set regardless of the options; ParallelMode.None never gets here, as the Executor deals
        /// with it.
        /// </summary>
        public override ParallelMode ParallelMode => ParallelMode.Collections;

        /// <summary>A test that ends its process, or never ends, fails; the others of its class run without it.</summary>
        public override async ValueTask<RunSummary> RunTestCollection(IXunitTestCollection collection,
            IReadOnlyCollection<IXunitTestCase> cases)
        {
            var summary = new RunSummary();
            var left = cases.ToList();
            while (left.Count > 0)
            {
                var worker = idle.TryTake(out var rested) ? rested : new WorkerProcess(ExecutionOptions);
                // Messages are held back until the worker has ended well. If A passes and B ends
                // the process, what was said of A is dropped, B fails, and A runs again with C in
                // another worker, so A is reported once.
                List<IMessageSinkMessage> messages = [];
                string? end = null;
                try
                {
                    end = await worker.Run(left, messages, CancellationTokenSource.Token);
                }
                finally
                {
                    // Only a worker without a reported end, not large and not cancelled is used
                    // again.
                    if (end is null && !worker.IsLarge && !CancellationTokenSource.IsCancellationRequested)
                        idle.Add(worker);
                    else
                        worker.Dispose();
                }
                if (end is null)
                {
                    summary.Aggregate(Tell(messages));
                    break;
                }
                // The test that started last is the one that was running. If none had started, no
                // single test can be blamed, so all that are left fail and the loop ends.
                var last = messages.OfType<ITestCaseStarting>().LastOrDefault()?.TestCaseUniqueID;
                var failed = left.FindAll(test => last is null || test.UniqueID == last);
                left.RemoveAll(failed.Contains);
                summary.Aggregate(XunitRunnerHelper.FailTestCases(MessageBus, CancellationTokenSource, failed,
                    new TestPipelineException(end), true, true, true));
            }
            return summary;
        }

        private RunSummary Tell(List<IMessageSinkMessage> messages)
        {
            var summary = new RunSummary();
            foreach (var message in messages)
            {
                // The totals come from the worker's closing message. Its assembly messages are not
                // passed on, since this process sends its own pair for the whole run. A false from
                // the bus means that the run should stop, so the others are cancelled.
                if (message is ITestAssemblyFinished all)
                    summary = new()
                    {
                        Total = all.TestsTotal, Failed = all.TestsFailed, Skipped = all.TestsSkipped, NotRun = all.TestsNotRun
                    };
                else if (message is not ITestAssemblyStarting && !MessageBus.QueueMessage(message))
                    CancellationTokenSource.Cancel();
            }
            return summary;
        }

        public override async ValueTask DisposeAsync()
        {
            // Workers not in the bag were already disposed after their last collection.
            foreach (var worker in idle)
                worker.Dispose();
            await base.DisposeAsync();
        }
    }
}
