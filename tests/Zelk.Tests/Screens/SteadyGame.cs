using System.Reflection;

namespace Zelk.Tests.Screens;

/// <summary>
/// Makes the game draw the same picture on every run: no step of a frame begins before all work beside it is done, and chance
/// begins anew with each frame. Pass <see cref="Begin"/> to a game as what is to be prepared.
/// </summary>
internal static class SteadyGame
{
    private const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic;

    private static readonly FieldInfo ChanceOfParticles = typeof(ParticleSystem).GetField("_random", Hidden)!;

    private static readonly ManualResetEventSlim IsIdle = new();

    public static void Begin()
    {
        ContentStore.ReadsInBackground = false;
        // A single worker beside the test does one thing after the other, so that its last one tells when all are done.
        var workers = Thread.CurrentThread.IsThreadPoolThread ? 2 : 1;
        Assert.True(ThreadPool.SetMinThreads(workers, 1) && ThreadPool.SetMaxThreads(workers, 1), "Set DOTNET_PROCESSOR_COUNT=1.");
        FrameLoop.Add(FramePhase.Time, BeginChance);
        foreach (var phase in Enum.GetValues<FramePhase>()) FrameLoop.Add(phase, FinishWork);
    }

    /// <summary>Lets all particles come anew, by a chance that is known.</summary>
    public static void RenewParticles()
    {
        var all = new List<ParticleSystem>();
        foreach (var root in Scene.Roots)
        {
            root.SceneObject.GetAllInDescendants(all);
            foreach (var system in all)
            {
                ChanceOfParticles.SetValue(system, new Random(1));
                system.Clear(withChildren: false);
            }
        }
    }

    private static void FinishWork()
    {
        // What is done may have asked for more.
        var done = ThreadPool.CompletedWorkItemCount;
        for (var calm = 0; calm < 3; calm++)
        {
            IsIdle.Reset();
            ThreadPool.QueueUserWorkItem(static _ => IsIdle.Set());
            IsIdle.Wait();
            var before = done;
            done = ThreadPool.CompletedWorkItemCount;
            if (done > before + 1) calm = 0;
        }
    }

    /// <summary>The runtime has a seed only for generators of one's own, and the game asks the common one.</summary>
    private static void BeginChance()
    {
        _ = Random.Shared.Next();
        var common = Random.Shared.GetType().GetField("t_random", Hidden)!.GetValue(null)!;
        for (var i = 0; i < 4; i++) common.GetType().GetField($"_s{i}", Hidden)!.SetValue(common, (ulong)(Clock.Frame * 4 + i + 1) * 0x9E3779B97F4A7C15);
    }
}
