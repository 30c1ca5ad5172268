/*
 * Turns the track into scored parts and keeps a running score for each. The first read of
 * PracticeModeScoringSections in practice gathers the cut ticks, makes one section between each
 * pair of neighbours and sizes the list of states, which shares its indexes with the sections. A
 * score query then brings the state of its part up to date, finished notes first and mistakes
 * second, and extrapolates base score through the part's own multiplier. Clearing empties the
 * states but keeps the sections.
 */
namespace Zelk.Gameplay;

/// <summary>Practice cuts a chart into parts, keeps score for each, and plays some of them again and again.</summary>
public sealed partial class PlayState
{
    /// <summary>The music starts so long before a part, and goes on so long after it.</summary>
    public static readonly TrackTick PracticeStartOffset = TrackTick.OneSecond * 2;

    /// <summary>
    /// A cue point nearer than this to the cut before it is dropped.
    /// </summary>
    private static readonly TrackTick ShortestSection = TrackTick.CloseNoteRange;
    private static readonly TrackTick ShortestLastSection = TrackTick.OneSecond * 3;
    /// <summary>
    /// Null until first read in practice. Its indexes must match those of the states below, so
    /// whoever replaces it has to size them anew.
    /// </summary>
    private List<NoteScoringSection>? _practiceModeScoringSections;
    private readonly GrowingList<PracticeScoreSectionState> _practiceModeScoringSectionStates = new();

    /// <summary>In practice the parts between the cue points; else the chart's own.</summary>
    public List<NoteScoringSection> PracticeModeScoringSections => IsInPracticeMode
        ? _practiceModeScoringSections ??= BuildPracticeSections()
        : NoteData?.ScoringSections.Sections ?? [];

    /// <summary>The player has chosen parts to be played again and again; none for the whole song.</summary>
    public void LoopPracticeSections(IntRange sections) => practiceScoreSectionsLoop = sections;

    /// <summary>The score of a part now, the best that can still be reached, and the most there is.</summary>
    public (int current, int best, int maximum) GetCurrentTotalsForPracticeSection(int sectionIndex)
    {
        // In practice this read also builds the parts and sizes their states, so it has to come
        // before a state is fetched by index.
        var section = PracticeModeScoringSections.GetElementOrDefault(sectionIndex);
        var start = MultiplierScoreLookup.TrackStartDefault;
        var maximum = start.Extrapolate(section.TotalBaseScore).resultingScore;
        // With no score yet nothing is won and nothing lost, so the best is still the maximum.
        if (ScoreState is not { } score) return (0, maximum, maximum);

        ref var state = ref GetPracticeSectionState(sectionIndex);
        // The end of a part is exclusive: the tick itself belongs to the next part, and points are
        // counted up to the one before.
        var endTick = section.TickRange.max - 1;
        var notes = new IntRange(section.FirstNoteIndex, section.LastNoteIndex + 1);
        SumUpFinishedNotes(score, ref state, notes, endTick);
        ApplyMistakes(score, ref state, notes);
        // Adds the notes still being played to the stored sum. The result is not stored, since
        // those notes can still change.
        var totals = score.GetCachedTotals(state.cachedTotals, notes.max, score.currentTick.Min(endTick), notes.min);
        // What is lost stays lost, and all else may still be won: 1000 in total with 150 lost
        // leaves 850.
        var best = Math.Max(section.TotalBaseScore - totals.baseScoreLost, 0);
        return (state.multiplierLookup.Extrapolate(totals.baseScore).resultingScore,
            state.multiplierLookup.Extrapolate(best).resultingScore, maximum);
    }

    /// <summary>
    /// Hands out a reference, so that what the callers write stays in the list. Take it with ref,
    /// or the progress goes into a copy.
    /// </summary>
    private ref PracticeScoreSectionState GetPracticeSectionState(int sectionIndex) =>
        ref _practiceModeScoringSectionStates.GetActiveElementRef(sectionIndex);

