/*
 * Holds the matrices of a draw and hands them out by shader property id, so that a caller can ask
 * here and look elsewhere on false.
 */
namespace Brenko.Engine;

/// <summary>What every draw brings along: where the object stands, and through which eye it is seen.</summary>
internal struct DrawMatrices
{
    private static readonly int ObjectToWorldId = ShaderIds.Of("_ObjectToWorld");
    private static readonly int ViewId = ShaderIds.Of("_View");
    private static readonly int ProjectionId = ShaderIds.Of("_Projection");
    private static readonly int ViewProjectionId = ShaderIds.Of("_ViewProjection");
    private static readonly int InverseViewProjectionId = ShaderIds.Of("_InverseViewProjection");

    public Mat4 ObjectToWorld, View, Projection, ViewProjection;

    /// <summary>
    /// The inverse is worked out anew at each request, not kept.
    /// </summary>
    public readonly bool TryGet(int id, out Mat4 matrix)
    {
        if (id == ObjectToWorldId) matrix = ObjectToWorld;
        else if (id == ViewProjectionId) matrix = ViewProjection;
        else if (id == ViewId) matrix = View;
        else if (id == ProjectionId) matrix = Projection;
        else if (id == InverseViewProjectionId) matrix = ViewProjection.Inverse;
        else
        {
            matrix = default;
            return false;
        }
        return true;
    }

    /// <summary>
    /// Sets all three together, since ViewProjection does not follow when View or Projection is
    /// changed alone. The view stands on the right because it is applied to a point first.
    /// </summary>
    public void See(in Mat4 view, in Mat4 projection) =>
        (View, Projection, ViewProjection) = (view, projection, projection * view);
}
