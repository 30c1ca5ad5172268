/*
 * Marks and tests missing sections, and finds the array that holds a given section type.
 */
namespace Zelk.Chart;

public static class NoteSectionHelpers
{
    public static T CreateInvalid<T>() where T : struct, INoteSection => new() { SectionIndex = -1 };

    /// <summary>
    /// Only the sign of the index counts: a default section has index 0 and passes, so absence
    /// needs -1 or null.
    /// </summary>
    public static bool IsValid<T>(this T section) where T : struct, INoteSection => section.SectionIndex >= 0;

    public static bool IsValid<T>(this T? section) where T : struct, INoteSection =>
        section is { } value && value.SectionIndex >= 0;

    /// <summary>
    /// The empty section serves only to pick the array; the type argument alone decides.
    /// </summary>
    public static NoteSectionArray<T> GetSections<T>(this PlayableNoteData noteData) where T : struct, INoteSection<T> =>
        default(T).GetSectionArrayForNoteData(noteData);

    public static IntRange GetIndexRange(this INoteSectionArray? array) => new(0, array?.Count ?? 0);
}
