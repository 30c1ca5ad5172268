namespace Zelk.Editor;

/// <summary>What is edited and how, with buttons for it.</summary>
public sealed partial class TrackEditorInfoPanel : Behaviour
{
    /// <summary>The keyboard belongs to somebody else in this frame.</summary>
    public bool PreventInput => !TrackEditorGUI.AllowPracticeInput || ZuNavigableInputField.IsAnInputFieldActive;
}
