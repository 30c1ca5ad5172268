/*
 * Walks the notes once, in order, and derives what each is worth and which sections it belongs to.
 * DeriveNoteInfo looks for a sustain that starts at the note, hands both to the scoring split,
 * then sets flags, points and tutorial kind and adds them to the running totals. The beat, spin,
 * scratch and hold sections and the continuation bindings must be complete before, as they are
 * only read here. Results are appended, so lists and totals have to start empty.
 */
namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    public const int MaxScoringSections = 31;

    private void DeriveNoteInfo()
    {
        using var profiler = ProfilerBlock.Start("Derive Note Info");
        var points = NotePoints.FromTuning();
        var scoring = new ScoringSplit(this);
        PrepareColoredSection(out var colored, 0);

        for (var i = 0; i < noteCount; i++)
        {
            ContinueColoredSection(ref colored, i);

            var note = notes[i];
            // -1 stands for no sustain, since 0 is the index of the first one.
            var derived = new DerivedNoteData { sustainIndex = -1 };
            if (AddSustainNote(i))
            {
                // AddSustainNote has just appended it, so the last entry is the one that starts at
                // this note.
                var sustain = SustainedNotes[SustainedNotes.Count - 1];
                derived.sustainIndex = sustain.SectionIndex;
                derived.MaxSustainPoints = sustain.MaxSustainScore;
                scoring.HandleSustain(sustain);
            }
            scoring.HandleNote(i);
            // Read after both handlers have run, so that the note is booked on the section they
            // leave current.
            derived.scoreSectionIndex = scoring.Section.SectionIndex;

            // Ends come after their starts, so the sustain they belong to is already in the list.
            if (derived.sustainIndex < 0) derived.sustainIndex = GetSustainOfSectionEnd(i);
            derived.IsTimedHit = note.IsDrumHit || note.IsColoredNoteToHit || note.IsFreestyleSection;
            derived.IsTimedRelease = IsTimedRelease(i);
            // Needs both timing flags from above; the tutorial kind also needs the sustain points.
            derived.MaxHitScore = points.For(note, derived);
            derived.tutorialNoteType = GetTutorialNoteType(note, derived);
            // The first of a kind gets 0, and the total ends as their count.
            derived.occurrenceForTutorialType = TutorialTypeTotals[(int)derived.tutorialNoteType]++;
            derivedNoteData.Add(derived);

            scoring.Section.totalBaseHitScore += derived.MaxHitScore;
            scoring.Section.totalBaseSustainScore += derived.MaxSustainPoints;
            maxScoreState.TotalBaseScore += derived.TotalBaseScore;
            if (derived.IsScorable) maxScoreState.TotalHitableNotes++;
            if (derived.IsTimed) maxScoreState.MaxTieBreaker++;
        }

        // Nothing follows that would close the last two sections, so they are closed here.
        FinaliseSection(ref scoring.Section);
        FinaliseSection(ref colored);
        maxScoreState.MaxPossibleScore =
            MultiplierScoreLookup.TrackStartDefault.Extrapolate(maxScoreState.TotalBaseScore).resultingScore;
    }

    private bool AddSustainNote(int noteIndex)
    {
        var note = notes[noteIndex];
        if (note.IsDrumHit) return AddSustainNote<DrumNote>(noteIndex);
        if (note.IsSpinner) return AddSustainNote<SpinnerSection>(noteIndex);
        if (note.IsScratchSection) return AddSustainNote<ScratchSection>(noteIndex);
        return note.IsFreestyleSection && AddSustainNote<FreestyleSection>(noteIndex);
    }

    /// <summary>
    /// False for a missing section or one without length: a beat that is not held gets no sustain
    /// and so no sustain points.
    /// </summary>
    private bool AddSustainNote<T>(int noteIndex) where T : struct, INoteSection<T>
    {
        if (this.GetSections<T>().GetSectionForExactNote(noteIndex) is not { } section || section.TickRange.Length <= 0) return false;
        SustainedNotes.AddSection(new NoteWithSustain
        {
            TickRange = section.TickRange,
            FirstNoteIndex = noteIndex,
            LastNoteIndex = section.LastNoteIndex,
        });
        return true;
    }

    private void PrepareColoredSection(out ColoredNoteSection section, int noteIndex)
    {
        PrepareNewSection(out section, noteIndex);
        section.FirstColorIndex = section.LastColorIndex = -1;
    }

    /// <summary>
    /// A spin or scratch starts a new section only if the current one has a coloured note. With
    /// match, spin, scratch, tap at 0 to 3, the first section ends at 0 and the second begins at 1;
    /// the scratch does not split again, and the tap sets both colour indices to 3.
    /// </summary>
    private void ContinueColoredSection(ref ColoredNoteSection section, int noteIndex)
    {
        var note = notes[noteIndex];
        if ((note.IsScratchSection || note.IsSpinner) && section.FirstColorIndex >= 0)
        {
            FinaliseSection(ref section);
            PrepareColoredSection(out section, noteIndex);
        }
        if (HasColor(noteIndex))
        {
            if (section.FirstColorIndex < 0) section.FirstColorIndex = noteIndex;
            section.LastColorIndex = noteIndex;
        }
        section.LastNoteIndex = noteIndex;
    }

    /// <summary>The held note to which a continuation or the end of a beat belongs; -1 for none.</summary>
    private int GetSustainOfSectionEnd(int noteIndex)
    {
        var note = notes[noteIndex];
        var start = -1;
        if (note.IsSectionContinuation)
            start = sectionContinuationBindings[sectionContinuationBindingsForNoteIndex[noteIndex]].boundToIndex;
        else if (note.IsDrumHitExtension && DrumNotes.GetSectionForNote(noteIndex) is { } beat && beat.LastNoteIndex == noteIndex)
            start = beat.FirstNoteIndex;
        // Also -1 if the start is known but has no sustain of its own.
        return start < 0 ? -1 : SustainedNotes.GetSectionForExactNote(start)?.SectionIndex ?? -1;
    }

    /// <summary>
    /// Only the last note of a hold or beat that ends in a release counts; points along a hold do
    /// not.
    /// </summary>
    private bool IsTimedRelease(int noteIndex)
    {
        var note = notes[noteIndex];
        if (note.IsSectionContinuation)
            return FreestyleSections.GetSectionForNote(noteIndex) is { endType: FreestyleSection.EndType.Release } hold &&
                hold.LastNoteIndex == noteIndex;
        return note.IsDrumHitExtension &&
            DrumNotes.GetSectionForNote(noteIndex) is { endType: DrumNote.EndType.Release } beat &&
            beat.LastNoteIndex == noteIndex;
    }

    private static TutorialNoteType GetTutorialNoteType(Note note, DerivedNoteData derived) => (int)note.type switch
    {
        Note.NormalNoteCode => TutorialNoteType.Match,
        Note.DrumStartCode => derived.MaxSustainPoints > 0 ? TutorialNoteType.BeatHold : TutorialNoteType.Beat,
        Note.NegativeSpinCode or Note.PositiveSpinCode => TutorialNoteType.Spin,
        Note.FreestyleSectionStart => TutorialNoteType.Hold,
        Note.SectionContinuationCode when derived.IsTimedRelease => TutorialNoteType.HoldRelease,
        Note.ColoredNoteToHit => TutorialNoteType.Tap,
        Note.DrumEndCode when derived.IsTimedRelease => TutorialNoteType.BeatHoldRelease,
        Note.ScratchSectionStartCode => TutorialNoteType.Scratch,
        _ => TutorialNoteType.None,
    };

    /// <summary>The points of a perfect hit of each kind, as the tuning has them now.</summary>
    private readonly struct NotePoints(int hit, int release, int match)
    {
        /// <summary>
        /// Read once per pass, so all notes are valued alike; later changes to the tuning show only
        /// after deriving again.
        /// </summary>
        public static NotePoints FromTuning()
        {
            var tuning = GameplayVariables.Instance;
            return new NotePoints(
                tuning.GetPointsForAccuracy(NoteTimingAccuracy.PerfectPlus),
                tuning.GetPointsForReleaseAccuracy(NoteTimingAccuracy.PerfectPlus),
                tuning.pointsPerNormalNote);
        }

        /// <summary>
        /// Spins and scratches are not timed, yet earn the points of a release. Points along a hold
        /// and ends without a timed release earn 0.
        /// </summary>
        public int For(Note note, DerivedNoteData derived)
        {
            if (derived.IsTimedHit) return hit;
            if (derived.IsTimedRelease) return release;
            if (note.IsNormalNote) return match;
            return note.IsSpinner || note.IsScratchSection ? release : 0;
        }
    }
}
