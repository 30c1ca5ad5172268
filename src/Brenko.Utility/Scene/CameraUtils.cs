namespace Brenko.Utility;

public static class CameraUtils
{
    /// <summary>The view of a camera as what leads from its middle to its right and its upper edge at distance 1.</summary>
    public struct CornerVectors
    {
        public float scale;
        public Vector2 offset;
        public Vector3 toRight;
        public Vector3 toTop;

        /// <summary>The line of sight through a place in the picture, from -1 to 1, as the camera itself sees it.</summary>
        public readonly Ray GetRay(Vector2 clipPosition)
        {
            var place = clipPosition / scale - offset;
            return new Ray(Vector3.Zero, Rotation.Normalize(toRight * place.X + toTop * place.Y + Vector3.UnitZ));
        }

        /// <summary>The same out of another space. Scale and offset play no part here.</summary>
        public readonly Ray GetRay(in Mat4 matrix, Vector2 clipPosition)
        {
            var origin = matrix.MultiplyPoint(Vector3.Zero);
            var target = matrix.MultiplyPoint(toRight * clipPosition.X + toTop * clipPosition.Y + Vector3.UnitZ);
            return new Ray(origin, Rotation.Normalize(target - origin));
        }
    }

    /// <param name="camFov">From bottom to top, in degrees.</param>
    public static CornerVectors GetFrustumCorners(float camFov, float camAspect)
    {
        var top = MathF.Tan(camFov * 0.5f * MathUtils.DegreesToRadians);
        return new CornerVectors
        {
            scale = 1f,
            toRight = new Vector3(top * camAspect, 0f, 0f),
            toTop = new Vector3(0f, top, 0f),
        };
    }

    /// <summary>There is no authoring view in the game.</summary>
    public static bool IsSceneViewCamera(this Camera? camera) => false;

    public static bool IsCameraPartOfSceneOrSceneView(this Camera? camera) => camera.IsPartOfScene();
}