    private static void SumUpFinishedNotes(
        ScoreState score, ref PracticeScoreSectionState state, IntRange notes, TrackTick endTick)
    {
        // A new state stands at note 0 and is moved up to the part's first note. For notes 40 to
        // 59 with all before 45 done, 40 to 44 are summed now and the next call goes on at 45.
        state.cachedTotals.atNote = Math.Max(state.cachedTotals.atNote, notes.min);
        var done = score.DoneWithAllNotesBefore.Clamp(notes.min, notes.max);
        if (state.cachedTotals.atNote >= done) return;
        var until = TrackTick.Zero;
        // A long hold may end after later notes do, so the latest end of all counts, not that of
        // the last note.
        for (var i = state.cachedTotals.atNote; i < done; i++)
            until = until.Max(score.noteData!.GetTickOrSustainEnd(i));
        state.cachedTotals = score.GetCachedTotals(state.cachedTotals, done, until.Min(endTick), notes.min);
    }

    /// <summary>Each part has a multiplier of its own, which only its own mistakes lower.</summary>
    private static void ApplyMistakes(ScoreState score, ref PracticeScoreSectionState state, IntRange notes)
    {
        // Fewer changes than were looked at means the history was cut by a jump, so the part
        // starts over with a fresh multiplier.
        if (score.MultiplierChanges.Count < state.validForBaseScoreStateLookupCount)
            state.validForBaseScoreStateLookupCount = 0;
        if (state.validForBaseScoreStateLookupCount == 0)
            state.multiplierLookup = MultiplierScoreLookup.TrackStartDefault;
        for (;
            state.validForBaseScoreStateLookupCount < score.MultiplierChanges.Count;
            state.validForBaseScoreStateLookupCount++)
        {
            // Changes passed over by the continue below are counted as looked at too, because the
            // loop still advances.
            var change = score.MultiplierChanges[state.validForBaseScoreStateLookupCount];
            if (change.occuredOnNote >= notes.max || score.noteData!.GetStartOfNote(change.occuredOnNote) < notes.min ||
                !GlobalReferences.HasInstance ||
                change.BucketIndex >= GlobalReferences.Instance.MultipliersBuckets.Count - 1) continue;
            // The drop applies from the base score of the finished notes, which is why they are
            // summed up before the mistakes are applied.
            var reached = state.multiplierLookup.Extrapolate(state.cachedTotals.baseScore);
            state.multiplierLookup = GlobalReferences.Instance.GetDroppedLookup(reached);
            state.multiplierLookup.occuredAtTick = change.occuredAtTick;
            state.multiplierLookup.occuredOnNote = change.occuredOnNote;
        }
    }

    private void ClearPracticeSectionStates()
    {
        // Parts that were never built have no states to clear, and building them makes fresh ones.
        if (_practiceModeScoringSections is not { } sections) return;
        _practiceModeScoringSectionStates.Clear();
        _practiceModeScoringSectionStates.EnsureActiveRange(IntRange.FromCount(sections.Count));
    }

    private List<NoteScoringSection> BuildPracticeSections()
    {
        var sections = new List<NoteScoringSection>();
        if (TrackData is not { } track || NoteData is not { } noteData) return sections;
        var cuts = GetPracticeCuts(track, noteData);
        var previous = default(NoteScoringSection);
        var firstNote = 0;
        for (var i = 0; i + 1 < cuts.Count; i++)
        {
            // Starts where the previous part really ended, not at the cut, because CutSection may
            // move an end forward to an earlier note. The first part starts at tick 0.
            var section = CutSection(noteData, i, previous.TickRange.max, cuts[i + 1].tick, ref firstNote);
            section.name = cuts[i].name;
            sections.Add(section);
            previous = section;
        }
        _practiceModeScoringSectionStates.Clear();
        _practiceModeScoringSectionStates.EnsureActiveRange(IntRange.FromCount(sections.Count));
        return sections;
    }

