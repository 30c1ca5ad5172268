namespace Brenko.Utility;

/// <summary>Through which eye passes draw. The device turns no target upside down, so projections go to it as they are.</summary>
public static class InternalRenderingUtils
{
    public static void SetViewAndProjectionMatrices(this RenderContext context, in Mat4 viewMatrix, in Mat4 projectionMatrix) =>
        context.SetMatrices(viewMatrix, projectionMatrix);

    public static void SetViewAndProjection(this RenderContext context, (Mat4 View, Mat4 Projection) matrices) =>
        context.SetMatrices(matrices.View, matrices.Projection);

    /// <summary>Back to the camera whose picture grows.</summary>
    public static void ResetViewAndProjection(this RenderContext context)
    {
        if (context.Camera.Alive() is { } camera)
            context.SetMatrices(camera.View, camera.Projection);
    }
}
