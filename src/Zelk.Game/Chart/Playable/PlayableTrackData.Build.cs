/*
 * Rebuilds a track's play data in one pass. AssignNewData drops what was derived before, takes
 * over setup and charts, then runs steps that read what earlier ones left. TrackBuild adds the
 * segments one by one; only then are fades and lyrics placed, as both go through the finished
 * ClipSections.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    /// <summary>Builds everything anew from a setup and what was loaded for it.</summary>
    public void AssignNewData(PlayableTrackDataSetup setup, PlayableTrackDataHandle.LoadedData loadedData)
    {
        ClearCache();
        Setup = setup;
        TrackDataList.Clear();
        // Every segment needs its chart by now: CollectClipInfos and SumUpCharts read each entry
        // without a null check.
        foreach (var segment in loadedData.segments) TrackDataList.Add(segment.trackData!);
        CollectClipInfos();
        SumUpCharts();

        CreatePlayableTrackDataSectionClipSectionsAndNotes(loadedData);
        CreateCuePoints();
        SetCountdownTimes();
        Spline = loadedData.spline;
        CreateSplineData();
        CreateGroundSettingsOverTime();
        CalculateHashForCutsom(loadedData);
    }

    private void CollectClipInfos()
    {
        individualClipInfos.Clear();
        foreach (var trackData in TrackDataList)
            foreach (var reference in trackData.clipInfoAssetReferences)
                if (!individualClipInfos.Exists(known => AssetReference.Equals(known, reference))) individualClipInfos.Add(reference);
    }

    /// <summary>
    /// The most generous chart counts for the whole track: with maximum healths of 100 and 150 it
    /// is 150.
    /// </summary>
    private void SumUpCharts()
    {
        MaxHealth = 0;
        HealthReviveSpeed = 0f;
        foreach (var trackData in TrackDataList)
        {
            var settings = GameplayVariables.Instance.GetSettingsForDifficulty(trackData.difficultyType);
            MaxHealth = Math.Max(MaxHealth, settings.maxHealth);
            HealthReviveSpeed = Math.Max(HealthReviveSpeed, settings.healthReviveSpeed);
        }
    }

    private void CreatePlayableTrackDataSectionClipSectionsAndNotes(PlayableTrackDataHandle.LoadedData loadedData)
    {
        TimeSignatureSegments.Clear();
        Beats.Reset(0);
        ClipSections.Clear();
        TrackDataSections.Clear();
        TrackSpeeds.Clear();
        BackgroundsAtTime.Clear();

        var build = new TrackBuild(this);
        // Setup segment and loaded segment are paired by index, so both must be in the same order.
        for (var i = 0; i < loadedData.segments.Length; i++) build.AddSegment(TrackDataSegments[i], loadedData.segments[i]);
        PlaceTransitionsOnTrack();
        CreateLyricData();
    }

    /// <summary>A fade keeps its length in beats, also where the track plays at another tempo than its clip.</summary>
    private void PlaceTransitionsOnTrack()
    {
        for (var i = 0; i < ClipSections.Count; i++)
        {
            var section = ClipSections[i];
            if (!TryGetClipInfo(section, out var clipInfo)) continue;
            // The fade goes from clip time to beats to track time: one second at 120 beats per
            // minute is two beats, which last two seconds where the track plays at 60.
            section.transitionTrackIn = this.GetTimeRangeFromFromBeatRangeAtTime(
                section.StartTrackTimeNoTransition,
                clipInfo.GetBeatRangeForTimeRangeAtBar(section.startingClipBar, section.transitionClipIn));
            section.transitionTrackOut = this.GetTimeRangeFromFromBeatRangeAtTime(
                section.EndTrackTimeNoTransition,
                clipInfo.GetBeatRangeForTimeRangeAtBar(section.endClipBar, section.transitionClipOut));
            // The section was changed as a copy, so without this the fades would be lost.
            ClipSections[i] = section;
        }
    }
}
