namespace Brenko.Utility;

/// <summary>Takes hits of pointers and shows nothing.</summary>
public sealed class NonDrawingGraphic : Graphic
{
    /// <summary>The pointer also reaches the game behind the interface.</summary>
    public bool allowGamePassthrough;

    protected override void OnPopulateMesh(MeshBuilder mesh) { }
}
