namespace Zelk.Editor;

/// <summary>The way that the track takes: its turns, shaped with keys while the song plays.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Once a frame while this mode is active.</summary>
    public void HandleTrackTurnEditorInput()
    {
    }
}
