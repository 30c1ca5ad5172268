namespace Brenko.Utility;

/// <summary>The window of a growing list, for code that does not care what it holds.</summary>
public interface IGrowingList
{
    IntRange ActiveRange { get; }

    int Count { get; }
}
