namespace Brenko.Engine;

/// <summary>Work that falls into parts which several threads do at the same time, in no particular order.</summary>
public interface IParallelJob
{
    void Run(int index);
}
