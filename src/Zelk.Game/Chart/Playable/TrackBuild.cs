/*
 * Appends one segment per AddSegment call to the given PlayableTrackData, whose Setup must be set
 * beforehand. In a call, the lead-in of endless play comes first, then the track speed and the
 * clips with their beats, then the section, its notes and its background, because later steps read
 * the end of what was laid before. The totals of ticks, bars and beats carry over between calls,
 * so segments must be added in playing order. _nonScaleBeats serves just the running segment and
 * links AddClips to MoveToTrack.
 */
namespace Zelk.Chart;

/// <summary>
/// Lays the segments of a track end to end, one call after the other. Each brings its audio, beats and notes, and may
/// play at a tempo of its own.
/// </summary>
internal sealed partial class TrackBuild(PlayableTrackData track)
{
    /// <summary>
    /// Tolerances for a scale near 1: at 1.0005 the beats are re-timed, as that exceeds SameTempo,
    /// but the track speed stays as it is.
    /// </summary>
    private const double SameSpeed = 0.001;
    private const double SameTempo = 0.00001;

    /// <summary>Damaged bars can ask for more beats than any song has.</summary>
    private const int MostBeatsOfClip = 1 << 18;

    private static readonly TrackTick BorderTolerance = new(10);
    private static readonly TrackTick EndlessSustainLength = TrackTick.FromMilliseconds(250);

    // Beats of the running segment at the tempo of its clips, by which its notes find theirs. Empty at an equal tempo.
    private readonly BeatTimeCache _nonScaleBeats = new();

    /// <summary>
    /// Where the next time signature starts; lead-ins and clips both advance these.
    /// </summary>
    private int _totalTicks;
    private int _totalBars;
    private Rational _totalBeats = Rational.Zero;
    private bool _allowTutorialNotes;
    private TrackInfo? _lastSong;

    private bool IsEndless => track.Setup!.SetupParameters.playType == PlayType.Endless;

    private bool IsPreview => track.Setup!.SetupParameters.previewState != PreviewState.NotPreview;

    public void AddSegment(TrackDataSegment segment, PlayableTrackDataHandle.LoadedData.Segment loaded)
    {
        var trackData = loaded.trackData!;
        var index = track.TrackDataSections.Count;
        // Once a tutorial chart was added, later segments allow tutorial notes too.
        _allowTutorialNotes |= trackData.isTutorial;

        // A copy, so that the chart keeps its own sections as they are.
        ClipSection[] clips = [.. trackData.GetClipSectionsForBarRange(segment.startingBar, segment.endBar) ?? []];
        for (var i = 0; i < clips.Length; i++) clips[i].trackDataIndex = index;
        var bpmScale = segment.bpmScaleOverride ?? 1.0;
        // Has to precede startTick and startBeat, so that the notes begin after the lead-in. It
        // may also set the fade-in of clips[0].
        if (IsEndless) AddLeadIn(clips, bpmScale);

        var chartRange = GetChartRange(trackData, clips);
        AddTrackSpeed(trackData, bpmScale);
        var startTick = track.Beats.EndTime.ToTrackTick();
        var startBeat = _totalBeats;
        AddClips(clips, bpmScale);

        var section = CreateSection(segment, loaded, index);
        var noteData = index == 0 ? track.NoteData : new PlayableNoteData();
        var notes = noteData.notes;
        notes.Clear();
        if (!IsEndless) notes.EnsureCapacity(trackData.Notes.Count);
        var (first, last) = GetNoteRange(segment, chartRange);
        foreach (var note in trackData.Notes)
        {
            // Relies on notes sorted by tick: the first one past the end stops the search.
            if (note.tick > last) break;
            if (note.tick < first) continue;
            var moved = note;
            moved.tick = MoveToTrack(note.tick - chartRange.min, startTick, startBeat);
            section.hasBeats |= note.IsDrumHit;
            notes.Add(moved);
        }
        FindInitialColor(ref section, notes);

        track.EndSoundWithLastClip();
        AddBackground(ref section, loaded);
        (section.chartRange, section.chartOffset) = (chartRange, startTick - chartRange.min);
        section.noteData = noteData;
        noteData.SetData(
            notes, _allowTutorialNotes, track.Setup!.SetupParameters.editMode,
            IsEndless ? EndlessSustainLength : new TrackTick(-1));
        section.onePastLastNoteIndex = notes.Count;
        // The section is a struct and is copied into the list, so everything must be filled in
        // before.
        track.TrackDataSections.Add(section);
    }

