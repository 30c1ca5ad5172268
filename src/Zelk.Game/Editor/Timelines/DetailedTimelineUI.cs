namespace Zelk.Editor;

/// <summary>The seconds around the cursor, with notes, bars and words.</summary>
public sealed partial class DetailedTimelineUI : CodeControlledMaskableGraphic
{
    /// <summary>With two buttons that add and remove bars; the editor places and shows it.</summary>
    public RectTransform? clipDataButtons;
    public Button? clipDataLeftButton, clipDataRightButton;

    /// <summary>Takes over what the editor shows in this frame.</summary>
    public void UpdateState(TrackEditorGUI trackEditor)
    {
    }

    /// <summary>Shows or hides the waveform.</summary>
    public void ToggleSpectrum()
    {
    }

    protected override void OnRebuild()
    {
    }
}
