// Engine, pools and hooks are static state of one thread: within a process tests run one after the other.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
[assembly: TestFramework(typeof(Zelk.Tests.Runner.ParallelTestFramework))]
