namespace Zelk.Gameplay;

/// <summary>Keeps a practice within its parts: jumps to one, and back to the start after the end.</summary>
public static class PlayStatePracticeExtensions
{
    private static readonly TrackTick JumpsBackWithin = TrackTick.OneSecond;

    /// <summary>The section that holds the tick; -1 before the first.</summary>
    public static int GetSectionForIndexTick(this List<NoteScoringSection> sections, TrackTick tick)
    {
        var single = new NoteScoringSection { TickRange = new TrackTickRange(tick) };
        var index = sections.BinarySearch(single, TickRangeComparer<NoteScoringSection>.Default);
        return index >= 0 ? index : ~index - 1;
    }

    /// <summary>
    /// Starts a part of the chart anew, shortly before its first note. Without a length it has no end.
    /// </summary>
    public static void ResetWithPracticeRange(this PlayState playState, TrackTickRange practiceTickRange)
    {
        Restart(playState, practiceTickRange.min);
        if (GetLoopedSection(playState) is { } first)
            playState.ScoreState!.SetNotesClearedBeforeIndex(first.FirstNoteIndex);
        if (practiceTickRange.Length > 0) playState.EndNotesAt(practiceTickRange.max);
    }

    /// <summary>Goes on or back by some parts. Shortly after a part's start back leads to the one before it.</summary>
    public static void ResetChangeCurrentScoreSection(this PlayState? playState, int moveDirection)
    {
        if (playState is not { TrackData: not null } || moveDirection == 0) return;
        var sections = playState.PracticeModeScoringSections;
        if (sections.Count == 0) return;

        var position = playState.CurrentTrackTick
            .Max((playState.dontDrawNotesBeforeTick ?? TrackTick.Zero) + 1)
            .Clamp(sections[0].TickRange.min, sections[^1].TickRange.max - 1);
        var current = sections.GetSectionForIndexTick(position);
        var range = sections[current].TickRange;
        var threshold = moveDirection < 0 ? range.min + JumpsBackWithin : range.max - JumpsBackWithin;
        if (position > threshold) current++;

        var allowed = playState.practiceScoreSectionsLoop;
        if (allowed.Length <= 0) allowed.max = sections.Count;
        var target = sections.GetClampedElementOrDefault(
            (moveDirection + current).Clamp(allowed.min, allowed.max - 1));
        var end = playState.dontDrawNotesBeyondTick;
        Restart(playState, target.TickRange.min);
        if (playState.practiceScoreSectionsLoop.Length > 0)
            playState.ScoreState!.SetNotesClearedBeforeIndex(target.FirstNoteIndex);
        playState.EndNotesAt(end);
    }

    /// <summary>Once a frame, after the clock has moved.</summary>
    public static void UpdatePracticeModeLogic(this PlayState playState)
    {
        if (!playState.IsInPracticeMode || playState is not { TrackData: { } track, ScoreState: { } score }) return;
        if (playState is { dontDrawNotesBeforeTick: { } start, dontDrawNotesBeyondTick: { } end })
        {
            score.currentTick = score.currentTick.Max(start).Min(end - 1);
            if (playState.CurrentTrackTick > end + PlayState.PracticeStartOffset)
                // A jump has moved the start to one of the parts that are repeated.
                playState.ResetWithPracticeRange(new TrackTickRange(GetLoopedSection(playState)?.TickRange.min ?? start, end));
        }
        else if (playState.CurrentTrackTick > track.GameplayEndTick) playState.ResetWithPracticeRange(default);
    }

    private static void Restart(PlayState playState, TrackTick start)
    {
        playState.SetMusicPlaybackTime((start - PlayState.PracticeStartOffset).ToSeconds());
        var changes = playState.ScoreState!.MultiplierChanges;
        if (changes.Count > 1) changes.RemoveRange(1, changes.Count - 1);
        playState.ClearPlayState();
        playState.ClearNoteStatesUntilTick(start);
    }

    private static NoteScoringSection? GetLoopedSection(PlayState playState)
    {
        var loop = playState.practiceScoreSectionsLoop;
        return loop.Length > 0 && playState.PracticeModeScoringSections.TryGetElement(loop.min, out var section)
            ? section
            : null;
    }

    /// <summary>By where sections start.</summary>
    public sealed class TickRangeComparer<T> : IComparer<T> where T : INoteSection
    {
        public static readonly TickRangeComparer<T> Default = new();

        public int Compare(T? x, T? y) => (x?.TickRange.min ?? default).CompareTo(y?.TickRange.min ?? default);
    }
}
