namespace Zelk.Rendering;

/// <summary>The wheel and the track that the player has equipped.</summary>
public partial class PlayStateContainer
{
    /// <summary>Loads them when they changed.</summary>
    public void CreateVisuals()
    {
        if (WheelVisuals.IsAlive() || wheelCenter.Alive() is not { } center || ItemSystem.Settings is not { } items) return;
        center.SceneObject.SetActive(false);
        var skin = items.trackSkinTemplate.Alive() is { } skinTemplate ? SceneObject.Instantiate(skinTemplate, center) : null;
        SplineRenderer = skin?.FindInDescendants<SplineRenderer>(inactiveToo: true);
        var wheel = items.wheelVisualsTemplate.Alive() is { } wheelTemplate ? SceneObject.Instantiate(wheelTemplate, center) : null;
        WheelVisuals = wheel?.FindInDescendants<WheelVisuals>(inactiveToo: true);
        if (WheelVisuals is { } visuals)
        {
            if (visuals.WedgeMeshes.Count == 0) visuals.CreateWedges(items.wheelWedgeTemplate);
            visuals.Initialise(this);
        }
        skin?.SetActive(true);
        wheel?.SetActive(true);
        center.SceneObject.SetActive(true);
        AssignRenderLayer(Transform, RenderingLayerMask);
    }

    private void UnloadVisuals()
    {
    }

    /// <summary>So that the four beats counted in end at this time, in seconds.</summary>
    public void SetCountdownEnd(double time)
    {
    }

    public void ClearHoldEdges() => holdNoteEdgeStrips.Alive()?.Clear();
}