    /// <summary>From where to where the segment reaches on the timeline of its chart.</summary>
    private TrackTickRange GetChartRange(TrackData trackData, ClipSection[] clips)
    {
        // Endless play stops at the last clip's end. Otherwise clips ending at 5000 and a last
        // note at 5200 give 5201, as the added 1 keeps that note inside.
        var range = new TrackTickRange(
            clips.GetFirstElementOrDefault().StartTrackTimeNoTransition.ToTrackTick(),
            clips.GetLastElementOrDefault().EndTrackTimeNoTransition.ToTrackTick());

        // Notes may go on after the audio.
        if (!IsEndless) range.max = range.max.Max(trackData.Notes.GetLastElementOrDefault().tick + 1);
        return range;
    }

    /// <summary>
    /// For a chart range of 1000 to 2000, notes from 990 to 2010 play; with both exclusions, from
    /// 1010 to 1990, which drops notes lying on a border.
    /// </summary>
    private static (TrackTick first, TrackTick last) GetNoteRange(TrackDataSegment segment, TrackTickRange chartRange) => (
        segment.excludeStartingNotes ? chartRange.min + BorderTolerance : chartRange.min - BorderTolerance,
        segment.excludeEndNotes ? chartRange.max - BorderTolerance : chartRange.max + BorderTolerance);

    private void AddTrackSpeed(TrackData trackData, double bpmScale)
    {
        var speed = GameplayVariables.Instance.GetTrackSpeedForDifficulty(trackData.difficultyType);
        // Longer beats need a slower track to keep their spacing: at a scale of 1.25 a speed of 10
        // becomes 8.
        if (Math.Abs(bpmScale - 1.0) > SameSpeed) speed = (float)(speed / bpmScale);
        track.TrackSpeeds.Add(new TrackSpeedAtTime(speed, (float)track.Beats.EndTime, false));
    }

    private void AddClips(ClipSection[] clips, double bpmScale)
    {
        _nonScaleBeats.Clear();
        // An empty cache is the sign, for AddBeatsForClipSection and MoveToTrack, that the tempo
        // is unchanged.
        if (Math.Abs(bpmScale - 1.0) > SameTempo) _nonScaleBeats.Reset(0);

        // Taken before the clips advance _totalBars: with 18 bars laid and a first clip at chart
        // bar 4, the offset is 14, and a clip over bars 4 to 8 moves to 18 to 22.
        var barOffset = _totalBars - clips.GetFirstElementOrDefault().startingTrackBar;
        foreach (var clip in clips)
        {
            var section = clip;
            section.startingTrackBar += barOffset;
            section.endTrackBar += barOffset;
            // Set first because the beats are timed from it. A clip that brings no beats keeps the
            // end time it came with and is still listed.
            section.StartTrackTimeNoTransition = track.Beats.EndTime;
            if (AddBeatsForClipSection(section, bpmScale)) section.EndTrackTimeNoTransition = track.Beats.EndTime;
            track.ClipSections.Add(section);
        }
        track.Beats.Finalise();
    }

    /// <summary>
    /// Returns false, with beats and totals untouched, for a clip without bars, one not loaded, or
    /// one with too many beats.
    /// </summary>
    private bool AddBeatsForClipSection(ClipSection section, double bpmScale)
    {
        if (section.BarCount <= 0 || !track.GetClipInfoForClipSection(section).TryGetLoadedAsset(out var clipInfo)) return false;

        var beat = clipInfo.TimeSignatureSegments.GetBeatAtBar(new Rational(section.startingClipBar));
        var endBeat = clipInfo.TimeSignatureSegments.GetBeatAtBar(new Rational(section.endClipBar));
        // The negated form also refuses NaN, for which the comparison is false.
        if (!((endBeat - beat).AsDouble <= MostBeatsOfClip)) return false;

        clipInfo.GetTimeSignatureSegmentsForPeriod(
            track.TimeSignatureSegments, section.startingClipBar, section.endClipBar,
            ref _totalTicks, ref _totalBeats, ref _totalBars);

        var startTime = clipInfo.Beats.GetTimeAtBeat(beat.AsIndexedPosition);
        // Continues after the segment's earlier clips, as the cache holds them on one timeline.
        var nonScaleStart = _nonScaleBeats.EndTime;
        // Counted, too: the fractions of a damaged signature may run over, and never reach the end.
        for (var left = MostBeatsOfClip; beat < endBeat && left > 0; left--)
        {
            beat += Rational.One;
            var elapsed = clipInfo.Beats.GetTimeAtBeat(beat.AsIndexedPosition) - startTime;
            if (_nonScaleBeats.beatTimes.Count == 0)
            {
                track.Beats.AddBeats(1, section.StartTrackTimeNoTransition + elapsed);
                continue;
            }
            _nonScaleBeats.AddBeats(1, nonScaleStart + elapsed);
            // A clip beat of 0.4 s at a scale of 1.25 lasts 0.5 s here. The unscaled beat must go
            // in first, since its length is read back.
            track.Beats.AddBeatOfLength(_nonScaleBeats.LastBeatLength * bpmScale);
        }
        return true;
    }

