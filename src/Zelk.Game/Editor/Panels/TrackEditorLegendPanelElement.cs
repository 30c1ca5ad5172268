namespace Zelk.Editor;

/// <summary>What can be done, and the key for it.</summary>
public sealed class TrackEditorLegendPanelElement : EditorPanelRow
{
    public void SetValue(string newValue) => SetText(valueText, newValue);
}
