namespace Zelk.Editor;

/// <summary>When each syllable is sung.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Once a frame while this mode is active.</summary>
    public void HandleLyricEditorInput()
    {
    }

    /// <summary>The cursor follows the text that is being edited. Once a frame, in every mode.</summary>
    public void UpdateCursorToSelectedLyricText()
    {
    }

    public void ChangeLyricsText(string text)
    {
    }
}
