namespace Brenko.Engine;

/// <summary>Work for another thread: a small value that carries all it needs.</summary>
public interface IJob
{
    void Run();
}
