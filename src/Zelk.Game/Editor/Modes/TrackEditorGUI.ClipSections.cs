namespace Zelk.Editor;

/// <summary>Which bars of the audio play, and how one part fades into the next.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Once a frame while this mode is active.</summary>
    public void HandleClipSectionEditorInput()
    {
    }

    /// <summary>Puts the two buttons at the end of the song that is nearer. Once a frame while anything is edited.</summary>
    public void UpdateClipSectionButtons()
    {
    }

    /// <summary>One of those buttons was pressed.</summary>
    public void OnClipDataChangePressed(int direction)
    {
    }
}