    /// <summary>Where a note falls that lies so far into its segment: at another tempo it keeps its beat.</summary>
    private TrackTick MoveToTrack(TrackTick intoSegment, TrackTick startTick, Rational startBeat)
    {
        if (_nonScaleBeats.beatTimes.Count == 0) return startTick + intoSegment;
        // With clip beats of 0.4 s and a scale of 1.25, a note 0.8 s into the segment lies on its
        // beat 2, which comes 1.0 s after the start on the track.
        var beat = startBeat.AsIndexedPosition + _nonScaleBeats.GetBeatAtTime(intoSegment.ToSeconds());
        return track.Beats.GetTimeAtBeat(beat).ToTrackTick();
    }

    /// <summary>
    /// Needs the clips in the track and the section not yet in its list: it starts where the
    /// previous section ends and stops with the last clip. After a lead-in between songs, that
    /// start lies ahead of the notes.
    /// </summary>
    private PlayableTrackDataSection CreateSection(
        TrackDataSegment segment, PlayableTrackDataHandle.LoadedData.Segment loaded, int index) => new()
        {
            index = index,
            segment = segment,
            difficulty = loaded.trackData!.difficultyType,
            trackData = loaded.trackData,
            facetedGroundSettings = [],
            groundSettingsOverTimeAsset = loaded.groundSettingsOverTime,
            groundSettingsToUse = loaded.groundSettingsToUse,
            defaultGroundSettings = loaded.defaultColourSettings,
            alternateDarkGroundSettings = loaded.alternateDarkGroundSettings,
            alternateLightGroundSettings = loaded.alternateLightGroundSettings,
            splinePathData = IsPreview ? null : loaded.splinePath,
            splinePathEditingEnabled = !IsPreview,
            tickRange = new TrackTickRange(
                track.TrackDataSections.GetLastElementOrDefault().EndTick,
                track.ClipSections.GetLastElementOrDefault().EndTrackTimeNoTransition.ToTrackTick()),
            trackType = loaded.trackData.TrackType,
        };

    /// <summary>The wheel starts at the first note that has a colour, unless something turns it before.</summary>
    private static void FindInitialColor(ref PlayableTrackDataSection section, List<Note> notes)
    {
        foreach (var note in notes)
        {
            // A spinner or scratch that comes first leaves the initial colour at its zero values.
            if (note.IsSpinner || note.IsScratchSection) return;
            if (!note.IsColoredNote && !note.IsFreestyleSection) continue;
            section.InitialColorColumn = note.column;
            section.InitialColorIndex = note.colorIndex;
            return;
        }
    }

    private void AddBackground(ref PlayableTrackDataSection section, PlayableTrackDataHandle.LoadedData.Segment loaded)
    {
        var backgrounds = track.BackgroundsAtTime;
        // In endless play each song brings what stands in its sky, also to the world in which it finds itself.
        var isAnother = backgrounds.Count == 0 || !ReferenceEquals(backgrounds[^1].background, loaded.background) ||
            (IsEndless && !ReferenceEquals(_lastSong, loaded.trackInfo));
        _lastSong = loaded.trackInfo;
        if (isAnother)
        {
            backgrounds.Add(new BackgroundAtTime
            {
                background = loaded.background,
                backgroundReplacements = new BackgroundMaterialReplacements(loaded.background?.backgroundMaterialReplacements),
                index = backgrounds.Count,
                startSection = section.index,
                startTick = section.StartTick,
            });
        }
        // Neighbouring segments with the same background extend one entry: if sections 0 and 1
        // share it, it runs from startSection 0 to endSection 1.
        var shown = backgrounds[^1];
        shown.endSection = section.index;
        shown.endTick = section.EndTick;
        backgrounds[^1] = shown;
    }
}
