namespace Zelk.Backgrounds;

/// <summary>A corner of the ground.</summary>
public struct FacetedMeshVert
{
    public Vector3 position, normal;

    /// <summary>Its place on the flat ground.</summary>
    public Vector2 uv0;

    /// <summary>Where its height is read.</summary>
    public Vector2 uv1;

    /// <summary>1 for what rises, 0 for what stays on the ground.</summary>
    public float displace;
}
