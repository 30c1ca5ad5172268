namespace Zelk.Editor;

/// <summary>The player takes the clip to another place with the pointer. It is silent until they let go.</summary>
public sealed partial class ClipInfoEditorPanel
{
    private void HandleFullTimeLineStartDrag() => StartScrubbing();

    private void HandleFullTimeLineMoveDrag(Vector2 delta, Vector2 position)
    {
        if (Clip is { } clip) Editor?.SetClipInfoTime(clip.ClipLength * position.X, false);
    }

    private void HandleFullTimeLineStopDrag() => StopScrubbing();

    private void HandleZoomedTimeLineStartDrag() => StartScrubbing();

    /// <summary>The clip sticks to the pointer: to the right lies what was.</summary>
    private void HandleZoomedTimeLineMoveDrag(Vector2 delta, Vector2 position)
    {
        if (Editor is { } editor) editor.SetClipInfoTime(PreviewTime - delta.X * 2.0 * editor.GUIEditorZoom, false);
    }

    private void HandleZoomedTimeLineStopDrag() => StopScrubbing();

    private void StartScrubbing()
    {
        if (Editor is not { } editor) return;
        wasPlayingClipBeforeDrag = editor.clipInfoEditorData.shouldBePlaying;
        editor.StopClipInfoPlaying();
    }

    private void StopScrubbing()
    {
        Editor?.SetClipInfoTime(PreviewTime, wasPlayingClipBeforeDrag);
        wasPlayingClipBeforeDrag = false;
    }
}
