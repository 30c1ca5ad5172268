/*
 * Adds, removes and chooses cue points in two lists: those of the whole track and those of the one
 * clip being timed. A change made on the track turns track time into clip time, writes to the
 * ClipInfo found there and then calls CreateCuePoints, while a change to the clip goes straight to
 * its own list. The choices are kept as plain indices and clamped when read, since either list may
 * have become shorter. Adding a new point or removing one needs an open edit; choosing does not.
 */
namespace Zelk.Chart;

/// <summary>Named places, on the track and in the clip that is being timed, and which of each is chosen.</summary>
public sealed partial class PlayableTrackData
{
    /// <summary>What the editor chose. It outlives every rebuild.</summary>
    private StatefulData statefulData;

    public bool EditorClapNotesEnabled
    {
        get => statefulData.editorClapNotesEnabled;
        set => statefulData.editorClapNotesEnabled = value;
    }

    /// <summary>Which of the track's clips the editor times.</summary>
    public int CurrentClipInfoIndex { get; set; }

    /// <summary>The places of that clip; none while it is not loaded.</summary>
    public List<CuePoint>? EditorClipCuePoints =>
        GetEditorClipInfoRef().TryGetLoadedAsset(out var clipInfo) ? clipInfo.cuePoints : null;

    /// <summary>
    /// Clamped only on reading, and the stored value stays: with 5 stored and three places it gives
    /// 2, and 5 again once there are six. An empty list gives 0, for which CurrentTrackCuePoint is
    /// a default value.
    /// </summary>
    public int CurrentTrackCuePointIndex
    {
        get => statefulData.currentTrackCuePointIndex.Clamp(0, Math.Max(EditorTrackCuePoints.Count - 1, 0));
        set => statefulData.currentTrackCuePointIndex = value;
    }

    public CuePoint CurrentTrackCuePoint => EditorTrackCuePoints.GetElementOrDefault(CurrentTrackCuePointIndex);

    public double CurrentTrackCuePointTime => CurrentTrackCuePoint.time;

    /// <summary>-1 when the clip has no places.</summary>
    public int CurrentClipCuePointIndex
    {
        // Unlike the track's index, this one writes the clamped value back, so reading it can
        // change the choice. After a read with no places -1 is stored, which becomes 0 as soon as
        // the clip has one.
        get
        {
            var last = EditorClipCuePoints.GetLengthOrZero() - 1;
            return statefulData.currentClipCuePointIndex = last < 0
                ? -1
                : statefulData.currentClipCuePointIndex.Clamp(0, last);
        }
    }

    public CuePoint CurrentClipCuePoint => EditorClipCuePoints.GetElementOrDefault(CurrentClipCuePointIndex);

    public double CurrentClipCuePointTime => CurrentClipCuePoint.time;

    public ClipInfoAssetReference? GetEditorClipInfoRef() => individualClipInfos.GetElementOrDefault(CurrentClipInfoIndex);

    /// <summary>
    /// The lower bound is 0 even without places; the next read of the index turns that into -1.
    /// </summary>
    public void SelectClipCuePoint(int cuePointIndex) => statefulData.currentClipCuePointIndex =
        cuePointIndex.Clamp(0, Math.Max(EditorClipCuePoints.GetLengthOrZero() - 1, 0));

    /// <summary>
    /// Stepping past either end stays at that end, because the selection clamps.
    /// </summary>
    public void SelectNextClipCuePoint() => SelectClipCuePoint(CurrentClipCuePointIndex + 1);

    public void SelectPreviousClipCuePoint() => SelectClipCuePoint(CurrentClipCuePointIndex - 1);

    /// <summary>
    /// Without places this stores -1, which the getter reads as 0.
    /// </summary>
    public void SelectNextTrackCuePoint() =>
        CurrentTrackCuePointIndex = Math.Min(CurrentTrackCuePointIndex + 1, EditorTrackCuePoints.Count - 1);

    public void SelectPreviousTrackCuePoint() => CurrentTrackCuePointIndex = Math.Max(CurrentTrackCuePointIndex - 1, 0);

    public int? GetCuePointClosestToTime(double trackTime) => FindClosest(EditorTrackCuePoints, trackTime);

    /// <summary>
    /// Without any places the choice stays as it is.
    /// </summary>
    public void SelectTrackCuePointClosestToTime(float trackTime) =>
        CurrentTrackCuePointIndex = GetCuePointClosestToTime(trackTime) ?? CurrentTrackCuePointIndex;

    public void SelectClipCuePointClosestToTime(float clipTime) => statefulData.currentClipCuePointIndex =
        FindClosest(EditorClipCuePoints, clipTime) ?? statefulData.currentClipCuePointIndex;

