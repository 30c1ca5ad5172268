namespace Zelk.Editor;

public sealed partial class TrackEditorGUI
{
    /// <summary>What one frame of the editor works with.</summary>
    public struct FrameInfo
    {
        public PlayableTrackDataHandle? trackDataHandle;
        public double currentTimeNoLatency;
        public double basePitch;
        public TrackTick currentTick;
        public bool isPlayingTrackMusic;
        public TrackInfo? trackInfo;
        public double currentTimeWithLatency;

        /// <summary>The clip whose timing is edited; none in all other modes.</summary>
        public ClipInfo? clipInfo;
        public PlayState? playState;
        public bool shouldBeInEditMode;

        public readonly PlayableTrackData? trackData => trackDataHandle?.Data;

        public readonly PlayableNoteData? noteData => trackData?.GetNoteData(0);

        public readonly double currentTime => currentTimeWithLatency;

        /// <summary>The chart under the cursor.</summary>
        public readonly TrackData? trackDataAsset => trackData?.GetTrackDataSectionForTick(currentTick).trackData;
    }

    public void UpdateFrameInfo()
    {
        var playState = PlayState.Active;
        var handle = playState?.Handle;
        var track = handle?.Data;
        var trackInfo = track.GetInfoRefForFirstSegment().GetLoadedAsset();
        var time = playState.GetMusicTime();
        frameInfo = new FrameInfo
        {
            playState = playState,
            trackDataHandle = handle,
            trackInfo = trackInfo,
            clipInfo = IsClipInfoMode ? (track?.GetEditorClipInfoRef()).GetLoadedAsset() : null,
            shouldBeInEditMode = track?.Setup is { SetupParameters.editMode: true } || Track.IsEditing,
            currentTick = time.ToTrackTick(),
            currentTimeNoLatency = time,
            currentTimeWithLatency = time,
            isPlayingTrackMusic = playState.IsMusicPlaying(),
            basePitch = PlayState.BasePitch,
        };
        // A track that can't be loaded any more needs its charts all the same, for whoever takes back what is wrong with them.
        if (track != null || handle == null) _difficulties.ChangeReferences(trackInfo?.difficulties);
        if (handle == null) LetGoOfLooks();
        UpdateClapNotes(track, playState);
    }

    /// <summary>What was mixed ahead is mixed anew, with the claps or without.</summary>
    private void UpdateClapNotes(PlayableTrackData? track, PlayState? playState)
    {
        var wanted = EnableClapNotes && Track.IsEditing;
        if (track == null || track.EditorClapNotesEnabled == wanted) return;
        track.EditorClapNotesEnabled = wanted;
        playState?.PlaybackHandle?.ClearCachedAudio();
    }
}
