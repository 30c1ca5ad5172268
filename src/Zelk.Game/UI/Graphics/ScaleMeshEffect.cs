namespace Zelk.UI;

/// <summary>Draws a graphic larger or smaller than its place, which stays.</summary>
public sealed class ScaleMeshEffect : MeshEffect
{
    private const float LeastChange = 0.001f;

    public Vector3 scale = Vector3.One;

    [NotStored] private Vector3 _drawnScale = Vector3.One;

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (Graphic is { } graphic) PerformScale(graphic.GetPixelAdjustedRect(), scale, mesh);
    }

    /// <summary>Animators write each frame, also what has not changed.</summary>
    protected override void OnAnimated()
    {
        if (Utils.UpdateValue(ref _drawnScale, scale)) base.OnAnimated();
    }

    /// <summary>About the middle of the bounds.</summary>
    public static void PerformScale(Rect bounds, Vector3 scale, MeshBuilder mesh)
    {
        if (!Changes(scale.X) && !Changes(scale.Y) && !Changes(scale.Z)) return;
        var center = new Vector3(bounds.Center, 0f);
        foreach (ref var vertex in mesh.Vertices) vertex.position = center + scale * (vertex.position - center);

        static bool Changes(float scale) => MathF.Abs(scale - 1f) > LeastChange;
    }
}