    /// <summary>
    /// At the cue points, each on its beat; without enough of them, where the chart is scored in parts.
    /// </summary>
    private static List<(TrackTick tick, string? name)> GetPracticeCuts(
        PlayableTrackData track, PlayableNoteData noteData)
    {
        var cues = track.EditorTrackCuePoints;
        List<(TrackTick tick, string? name)> cuts = [(TrackTick.Zero, cues.GetFirstElementOrDefault().name)];
        foreach (var cue in cues)
        {
            // Rounded to the nearest whole beat, so a cue at beat 15.6 cuts at beat 16.
            var tick = track.GetTimeForBeat(track.GetBeatAtTime(cue.time).RoundToInt()).ToTrackTick();
            // With the end at 100 seconds, a cue at 97 still cuts and one at 98 does not. Stopping
            // here, not skipping, relies on cues sorted by time.
            if (tick > track.GameplayEndTick - ShortestLastSection) break;
            if (tick - cuts[^1].tick >= ShortestSection) cuts.Add((tick, cue.name));
        }
        cuts.Add((track.GameplayEndTick, null));
        // Two cuts are only the start and the end, so no cue was of use and the chart's own
        // sections are tried.
        if (cuts.Count > 2) return cuts;

        cuts = [(TrackTick.Zero, null)];
        foreach (var section in noteData.ScoringSections.Sections) cuts.Add((section.TickRange.max, null));
        // What ends with its last note would leave that note to nobody.
        if (cuts.Count > 1) cuts.RemoveAt(cuts.Count - 1);
        // Chart sections ending at 30, 60 and 90 with play ending at 95 give the cuts 0, 30, 60
        // and 95. Without sections the whole song is one part.
        cuts.Add((track.GameplayEndTick, null));
        return cuts;
    }

    private static NoteScoringSection CutSection(
        PlayableNoteData noteData, int index, TrackTick start, TrackTick end, ref int firstNote)
    {
        var notes = new IntRange(firstNote, Math.Max(noteData.GetLastNoteIndexBeforeTick(end) + 1, firstNote));
        // A note on the cut belongs to what follows, unless it ends something.
        foreach (var i in noteData.GetNoteRangeAtTick(end))
        {
            if (noteData.GetNote(i).MatchesNoteType(NoteType.DrumEnd | NoteType.SectionContinuationOrEnd)) continue;
            // Never falls below the first note, so a part can be empty but not negative. An empty
            // one at note 12 has first note 12 and last note 11.
            notes.max = Math.Max(Math.Min(notes.max, i), notes.min);
            end = end.Min(noteData.GetNote(i).tick);
        }

        var section = new NoteScoringSection
        {
            SectionIndex = index,
            TickRange = new TrackTickRange(start, end),
            FirstNoteIndex = notes.min,
            LastNoteIndex = notes.max - 1,
        };
        foreach (var i in notes)
        {
            // A note whose start lies in an earlier part is scored there, so it adds nothing here.
            if (noteData.GetStartOfNote(i) < notes.min) continue;
            ref var derived = ref noteData.GetDerivedData(i);
            section.totalBaseHitScore += derived.MaxHitScore;
            if (derived.MaxSustainPoints < 1 || noteData.SustainedNotes.GetSectionForExactNote(i) is not { } held)
                continue;
            // A hold that crosses the cut counts only up to the tick before it: held from 100 to
            // 200 with the part ending at 150, it gives points for 100 to 149.
            section.totalBaseSustainScore += TrackGameplayLogic.GetPointsForSustainedRange(
                new TrackTickRange(held.TickRange.min, held.TickRange.max.Min(end - 1)));
        }
        // The next part takes over here, so no note is in two parts.
        firstNote = notes.max;
        return section;
    }

    private struct PracticeScoreSectionState
    {
        /// <summary>So many changes of the multiplier have been looked at.</summary>
        public int validForBaseScoreStateLookupCount;
        /// <summary>
        /// The part's multiplier after the changes counted above; set to the track's start value
        /// whenever that count is 0.
        /// </summary>
        public MultiplierScoreLookup multiplierLookup;
        /// <summary>
        /// Holds finished notes only, up to but without atNote.
        /// </summary>
        public ScoreState.CachedTotals cachedTotals;
    }
}
