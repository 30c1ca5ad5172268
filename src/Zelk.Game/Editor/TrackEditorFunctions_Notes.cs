namespace Zelk.Editor;

/// <summary>The commands that set and change notes.</summary>
public sealed partial class TrackEditorFunctions_Notes : TrackEditorFunctions;
