namespace Zelk.Editor;

/// <summary>The song as such: its audio, tempo, bars, named places, texts and difficulties.</summary>
public sealed partial class ClipInfoEditorPanel : Behaviour
{
    /// <summary>Where the pointer is measured while it scrolls and zooms.</summary>
    public RectTransform? zoomedTimeline;

    /// <summary>Once a frame while the editor is in this mode.</summary>
    public void UpdateState(TrackEditorGUI trackEditor)
    {
    }

    public void NewTrackPlaying()
    {
    }
}
