/*
 * Derives from the laid-out timeline what other code looks up by time: cue points, countdown ends,
 * the spline and the ground colourings. The public methods are separate passes and can be run
 * again, but ClipSections and TrackDataSections have to be filled first. Colourings are kept per
 * section and come in two steps: a section's own entries up to a limit, then one blend toward the
 * section that follows.
 */
namespace Zelk.Chart;

/// <summary>What others read along the track: named places, countdowns, the path, colourings.</summary>
public sealed partial class PlayableTrackData
{
    private const float DefaultGoBeatOffset = -4f;
    private const float BlendBeats = 2f;
    private const double SamePlace = 0.001;
    private const double EarliestCuePoint = 6.0;
    private static readonly TrackTick Rounded = new(10);

    /// <summary>
    /// Takes the cue points inside the played part of each clip, both ends included. One dictionary
    /// serves all clips, so a name that returns in a later clip goes on counting. With no cue point
    /// found, an unnamed one at 0 remains.
    /// </summary>
    public void CreateCuePoints()
    {
        EditorTrackCuePoints = [];
        var names = new Dictionary<string, int>();
        foreach (var section in ClipSections)
        {
            if (!TryGetClipInfo(section, out var clipInfo)) continue;
            foreach (var cuePoint in clipInfo.cuePoints)
            {
                var isPlayed = section.StartClipTimeNoTransition <= cuePoint.time && cuePoint.time <= section.EndClipTimeNoTransition;
                if (isPlayed) AddCuePoint(cuePoint.name ?? "", section.ClipTimeToTrackTime(cuePoint.time), names);
            }
        }
        if (EditorTrackCuePoints.Count == 0) EditorTrackCuePoints.Add(new CuePoint("", 0));
    }

    public void SetCountdownTimes()
    {
        for (var i = 0; i < TrackDataSections.Count; i++)
        {
            var section = TrackDataSections[i];
            section.countdownFinishTime = GetCountdownFinishTime(section);
            // The time was set on a copy, so it has to be stored back into the list.
            TrackDataSections[i] = section;
        }
    }

    public void CreateSplineData() => Spline?.UpdateData(this);

    public void CreateGroundSettingsOverTime()
    {
        for (var i = 0; i < TrackDataSections.Count; i++)
        {
            var section = TrackDataSections[i];
            section.facetedGroundSettings!.Clear();
            if (section.groundSettingsToUse.IsAlive()) AddGroundSettings(section, section.groundSettingsToUse);
            // Has to follow the filling of this section, because the previous one borrows its
            // first entry.
            if (i > 0) BlendIntoNextSection(TrackDataSections[i - 1], section);
        }
    }

    /// <summary>
    /// Steps back from the first note by the chart's offset, or by four beats without one. At a
    /// steady 120 beats per minute a first note at 10 s gives 8 s.
    /// </summary>
    private float GetCountdownFinishTime(PlayableTrackDataSection section)
    {
        var firstNote = section.noteData!.GetNote(section.firstNoteIndex);
        var offset = section.trackData.Alive()?.goBeatOffsetFromFirstNote ?? DefaultGoBeatOffset;
        return (float)this.GetTimeOffsetByBeats(firstNote.tick.ToSecondsFloat(), offset);
    }

    /// <summary>
    /// Outside editing, "Chorus" at 4.5 s moves to 0. "Chorus" at 20 s as the first cue point stays
    /// there and gets "Intro" at 0 before it.
    /// </summary>
    private void AddCuePoint(string name, double time, Dictionary<string, int> names)
    {
        if (EditorTrackCuePoints.Count > 0 && Math.Abs(EditorTrackCuePoints[^1].time - time) <= SamePlace) return;

        // The first place is always the very start. Who edits finds each where they set it.
        var isEdited = Setup is { SetupParameters: { editMode: true, playType: not PlayType.Practice } };
        if (time < EarliestCuePoint && !isEdited) time = 0;
        if (time > SamePlace && EditorTrackCuePoints.Count == 0) EditorTrackCuePoints.Add(new CuePoint(CountName(name == "" ? "" : "Intro", names), 0));
        EditorTrackCuePoints.Add(new CuePoint(CountName(name, names), time));
    }

    /// <summary>Chorus, Chorus 2, Chorus 3.</summary>
    private static string CountName(string name, Dictionary<string, int> names)
    {
        if (name == "") return "";
        var count = names[name] = names.GetValueOrDefault(name) + 1;
        return count > 1 ? $"{name} {count}" : name;
    }

    /// <summary>
    /// Needs the settings in order of tick, since the loop stops at the first one beyond the limit.
    /// Every section but the last stops two beats early to leave room for the blend.
    /// </summary>
    private void AddGroundSettings(PlayableTrackDataSection section, FacetedGroundSettingsCollection collection)
    {
        var entries = section.facetedGroundSettings!;
        var isLast = section.index == TrackDataSections.Count - 1;
        var limit = isLast ? section.EndTick : GetBlendStart(section);
        var isPiece = Setup?.SetupParameters.playType == PlayType.Endless;
        foreach (var setting in section.groundSettingsOverTimeAsset.Alive()?.settingsOverTime ?? [])
        {
            var tick = setting.Tick + section.chartOffset;
            if (tick > limit || (isPiece && setting.Tick >= section.chartRange.max)) break;
            // A piece out of a song begins, with its lead-in, where that has led by then.
            if (isPiece && (entries.Count == 0 || setting.Tick <= section.chartRange.min + Rounded))
            {
                // For a range that starts at 1000, settings at 0, 600 and 1005 replace one another
                // and the last one holds from StartTick; 1005 still counts because of the ten
                // ticks of tolerance. One at 1400 is then added after it.
                entries.Clear();
                tick = section.StartTick;
            }
            entries.Add(MakeColouring(collection.GetSettingsForName(setting.name)) with
            {
                Tick = tick,
                TransitionLength = setting.TransitionLength.Min(limit - tick),
            });
        }
        if (entries.Count > 0) return;
        entries.Add(MakeColouring(collection.GetDefault()) with { Tick = section.StartTick });
    }

    private static FacetedGroundSettingsAtTime MakeColouring(FacetedGroundSettingsAssetReference? colouring)
    {
        var alternates = BackgroundSystem.Instance?.GetAlternateGroundSettings(colouring) ?? default;
        return new FacetedGroundSettingsAtTime
        {
            groundSettings = colouring.GetLoadedAsset(),
            alternateDark = alternates.alternateDark.GetLoadedAsset(),
            alternateLight = alternates.alternateLight.GetLoadedAsset(),
        };
    }

    /// <summary>Over its last beats a section takes on the first colouring of the next one.</summary>
    private void BlendIntoNextSection(PlayableTrackDataSection section, PlayableTrackDataSection next)
    {
        // The section's own entries may lie on the blend start itself, so the blend begins one
        // tick later. From a blend start of 3000 and an end of 4000 come tick 3001 and length 999.
        var tick = GetBlendStart(section) + 1;
        section.facetedGroundSettings!.Add(next.facetedGroundSettings.GetFirstElementOrDefault() with
        {
            Tick = tick,
            TransitionLength = section.EndTick - tick,
        });
    }

    private TrackTick GetBlendStart(PlayableTrackDataSection section) =>
        this.GetTimeOffsetByBeats(section.EndTick.ToSecondsFloat(), -BlendBeats).ToTrackTick();
}