    /// <summary>
    /// Needs a loaded clip under the time; in a gap between clip sections the answer is false.
    /// </summary>
    public bool WouldAddCuePointToTrack(double trackTime) => TryGetClipSection(trackTime, out var section) &&
        TryGetClipInfo(section, out var clipInfo) && clipInfo.WouldAddCuePoint(section.TrackTimeToClipTime(trackTime));

    public bool WouldAddCuePointToClip(double clipTime) =>
        GetEditorClipInfoRef().TryGetLoadedAsset(out var clipInfo) && clipInfo.WouldAddCuePoint(clipTime);

    /// <summary>The new place is the chosen one. Where there is one already, that is chosen, which needs no edit.</summary>
    public void AddCuePointToTrack(double trackTime)
    {
        // Without an edit only the adding of a new place is stopped. Where one exists already the
        // method goes on, and AddCuePoint then serves to get the time of the place to choose.
        if (!IsEditing && WouldAddCuePointToTrack(trackTime)) return;
        if (!TryGetClipSection(trackTime, out var section) || !TryGetClipInfo(section, out var clipInfo)) return;
        var clipTime = clipInfo.AddCuePoint(section.TrackTimeToClipTime(trackTime));
        // Has to come before the selection, which searches the track's list and would otherwise
        // miss the new place.
        CreateCuePoints();
        SelectTrackCuePointClosestToTime((float)section.ClipTimeToTrackTime(clipTime));
    }

    /// <summary>The same for the clip that is being timed.</summary>
    public void AddCuePointToClip(double clipTime)
    {
        if (!IsEditing && WouldAddCuePointToClip(clipTime)) return;
        // No rebuild is needed here, because the list that is searched is the clip's own.
        if (GetEditorClipInfoRef().TryGetLoadedAsset(out var clipInfo))
            SelectClipCuePointClosestToTime((float)clipInfo.AddCuePoint(clipTime));
    }

    public void RemoveCurrentCuePointFromTrack()
    {
        // The pattern fails when the clip is null, which is how FindCurrentTrackCuePoint reports
        // that no clip has a place there.
        if (!IsEditing || FindCurrentTrackCuePoint() is not { clipInfo: { } clipInfo, cuePoint: var cuePoint }) return;
        clipInfo.RemoveCuePoint(cuePoint.time);
        CreateCuePoints();
    }

    public void RemoveCurrentCuePointFromClip()
    {
        if (IsEditing && !EditorClipCuePoints.IsNullOrEmpty() && GetEditorClipInfoRef().TryGetLoadedAsset(out var clipInfo))
            clipInfo.RemoveCuePoint(CurrentClipCuePointTime);
    }

    /// <summary>The place of a clip that is chosen on the track; none where that is only the start of the song.</summary>
    public CuePointWithContext FindCurrentTrackCuePoint()
    {
        // The place is found by time alone: the chosen track time is mapped into the clip playing
        // there, and the clip is asked whether it has a place at that point. The result carries an
        // empty name, so only its time and clip are of use.
        if (!TryGetClipSection(CurrentTrackCuePointTime, out var section) || !TryGetClipInfo(section, out var clipInfo)) return default;
        var clipTime = section.TrackTimeToClipTime(CurrentTrackCuePointTime);
        return clipInfo.HasCuePoint(clipTime) ? new CuePointWithContext { clipInfo = clipInfo, cuePoint = new CuePoint("", clipTime) } : default;
    }

    public CuePointWithContext GetCurrentCuePointWithContext() =>
        !EditorClipCuePoints.IsNullOrEmpty() && GetEditorClipInfoRef().TryGetLoadedAsset(out var clipInfo)
            ? new CuePointWithContext { clipInfo = clipInfo, cuePoint = CurrentClipCuePoint }
            : default;

    /// <summary>
    /// Expects the places in ascending order of time. With places at 0, 10 and 20, a time of 4 lies
    /// before the midpoint 5 and gives index 0, while 5 itself gives 1, so a tie goes to the later
    /// place. Times before the first place give 0 and times after the last give the last; an empty
    /// or missing list gives null.
    /// </summary>
    private static int? FindClosest(List<CuePoint>? cuePoints, double time)
    {
        for (var i = 0; i < cuePoints.GetLengthOrZero(); i++)
        {
            if (i == cuePoints!.Count - 1 || time < cuePoints[i].time) return i;
            if (time < (cuePoints[i].time + cuePoints[i + 1].time) / 2) return i;
        }
        return null;
    }

    public struct CuePointWithContext
    {
        /// <summary>
        /// Null means that there is no cue point, and the other field is then a default value.
        /// </summary>
        public ClipInfo? clipInfo;
        public CuePoint cuePoint;
    }

    private struct StatefulData
    {
        public int currentTrackCuePointIndex;
        public int currentClipCuePointIndex;
        public bool editorClapNotesEnabled;
    }
}
