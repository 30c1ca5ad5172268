/*
 * Derives the sections and lookups of the chart from its sorted notes. Rebuild empties the old
 * results, indexes the notes by type, reserves memory, builds the sections in one pass and then
 * derives the scoring data; each step reads what the earlier ones left. In the pass, beats and
 * holds look ahead and are finished at once, while a spin or scratch stays open until a later note
 * ends it. PrepareNewSection opens a section and FinaliseSection stores it.
 */
namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    private static readonly TrackTick ShortestBeatLength = TrackTick.OneSemisecond;

    /// <summary>Builds everything from the notes as they stand.</summary>
    public void Rebuild()
    {
        using var profiler = ProfilerBlock.Start("PlayableNoteData.Rebuild");
        Clear();
        IndexNotes();
        Reserve();
        BuildSections();
        DeriveNoteInfo();
        // Comes last because the colour of a continuation is read from the finished holds. As a
        // note keeps its first fault, one found while building sections also wins over an overlap.
        if (buildInvalidNoteInfo) FindOverlappingNotes();
    }

    private void Clear()
    {
        maxScoreState = default;
        // The builders loop up to this count, while notes itself may change before the next
        // rebuild.
        noteCount = notes.Count;
        derivedNoteData.Clear();
        FreestyleSections.Clear();
        SpinnerSections.Clear();
        ScratchSections.Clear();
        DrumNotes.Clear();
        SustainedNotes.Clear();
        ScoringSections.Clear();
        ColoredNoteSections.Clear();
        sectionContinuationBindings.Clear();
        sectionContinuationBindingsForNoteIndex.Clear();
        invalidNotes.Clear();
        invalidNoteInfos.Clear();
        isNoteInvalid.Clear();
        _freestyleSegments.Clear();
        Array.Clear(TutorialTypeTotals);
        TypeRanges.Clear();
    }

    private void IndexNotes()
    {
        sectionContinuationBindingsForNoteIndex.EnsureCapacity(noteCount);
        for (var i = 0; i < noteCount; i++)
        {
            if (notes[i].IsSectionContinuation) sectionContinuationBindings.Add(new SectionContinuationBinding(i));
            // For tap, continuation, tap, continuation this gives -1, 0, 0, 1.
            sectionContinuationBindingsForNoteIndex.Add(sectionContinuationBindings.Count - 1);
            TypeRanges.HandleNote(i, notes[i].type);
        }
    }

    /// <summary>A long chart would outgrow its lists again and again, and fresh memory costs more than what is done with it.</summary>
    private void Reserve()
    {
        var beats = Count(Note.DrumStartCode);
        var spins = Count(Note.NegativeSpinCode) + Count(Note.PositiveSpinCode);
        var scratches = Count(Note.ScratchSectionStartCode);
        var holds = Count(Note.FreestyleSectionStart);
        DrumNotes.Sections.EnsureCapacity(beats);
        SpinnerSections.Sections.EnsureCapacity(spins);
        ScratchSections.Sections.EnsureCapacity(scratches);
        FreestyleSections.Sections.EnsureCapacity(holds);
        // Fills and default ends add segments beyond this number; the list then simply grows.
        _freestyleSegments.EnsureCapacity(holds + Count(Note.SectionContinuationCode));
        SustainedNotes.Sections.EnsureCapacity(beats + spins + scratches + holds);
        ColoredNoteSections.Sections.EnsureCapacity(spins + scratches + 1);
        derivedNoteData.EnsureCapacity(noteCount);

        int Count(int typeCode) => TypeRanges.GetOccurancesForTypeCode(typeCode);
    }

    private void BuildSections()
    {
        var spin = NoteSectionHelpers.CreateInvalid<SpinnerSection>();
        var scratch = NoteSectionHelpers.CreateInvalid<ScratchSection>();
        for (var i = 0; i < noteCount; i++)
        {
            var note = notes[i];
            if (note.IsDrumHit) BuildBeat(i);
            // BuildBeat has already run for the beat before and claimed its end, so an end that
            // the latest beat does not name is an orphan.
            if (note.IsDrumHitExtension && !EndsLastBeat(i)) AddInvalidNoteIndex(i, NoBeatStartInfo.Default);

            // Beats stand beside everything else: they end neither spin nor scratch.
            if (note.IsAnyDrumType) continue;

            if (note.IsFreestyleSection) BuildHold(i);
            // The open spin has to be closed before a spinner at this same note takes over the
            // variable.
            if (spin.IsValid()) EndSpin(ref spin, i);
            if (note.IsSpinner)
            {
                PrepareNewSection(out spin, i);
                spin.direction = note.SpinDirection;
            }
            if (scratch.IsValid())
            {
                // Binding comes first, since FinaliseSection leaves scratch invalid and its first
                // note index lost.
                if (note.IsSectionContinuation) BindSectionContinuationToNoteIndex(i, scratch.FirstNoteIndex);
                FinaliseSection(ref scratch, i);
            }
            if (note.IsScratchSection) PrepareNewSection(out scratch, i);
        }

        var length = lastSustainNoteDefaultLength >= 0 ? lastSustainNoteDefaultLength : DefaultLength;
        // Reached with an open spin or scratch only when nothing but beats follows it. Its last
        // note stays its start, so the end comes from the length: a spin at 5 s with no length set
        // ends at 6 s.
        FinaliseSection(ref spin, tickOverride: spin.TickRange.min + length);
        FinaliseSection(ref scratch, tickOverride: scratch.TickRange.min + length);
    }

    private void BuildBeat(int start)
    {
        PrepareNewSection(out DrumNote beat, start);
        var end = FindBeatEnd(start);
        if (end >= 0)
        {
            beat.LastNoteIndex = end;
            beat.endType = (DrumNote.EndType)notes[end].FreestyleEndType;
            // The beat is kept despite the fault. Without any end it keeps its start as last note
            // and has no length.
            if (notes[end].tick <= notes[start].tick + ShortestBeatLength)
                AddInvalidNoteIndex(start, BeatLengthTooShortInfo.Default);
        }
        FinaliseSection(ref beat);
    }

    private int FindBeatEnd(int start)
    {
        // Without beat ends in the chart this is 0 and the loop never runs. A new beat before any
        // end leaves the earlier one without: with starts at 3 and 5 and an end at 6, only 5 gets
        // it.
        var lastEnd = TypeRanges.GetRangeNoteOfTypeCode(Note.DrumEndCode).max;
        for (var i = start + 1; i < lastEnd; i++)
        {
            if (notes[i].IsDrumHitExtension) return i;
            if (notes[i].IsDrumHit) return -1;
        }
        return -1;
    }

    private bool EndsLastBeat(int noteIndex) => DrumNotes.Count > 0 && DrumNotes[DrumNotes.Count - 1].LastNoteIndex == noteIndex;

    /// <summary>
    /// A spin ends at the next note that is no beat. Of the notes that lie there together, the one that has to be hit
    /// in time decides.
    /// </summary>
    private void EndSpin(ref SpinnerSection spin, int noteIndex)
    {
        var end = noteIndex;
        var foundContinuation = false;
        for (var i = noteIndex; i < noteCount; i++)
        {
            var note = notes[i];
            if (!note.tick.IsWithinCloseNoteRange(notes[noteIndex].tick)) break;
            if (note.IsSectionContinuation)
            {
                BindSectionContinuationToNoteIndex(i, spin.FirstNoteIndex);
                foundContinuation = true;
                end = i;
                continue;
            }
            // Notes that neither need a hit nor start a section don't decide the end; the search
            // goes on within the moment.
            if (!note.IsColoredNoteToHit && !note.IsSectionStarter) continue;

            end = i;
            // A scratch ends the spin too but leaves EndingType as it was.
            if (note.IsSpinner) spin.EndingType = SpinnerEnding.Spinner;
            else if (!note.IsScratchSection) spin.EndingType = SpinnerEnding.TimedNote;
            break;
        }

        // With a continuation at 7 and a coloured note to hit at 8 in the same moment, the spin
        // ends at 8 and the fault is filed under 7.
        if (foundContinuation && end != noteIndex)
            AddInvalidNoteIndex(noteIndex, SpinSectionEndedJustBeforeColoredNoteInfo.Default);
        FinaliseSection(ref spin, end);
    }

    /// <summary>
    /// The index is the count so far, so it fits only if no other section of this type is stored
    /// before this one is finalised.
    /// </summary>
    private void PrepareNewSection<T>(out T section, int noteIndex) where T : struct, INoteSection<T> => section = new T
    {
        SectionIndex = this.GetSections<T>().Count,
        FirstNoteIndex = noteIndex,
        LastNoteIndex = noteIndex,
        TickRange = new TrackTickRange(GetNote(noteIndex).tick),
    };

    /// <summary>Keeps a section that is complete and leaves the variable without one; without one nothing happens.</summary>
    private void FinaliseSection<T>(ref T section, int? lastNoteIndex = null, TrackTick? tickOverride = null)
        where T : struct, INoteSection<T>
    {
        if (!section.IsValid()) return;

        section.LastNoteIndex = lastNoteIndex ?? section.LastNoteIndex;
        var start = section.TickRange.min;
        var end = tickOverride ?? GetNote(section.LastNoteIndex).tick;
        // An end before the start is drawn up to it, so the length is never negative.
        section.TickRange = new TrackTickRange(start, end.Max(start));
        // Sections are structs: what Finalise changes has to be in place before the section is
        // stored.
        section.Finalise(this);
        this.GetSections<T>().AddSection(section);
        section = NoteSectionHelpers.CreateInvalid<T>();
    }

    /// <summary>A continuation belongs to the first section that claims it.</summary>
    private void BindSectionContinuationToNoteIndex(int continuationIndex, int firstNoteIndex)
    {
        // Call this only for a continuation. Another note's entry points to the binding of an
        // earlier continuation, or is -1 and makes the next line throw.
        var bindingIndex = sectionContinuationBindingsForNoteIndex[continuationIndex];
        var binding = sectionContinuationBindings[bindingIndex];
        if (binding.boundToIndex != -1) return;
        binding.boundToIndex = firstNoteIndex;
        sectionContinuationBindings[bindingIndex] = binding;
    }
}
