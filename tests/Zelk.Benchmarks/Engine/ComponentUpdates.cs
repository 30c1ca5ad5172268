namespace Zelk.Benchmarks.Engine;

/// <summary>A frame of 10,000 components that have next to nothing to do: what the loop itself costs.</summary>
[MemoryDiagnoser]
public class ComponentUpdates
{
    private sealed class Counter : Component
    {
        public int Count;

        protected override void OnUpdate() => Count++;
    }

    [GlobalSetup]
    public void MakeComponents()
    {
        StaticState.ResetAll();
        for (var i = 0; i < 10_000; i++) new SceneObject("counter").Add<Counter>();
        FrameLoop.RunFrame();
    }

    [Benchmark]
    public void Frame() => FrameLoop.RunFrame();
}
