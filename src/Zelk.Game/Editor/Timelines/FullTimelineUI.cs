namespace Zelk.Editor;

/// <summary>The whole song, with its named places and what the other timeline shows of it.</summary>
public sealed partial class FullTimelineUI : CodeControlledMaskableGraphic
{
    /// <summary>Takes over what the editor shows in this frame.</summary>
    public void UpdateState(TrackEditorGUI trackEditor)
    {
    }

    protected override void OnRebuild()
    {
    }
}
