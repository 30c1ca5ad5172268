namespace Zelk.Editor;

/// <summary>What can be done, and the key for it.</summary>
public sealed class TrackEditorLegendPanelElement : EditorPanelRow
{
    private const float Gap = 6f;

    /// <summary>The shorter the key's name, the more room there is for what it does.</summary>
    public void SetValue(string newValue)
    {
        SetText(valueText, newValue);
        if (headingText.IsAlive() && valueText.IsAlive())
            headingText.RectTransform.OffsetMax = new Vector2(-valueText.PreferredWidth - Gap, 0f);
    }
}
