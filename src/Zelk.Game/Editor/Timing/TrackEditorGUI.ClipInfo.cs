namespace Zelk.Editor;

/// <summary>The audio clip alone, played in its own time while its tempo is set.</summary>
public sealed partial class TrackEditorGUI
{
    public void SetClipInfoTime(double clipTime, bool forcePlay)
    {
    }

    public void StopClipInfoPlaying()
    {
    }

    /// <summary>The player has typed which bars the menus should play.</summary>
    public void EndPreviewLoopStart(string text)
    {
    }

    public struct ClipInfoEditorData
    {
        public bool shouldBePlaying;

        /// <summary>Made when it is first needed.</summary>
        public TrackPlaybackHandle? playbackHandle;

        public readonly bool isActuallyPlaying => shouldBePlaying && playbackHandle.IsMusicPlaying();

        /// <summary>In the clip.</summary>
        public readonly double GetCurrentTrackTime() => playbackHandle.GetCurrentTime();
    }
}
