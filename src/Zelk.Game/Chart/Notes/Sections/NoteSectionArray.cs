namespace Zelk.Chart;

/// <summary>All sections of one kind, in the order of their first notes.</summary>
public sealed class NoteSectionArray<T> : INoteSectionArray where T : struct, INoteSection<T>
{
    public List<T> Sections { get; } = [];

    public int Count => Sections.Count;

    /// <summary>The section at an index; one with every field zero where there is none.</summary>
    public T this[int index] => (uint)index < (uint)Sections.Count ? Sections[index] : default;

    public void Clear() => Sections.Clear();

    public void AddSection(T section)
    {
        section.SectionIndex = Sections.Count;
        Sections.Add(section);
    }

    /// <summary>The last section that starts at or before the note, whether it reaches that far or not; else -1.</summary>
    public int GetSectionIndexForNote(int noteIndex) => Sections.BinarySearchIterative(new NoteIndexKey(noteIndex));

    public T? GetSection(int sectionIndex) => (uint)sectionIndex < (uint)Sections.Count ? Sections[sectionIndex] : null;

    public T? GetSectionForNote(int noteIndex) => GetSection(GetSectionIndexForNote(noteIndex));

    public T? GetSectionForExactNote(int noteIndex) =>
        GetSectionForNote(noteIndex) is { } section && section.FirstNoteIndex == noteIndex ? section : null;

    public T? GetSectionContainingNote(int noteIndex) =>
        GetSectionForNote(noteIndex) is { } section && noteIndex <= section.LastNoteIndex ? section : null;

    private readonly struct NoteIndexKey(int noteIndex) : ISearchKey<T>
    {
        public int CompareTo(ref T section) => noteIndex.CompareTo(section.FirstNoteIndex);
    }
}
