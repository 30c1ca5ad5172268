/*
 * Describes the faults that building the sections and the search for overlaps can find in a chart.
 * The builders hand an info to AddInvalidNoteIndex, which files it under the note's index;
 * GetFault later reads its Reason, while GetDescription puts together a longer text on demand.
 * Infos without data of their own are shared through Default, and only the overlap carries state.
 */
using System.Text;

namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    /// <summary>Why a note cannot be played as it stands, in words for whoever wrote the chart.</summary>
    public interface IInvalidNoteInfo
    {
        /// <summary>For players, in their language.</summary>
        TranslationReference Reason { get; }

        /// <summary>
        /// Notes are looked up by index at the time of the call, so the data must still be the
        /// build in which the fault was found.
        /// </summary>
        string GetDescription(int invalidNoteIndex, PlayableNoteData noteData);
    }

    /// <summary>The note stands where others do.</summary>
    public sealed class OverlappingNotesInfo : IInvalidNoteInfo
    {
        /// <summary>
        /// Indexes after the faulty note only: FindOverlappingNotes looks forward, so a pair is
        /// reported once, at its earlier note.
        /// </summary>
        public readonly List<int> otherNotes = [];

        public TranslationReference Reason => Strings.NoteFault_Overlaps;

        public string GetDescription(int invalidNoteIndex, PlayableNoteData noteData)
        {
            var text = new StringBuilder("Overlapping Note ").Append(noteData.GetNoteDescription(invalidNoteIndex));
            foreach (var other in otherNotes) text.Append("\nWith ").Append(noteData.GetNoteDescription(other));
            return text.ToString();
        }
    }

    public sealed class BeatLengthTooShortInfo : IInvalidNoteInfo
    {
        public static readonly BeatLengthTooShortInfo Default = new();

        public TranslationReference Reason => Strings.NoteFault_BeatTooShort;

        public string GetDescription(int invalidNoteIndex, PlayableNoteData noteData) =>
            noteData.GetNoteDescription(invalidNoteIndex) + " is too short";
    }

    /// <summary>
    /// Filed under the beat end itself, as there is no beat to name.
    /// </summary>
    public sealed class NoBeatStartInfo : IInvalidNoteInfo
    {
        public static readonly NoBeatStartInfo Default = new();

        public TranslationReference Reason => Strings.NoteFault_NoBeatStart;

        public string GetDescription(int invalidNoteIndex, PlayableNoteData noteData) =>
            noteData.GetNoteDescription(invalidNoteIndex) + " has no start";
    }

    public sealed class FreestyleSectionWithoutEndInfo : IInvalidNoteInfo
    {
        public static readonly FreestyleSectionWithoutEndInfo Default = new();

        public TranslationReference Reason => Strings.NoteFault_NoHoldEnd;

        public string GetDescription(int invalidNoteIndex, PlayableNoteData noteData) =>
            noteData.GetNoteDescription(invalidNoteIndex) + " has no end time";
    }

    public sealed class SpinSectionEndedJustBeforeColoredNoteInfo : IInvalidNoteInfo
    {
        public static readonly SpinSectionEndedJustBeforeColoredNoteInfo Default = new();

        public TranslationReference Reason => Strings.NoteFault_SpinEndsEarly;

        public string GetDescription(int invalidNoteIndex, PlayableNoteData noteData)
        {
            // The fault is filed under the first note where the spin ends, not under the spin, so
            // the spin has to be found through its section.
            var spin = noteData.SpinnerSections.GetSectionForNote(invalidNoteIndex).GetValueOrDefault();
            return noteData.GetNoteDescription(spin.FirstNoteIndex) +
                " ends just before a colored note, but not with that note.";
        }
    }
}
