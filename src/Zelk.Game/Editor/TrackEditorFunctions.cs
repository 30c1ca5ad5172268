/*
 * Pairs commands with callbacks and carries them out. A derived class registers them with
 * AddFunction, and HandleInputs goes through them in that order, so of two commands pressed in the
 * same frame the one added earlier wins. The static properties read the state of the editor afresh
 * at each use, and give null or default while there is no editor.
 */
namespace Zelk.Editor;

/// <summary>What the commands of a mode do. At most one is carried out in a frame: the first whose key is pressed.</summary>
public abstract class TrackEditorFunctions
{
    public delegate void EditorFunctionDelegate();

    public List<EditorFunction> EditorFunctions { get; } = [];

    protected static TrackEditorGUI? editor => TrackEditorGUI.Instance;

    protected static TrackEditorGUI.FrameInfo frameInfo => editor?.frameInfo ?? default;

    protected static PlayableTrackData? trackData => frameInfo.trackData;

    protected static PlayableNoteData? noteData => frameInfo.noteData;

    public void HandleInputs()
    {
        foreach (var function in EditorFunctions)
        {
            if (!TrackEditorGUI.CheckCommand(function.input)) continue;
            function.callback();
            return;
        }
    }

    protected static void BeginEditing() => editor?.BeginEditing();

    protected static void EndEditing() => editor?.EndEditing();

    protected void AddFunction(ZelkCommands command, EditorFunctionDelegate callback) =>
        EditorFunctions.Add(new EditorFunction(command, callback));

    public readonly record struct EditorFunction(ZelkCommands input, EditorFunctionDelegate callback);
}
