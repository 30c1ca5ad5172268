/*
 * Lets callers count, search and clear sections without knowing their kind.
 */
namespace Zelk.Chart;

public interface INoteSectionArray
{
    int Count { get; }

    int GetSectionIndexForNote(int noteIndex);

    void Clear();
}
