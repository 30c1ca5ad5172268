/*
 * Translates between EditorMode and the game states through StateOf: reading the mode looks for
 * the active state, and setting it activates one. The mode checks combine that answer with
 * Track.IsEditing.
 */
namespace Zelk.Editor;

/// <summary>Each mode is a state of the game. The editor keeps none of its own.</summary>
public sealed partial class TrackEditorGUI
{
    public enum EditorMode
    {
        NoteEditor = 0,
        TrackTurnEditor = 1,
        ClipSectionEditor = 2,
        ClipInfoEditor = 3,
        LyricEditor = 4,
    }

    public static EditorMode editorMode
    {
        get
        {
            // The first active state in enum order wins. The loop ends at LyricEditor, so a mode
            // numbered after it would not be found.
            for (var mode = EditorMode.NoteEditor; mode <= EditorMode.LyricEditor; mode++)
                if (StateOf(mode).IsActive()) return mode;
            return EditorMode.NoteEditor;
        }
        set => StateOf(value).BecomeActive();
    }

    /// <summary>The song itself is edited, and not the timing of its audio.</summary>
    public static bool IsTrackDataMode => !IsClipInfoMode;

    /// <summary>
    /// False outside editing even while the ClipInfoEditor state is active, which makes
    /// IsTrackDataMode true then.
    /// </summary>
    public static bool IsClipInfoMode => Track.IsEditing && editorMode == EditorMode.ClipInfoEditor;

    public static bool IsTrackTurnMode => Track.IsEditing && editorMode == EditorMode.TrackTurnEditor;

    public void SetEditorModeIfAllowed(EditorMode mode)
    {
        if (AllowedEditorModes.Contains(mode)) editorMode = mode;
    }

    public void CycleEditorMode()
    {
        // A current mode that is not in the list has index -1, so (-1 + 1) % Count gives 0, the
        // first allowed one. From the last of three, (2 + 1) % 3 wraps to 0 as well.
        if (AllowedEditorModes.Count > 0)
            editorMode = AllowedEditorModes[(AllowedEditorModes.IndexOf(editorMode) + 1) % AllowedEditorModes.Count];
    }

    public void OnEditNotesPressed() => editorMode = EditorMode.NoteEditor;

    public void OnEditTrackTurnsPressed() => editorMode = EditorMode.TrackTurnEditor;

    public void OnEditClipInfoPressed() => editorMode = EditorMode.ClipInfoEditor;

    public void OnEditLyricsPressed() => editorMode = EditorMode.LyricEditor;

    private static GameState? StateOf(EditorMode mode) => mode switch
    {
        EditorMode.NoteEditor => GameStates.NoteEditor,
        EditorMode.TrackTurnEditor => GameStates.TrackTurnEditor,
        EditorMode.ClipSectionEditor => GameStates.ClipSectionEditor,
        EditorMode.ClipInfoEditor => GameStates.ClipInfoEditor,
        EditorMode.LyricEditor => GameStates.LyricEditor,
        _ => null,
    };
}
