namespace Zelk.Chart;

/// <summary>
/// A track as it is played: pieces of charts laid end to end on one timeline, with their notes, audio, beats, words and
/// looks. One object serves a play from start to end and is rebuilt in place whenever something it stands on changes.
/// </summary>
public sealed partial class PlayableTrackData : IHasBeatTimes, IHasTimeSignatures, IDisposable
{
    private static readonly Func<TrackTick, PlayableTrackDataSection, int> CompareStartTick =
        static (tick, section) => tick.CompareTo(section.StartTick);

    private readonly List<ClipInfoAssetReference> individualClipInfos = [];

    public PlayableTrackData()
    {
    }

    /// <summary>The notes of the first section. The object stays the same through every rebuild.</summary>
    public PlayableNoteData NoteData { get; private set; } = new();

    public PlayableTrackDataSetup? Setup { get; private set; }

    public List<TrackDataSegment> TrackDataSegments => Setup?.TrackDataSegments ?? [];

    /// <summary>The chart of each section.</summary>
    public List<TrackData> TrackDataList { get; private set; } = [];

    public List<PlayableTrackDataSection> TrackDataSections { get; private set; } = [];

    /// <summary>The names of all charts, in the player's language.</summary>
    public string Name => TrackDataList.Aggregate("", static (names, chart) => names.JoinWithSeparator("_", chart.Name) ?? "");

    /// <summary>The audio of the whole track, in order.</summary>
    public List<ClipSection> ClipSections { get; private set; } = [];

    public BeatTimeCache Beats { get; private set; } = new();

    public TimeSignatureSegmentCollection TimeSignatureSegments { get; private set; } = new();

    /// <summary>One for each section.</summary>
    public List<TrackSpeedAtTime> TrackSpeeds { get; private set; } = [];

    public int MaxHealth { get; private set; }

    public float HealthReviveSpeed { get; private set; }

    public List<CuePoint> EditorTrackCuePoints { get; private set; } = [];

    /// <summary>When the music ends, in seconds.</summary>
    public double SoundEndTime { get; private set; }

    public TrackTick GameplayEndTick { get; private set; }

    public List<BackgroundAtTime> BackgroundsAtTime { get; private set; } = [];

    public SplineTrackData? Spline { get; private set; }

    /// <summary>Grows with every rebuild, for those who keep what they worked out from the track.</summary>
    public int CacheIndex => localCache.index;

    public TrackType TrackType => TrackDataList.GetLastElementOrDefault()?.TrackType ?? TrackType.Song;

    public bool HasTutorialTrackData => TrackDataList.Exists(static chart => chart.isTutorial);

    public TrackData.DifficultyType Difficulty => TrackDataSections.GetFirstElementOrDefault().difficulty;

    public List<int> InvalidNotes => NoteData.invalidNotes;

    public List<bool> IsNoteInvalid => NoteData.isNoteInvalid;

    public PlayableNoteData? GetNoteData(int index) => TrackDataSections.GetElementOrDefault(index).noteData;

    /// <summary>The last section that starts at or before the tick, or the first one.</summary>
    public int GetTrackDataSectionIndexForTick(TrackTick tick) => IntRangeHelpers.ClampIndex(
        TrackDataSections.BinarySearchIterative(tick, CompareStartTick), TrackDataSections.Count);

    public PlayableTrackDataSection GetTrackDataSectionForTick(TrackTick tick) =>
        TrackDataSections.GetElementOrDefault(GetTrackDataSectionIndexForTick(tick));

    /// <summary>The first section from the index on that is no tutorial; the one at the index when all are.</summary>
    public PlayableTrackDataSection GetNextSongSection(int startingTrackDataIndex)
    {
        for (var i = Math.Max(startingTrackDataIndex, 0); i < TrackDataSections.Count; i++)
            if (TrackDataSections[i].trackType == TrackType.Song) return TrackDataSections[i];
        return TrackDataSections.GetElementOrDefault(startingTrackDataIndex);
    }

    public int GetBackgroundIndexForTick(TrackTick tick)
    {
        var index = 0;
        for (var i = 1; i < BackgroundsAtTime.Count && BackgroundsAtTime[i].startTick <= tick; i++) index = i;
        return index;
    }

    internal void EndSoundWithLastClip()
    {
        SoundEndTime = ClipSections.GetLastElementOrDefault().EndTrackTime;
        GameplayEndTick = SoundEndTime.ToTrackTick();
    }

    public void UpdateSplineData() => CreateSplineData();

    public void UpdateGroundSettingsOverTime() => CreateGroundSettingsOverTime();

    public void Dispose()
    {
        ClearMeshCache();
        _audioClipAssetsScope.ChangeReferences();
    }
}
