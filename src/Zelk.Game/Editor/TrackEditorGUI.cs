namespace Zelk.Editor;

/// <summary>The editor for charts. What stands here is what charts need to know of it.</summary>
public sealed class TrackEditorGUI
{
    static TrackEditorGUI() => StaticState.OnReset(static () =>
    {
        editorMode = EditorMode.NoteEditor;
        UsedInputCommand = null;
        EditedChart = null;
    });

    private TrackEditorGUI()
    {
    }

    public enum EditorMode
    {
        NoteEditor = 0,
        TrackTurnEditor = 1,
        ClipSectionEditor = 2,
        ClipInfoEditor = 3,
        LyricEditor = 4,
    }

    public static EditorMode editorMode { get; set; }

    /// <summary>Submit and cancel go to the editor's panels, not to the chart.</summary>
    public static bool AllowUICommands => false;

    /// <summary>The command that caused the current edit.</summary>
    public static Enum? UsedInputCommand { get; set; }

    /// <summary>The chart that is being edited right now. Its changes are no news to the one who makes them.</summary>
    public static TrackData? EditedChart { get; set; }
}
