namespace Zelk.Chart;

/// <summary>To which section a continuation note belongs.</summary>
public struct SectionContinuationBinding(int noteIndex)
{
    public int noteIndex = noteIndex;

    /// <summary>The note that starts the section; -1 while no section has claimed the continuation.</summary>
    public int boundToIndex = -1;
}
