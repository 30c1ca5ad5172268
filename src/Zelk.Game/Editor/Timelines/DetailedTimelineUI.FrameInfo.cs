namespace Zelk.Editor;

public sealed partial class DetailedTimelineUI
{
    /// <summary>What one frame is drawn with. Sizes are in units of the strip.</summary>
    public struct FrameInfo
    {
        public PlayableTrackData? trackData;
        public TrackEditorGUI? trackEditor;

        /// <summary>Half of what is shown, in seconds.</summary>
        public float zoom;
        public float guiWidth, guiHeight;

        /// <summary>Of the lower left corner.</summary>
        public Vector3 position;
        public float pixelWidth, pixelHeight;
        public float normalizeColumnScale;
        public int colorProfile;
        public TrackTickRange drawTickRange;
        public TrackTick currentTrackTick;
        public int lastNoteBeforeMinDrawTick;

        public readonly PlayableNoteData? noteData => trackData?.GetNoteData(0);
    }
}
