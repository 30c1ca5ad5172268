namespace Zelk.Editor;

/// <summary>What the panels beside the track say.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Once a frame while a track is edited.</summary>
    private void UpdateTrackInfoDetailsPanel()
    {
    }

    /// <summary>Once a frame while a track is edited.</summary>
    private void UpdateLengendPanel()
    {
    }

    /// <summary>Whenever play begins or ends.</summary>
    private void UpdateTrackEditorExplanation() => trackEditorExplanation.Alive()?.SceneObject.SetActiveIfNeeded(false);
}
