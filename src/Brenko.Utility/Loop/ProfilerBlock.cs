namespace Brenko.Utility;

/// <summary>
/// Names a stretch of per-frame work for whoever measures it. As it stands it does nothing and costs nothing.
/// </summary>
public sealed class ProfilerBlock : IDisposable
{
    private ProfilerBlock()
    {
    }

    public static ProfilerBlock? Start(string name, EngineObject? context = null) => null;

    public void Dispose()
    {
    }
}
