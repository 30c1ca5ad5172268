/*
 * Makes a second track from a built one for another chart of the song. The constructor takes over
 * the timeline, moves the chart's notes onto it, and then gives each section that chart and those
 * notes. CountInFor afterwards brings the start of one track into line with the first notes of
 * another.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    /// <summary>
    /// The same track for a player on another difficulty: it shares the timeline, the audio and the looks, and has notes
    /// and a path of its own.
    /// </summary>
    public PlayableTrackData(PlayableTrackData clone, TrackData replaceTrackData)
    {
        Setup = clone.Setup;
        // These are the other track's own lists, not copies: AssignNewData clears them in place,
        // so a rebuild of either track changes both.
        ClipSections = clone.ClipSections;
        Beats = clone.Beats;
        TimeSignatureSegments = clone.TimeSignatureSegments;
        MaxHealth = clone.MaxHealth;
        HealthReviveSpeed = clone.HealthReviveSpeed;
        EditorTrackCuePoints = clone.EditorTrackCuePoints;
        SoundEndTime = clone.SoundEndTime;
        GameplayEndTick = clone.GameplayEndTick;
        BackgroundsAtTime = clone.BackgroundsAtTime;
        individualClipInfos = clone.individualClipInfos;
        localCache.index = clone.localCache.index;
        _noteHash = clone._noteHash;

        // Must come before the sections are added, since they take their note range and first
        // colour from NoteData.
        NoteData = PlayableNoteDataRebuildWithDifferentTrackData.RebuildWithDifferentTrackData(clone, replaceTrackData);
        foreach (var section in clone.TrackDataSections) AddSectionWithChart(section, replaceTrackData);
        Spline = new SplineTrackData();
        CreateSplineData();
    }

    /// <summary>One count is for all: whoever has the first note must not miss it.</summary>
    public void CountInFor(PlayableTrackData other)
    {
        if (other.NoteData.noteCount == 0) return;
        var (section, theirs) = (TrackDataSections[0], other.TrackDataSections[0]);
        // The earlier finish wins: with 3.0 and 2.0 seconds the count ends at 2.0.
        section.countdownFinishTime = Math.Min(section.countdownFinishTime, other.GetCountdownFinishTime(theirs));
        TrackDataSections[0] = section;
    }

    /// <summary>
    /// The section arrives as a copy, so the other track keeps its own values. Each section spans
    /// all notes, from index 0 to the note count.
    /// </summary>
    private void AddSectionWithChart(PlayableTrackDataSection section, TrackData trackData)
    {
        section.difficulty = trackData.difficultyType;
        section.trackData = trackData;
        section.noteData = NoteData;
        section.hasBeats = NoteData.TypeRanges.GetOccurancesForTypeCode(Note.DrumStartCode) > 0;
        section.firstNoteIndex = 0;
        section.onePastLastNoteIndex = NoteData.noteCount;
        var colored = NoteData.GetNextNoteIndexOfType(-1, NoteType.Match | NoteType.HoldStart | NoteType.Tap);
        // Without such a note the section keeps the colour it had in the other track.
        if (colored >= 0)
        {
            section.InitialColorColumn = NoteData.GetNote(colored).column;
            section.InitialColorIndex = NoteData.GetNote(colored).colorIndex;
        }
        // One entry per section, though it is the same chart, keeps the trackDataIndex of the
        // shared ClipSections valid.
        TrackDataList.Add(trackData);
        TrackDataSections.Add(section);
        TrackSpeeds.Add(new TrackSpeedAtTime(
            GameplayVariables.Instance.GetTrackSpeedForDifficulty(trackData.difficultyType), 0f, false));
    }
}
