/*
 * Builds the meshes along the wheel's rim that hands are tested against and that are drawn there.
 * GenerateCollisionMesh samples a CollisionCurve through Rim, picks the quads for each band and
 * makes four meshes from the same samples; AssignCollisionMesh forces this anew and gives the
 * results to the colliders and renderers. The curve is kept in a field, where DrawTouch reads it,
 * so it always belongs to the latest meshes.
 */
namespace Zelk.XR;

public sealed partial class XRPlayerRig
{
    /// <summary>
    /// At 1.875 degrees each, these reach from -240 to 240 degrees. The 128 and 127 used below are
    /// tied to half this count and must change with it.
    /// </summary>
    private const int Quads = 256;
    private const float QuadLength = MathF.PI / 96f;
    private const float Tolerance = 0.001f;

    private CollisionCurve? _collisionCurve;
    private Mesh? wheelCollisionMesh, wheelCollisionVisualMesh, wheelBeatLineVisualMesh, wheelTouchGridVisualMesh;

    /// <summary>Bends the band that hands meet, and all that is drawn along it, to the rim.</summary>
    public void AssignCollisionMesh()
    {
        // GenerateCollisionMesh returns early while this mesh is alive, so without clearing it new
        // settings would have no effect.
        wheelCollisionMesh = null;
        GenerateCollisionMesh();
        var config = grabbableWheelConfig;
        SetMesh(config.touchPadMeshCollider, wheelCollisionMesh);
        SetMesh(config.touchPadRenderer, wheelCollisionMesh);
        SetMesh(config.touchPadVisualRenderer, wheelCollisionVisualMesh);
        SetMesh(config.wheelTouchGridCollision, wheelTouchGridVisualMesh);
        foreach (var renderer in config.wheelTouchGridRenderer ?? []) SetMesh(renderer, wheelTouchGridVisualMesh);
        foreach (var hand in hands)
        {
            SetMesh(hand.externalVisuals.Alive()?.planeRenderer, wheelBeatLineVisualMesh);
            SetMesh(hand.externalVisuals.Alive()?.topLineRenderer, wheelBeatLineVisualMesh);
        }
    }

    public void GenerateCollisionMesh()
    {
        if (wheelCollisionMesh.IsAlive()) return;
        var settings = XRSystem.Settings.Alive();
        _collisionCurve = new CollisionCurve(MainCamera.DefaultRotation, settings?.flatCircleRadius ?? 1.5f);
        var rim = new Rim(_collisionCurve);
        var plane = settings?.touchPlaneRenderingConfig ?? default;
        var drum = plane.angleRange * MathUtils.DegreesToRadians;
        // Limits are in radians from here on. The tolerance lets a corner right on the limit count
        // as inside despite rounding.
        var grid = plane.gridAngleRange * MathUtils.DegreesToRadians + Tolerance;

        List<int> all = [], beatLine = [], touchGrid = [];
        for (var k = 0; k < Quads; k++)
        {
            // Quad 128 starts at the top of the rim, at angle 0.
            float from = (k - 128) * QuadLength, to = (k - 127) * QuadLength;
            // Each sample has two corners, so quad k starts at corner 2 * k and ends with those of
            // sample k + 1.
            all.AddQuad(2 * k);
            if (FloatRangeHelpers.AlmostBetween(from, drum, Tolerance) || FloatRangeHelpers.AlmostBetween(to, drum, Tolerance))
                beatLine.AddQuad(2 * k);
            // One corner inside is enough: with 10 degrees, the quad from 9.375 to 11.25 is still
            // kept, so the grid may reach a little past its range.
            if (MathF.Abs(from) < grid || MathF.Abs(to) < grid) touchGrid.AddQuad(2 * k);
        }

        wheelCollisionMesh = rim.MakeBand("XR Wheel Collision", all,
            static p => (p - new Vector3(0f, collisionHalfHeight, 0f), p + new Vector3(0f, collisionHalfHeight, 0f)));
        // Heights are fixed at 0 and 1 here, whatever the height of the rim, and the colours tell
        // the two edges apart.
        wheelCollisionVisualMesh = rim.MakeBand("XR Wheel Visual Collision", all,
            static p => (p with { Y = 0f }, p with { Y = 1f })).SetColors(rim.BlackToWhite);
        wheelBeatLineVisualMesh = rim.MakeBand("XR Wheel Visual Collision", beatLine, static p => (p - Vector3.UnitY, p));
        // This band runs back from the rim along Z instead of up, so the normals of the rim do not
        // fit and are worked out again.
        wheelTouchGridVisualMesh = rim.MakeBand("XR Wheel Touch Grid Visual Mesh", touchGrid, static p => (p, p - Vector3.UnitZ))
            .RecalculateNormals();
    }

    /// <summary>Also to what is met, where the object has such.</summary>
    public static void SetMesh(Component? comp, Mesh? mesh)
    {
        if (!comp.IsAlive()) return;
        comp.Get<MeshFilter>().SetSharedMesh(mesh);
        if (comp.Get<MeshCollider>() is { } collider) collider.SharedMesh = mesh;
    }

    /// <summary>Samples along the rim, more than a whole turn, and the bands between two lines beside it.</summary>
    private sealed class Rim
    {
        /// <summary>
        /// One more than the quads, as the last quad needs a closing sample.
        /// </summary>
        private const int Samples = Quads + 1;

        private readonly Vector3[] _points = new Vector3[Samples];
        /// <summary>
        /// Even entries belong to the bottom edge and odd ones to the top, in the UVs and corners
        /// as well.
        /// </summary>
        private readonly Vector3[] _normals = new Vector3[Samples * 2];
        private readonly Vector2[] _uvs = new Vector2[Samples * 2];

        public Rim(CollisionCurve curve)
        {
            for (var i = 0; i < Samples; i++)
            {
                // This angle in radians becomes the X of the UV, which
                // CalculateIntersectionWithWheel reads back from a hit and turns into degrees.
                // Another unit here would break the hit angle.
                var place = (i - 128) * QuadLength;
                (_points[i], _normals[2 * i]) = curve.GetPointOnRim(place);
                _normals[2 * i + 1] = _normals[2 * i];
                (_uvs[2 * i], _uvs[2 * i + 1]) = (new Vector2(place, 0f), new Vector2(place, 1f));
            }
        }

        public Color[] BlackToWhite
        {
            get
            {
                var colors = new Color[Samples * 2];
                for (var i = 0; i < colors.Length; i++) colors[i] = i % 2 == 0 ? Color.Black : Color.White;
                return colors;
            }
        }

        public Mesh MakeBand(string name, List<int> indices, Func<Vector3, (Vector3 Bottom, Vector3 Top)> getEdges)
        {
            // Holds all samples even for a short band, so that the same indices, normals and UVs
            // fit each mesh.
            var corners = new Vector3[Samples * 2];
            for (var i = 0; i < Samples; i++) (corners[2 * i], corners[2 * i + 1]) = getEdges(_points[i]);
            return new Mesh { Name = name }.SetVertices(corners).SetNormals(_normals).SetUvs(0, _uvs)
                .SetIndices([.. indices]).RecalculateBounds();
        }
    }
}
