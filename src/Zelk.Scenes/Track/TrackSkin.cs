/*
 * Builds the template of the track's look and the small flat meshes that mark its edges. Register
 * hands Build to the content store, and Build puts a SplineRenderer on a strip and gives it the
 * profile, the materials, the two ticks and the edge flash. In the meshes x runs across the track
 * and z along it, and marks are made once for each side by a factor of -1 or 1. MakeBlade,
 * MakeStud and MakeArrow offer further marks in the same measures.
 */
namespace Zelk.Scenes;

/// <summary>The strip that notes ride on.</summary>
internal static class TrackSkin
{
    public const string Guid = "7a3c5c1a000000000000000000000001";

    /// <summary>How far from its middle the lane ends.</summary>
    private const float Edge = 0.302f;

    private static readonly Color Bright = ShapeBuilder.Shade(1.7f, 1f);

    public static void Register() => ContentStore.AddTemplate("play", "Track skin", Guid, Build);

    private static SceneObject Build()
    {
        var skin = new SceneObject("Track skin");
        var strip = new SceneObject("Strip");
        strip.Transform.SetParent(skin.Transform, keepWorld: false);
        var track = strip.Add<SplineRenderer>();
        track.trackCrossSectionMesh = MakeProfile();
        track.splineMaterial = Material("track/Surface");
        track.splineBackingDarkener = Material("track/Darkener");
        track.trackObstructerMaterial = Material("track/Darkener");
        track.tickMaterial = Material("track/Tick");
        track.strongTickMesh = MakeTick(0.010f);
        track.weakTickMesh = MakeTick(0.004f);
        track.edgeSpectrumStrip = AddEdgeFlash(skin);
        // Has to follow the assignments above, since each entry takes the very mesh or material
        // that the track already holds; before them it would record null.
        skin.Add<ReplaceableObjectsRoot>().replaceableAssets =
        [
            new() { key = "StrongTick", originalAsset = track.strongTickMesh, componentsToDrive = [track] },
            new() { key = "WeakTick", originalAsset = track.weakTickMesh, componentsToDrive = [track] },
            new() { key = "EdgeMaterial", originalAsset = track.tickMaterial, componentsToDrive = [track] },
        ];
        return skin;
    }

    private static Material? Material(string name) => ContentStore.Load<Material>("materials", name);

    /// <summary>A band round each edge; z from 0 to 1 is drawn out along the whole track.</summary>
    private static MeshRenderer AddEdgeFlash(SceneObject skin)
    {
        const int Pieces = 32;
        // The band lies across the lane's edge at 0.302: 0.042 of it inside, 0.068 outside.
        const float Inner = 0.26f, Outer = 0.37f, Height = 0.003f;
        var bands = new ShapeBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
            for (var i = 0; i < Pieces; i++)
            {
                // Each piece ends at the z where the next begins, so no gap opens. With one long
                // face there would be no corners between z = 0 and 1 to follow a bend.
                float near = (float)i / Pieces, far = (float)(i + 1) / Pieces;
                bands.Face(ShapeBuilder.Shade(1f), new(side * Inner, Height, near), new(side * Inner, Height, far),
                    new(side * Outer, Height, far), new(side * Outer, Height, near));
            }
        var flash = new SceneObject("Edge flash", skin.Transform) { Layer = Layers.Track };
        flash.Add<MeshFilter>().SharedMesh = bands.Build("Edge flash");
        var renderer = flash.Add<MeshRenderer>();
        renderer.SharedMaterial = Material("track/EdgeFlash");
        renderer.SortingOrder = 1;
        return renderer;
    }

    /// <summary>A flat surface, one slice long: what lies at z = 0 is repeated, the back says how slices are joined.</summary>
    private static Mesh MakeProfile()
    {
        const int Pieces = 12;
        var corners = new List<Vector3>();
        var indices = new List<int>();
        for (var i = 0; i <= Pieces; i++)
        {
            // Runs from -1 over 0 at i = 6 to 1 at i = 12, so the profile is 2 wide whatever
            // Pieces is.
            var x = 2f * i / Pieces - 1f;
            corners.Add(new Vector3(x, 0f, 0f));
            corners.Add(new Vector3(x, 0f, 1f));
            if (i == Pieces) break;
            // Each step adds a pair of corners, the even index at z = 0 and the odd one at z = 1.
            // The first piece gives 0, 1, 2 and 2, 1, 3, using the pair that the next step adds;
            // the last pair only closes the strip.
            var at = i * 2;
            indices.AddRange([at, at + 1, at + 2, at + 2, at + 1, at + 3]);
        }
        var normals = new Vector3[corners.Count];
        Array.Fill(normals, Vector3.UnitY);
        return new Mesh { Name = "Profile" }.SetVertices(corners.ToArray()).SetNormals(normals).SetIndices(indices.ToArray()).RecalculateBounds();
    }

    /// <summary>Two short strokes beside the track's lane.</summary>
    /// <param name="light">Above 1 it is seen also from afar.</param>
    internal static Mesh MakeTick(float depth, float inner = 0.272f, float light = 1f, float outer = Edge)
    {
        // depth is half the stroke's length: 0.010 runs from z = -0.010 to 0.010. By default a
        // stroke is 0.030 wide and ends at the lane's edge.
        var b = new ShapeBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
            b.Face(ShapeBuilder.Shade(light, 1f), At(side, inner, -depth), At(side, inner, depth), At(side, outer, depth), At(side, outer, -depth));
        return b.Build("Tick");
    }

    /// <summary>A triangle on each side that points away from the lane.</summary>
    internal static Mesh MakeBlade(float depth, float tip)
    {
        // The third corner lies on the straight line between its neighbours, so the four-cornered
        // face looks like a triangle. Its base is 2 * depth long, and it points outwards only
        // while tip is above Edge.
        var b = new ShapeBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
            b.Face(Bright, At(side, tip, 0f), At(side, Edge, depth), At(side, Edge, 0f), At(side, Edge, -depth));
        return b.Build("Blade");
    }

    /// <summary>A rhombus on each side.</summary>
    internal static Mesh MakeStud(float half)
    {
        // Each rhombus is half wide and 2.8 * half long: 0.02 gives 0.37 to 0.39 across and 0.028
        // to either side along z.
        const float middle = 0.38f;
        var b = new ShapeBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
            b.Face(Bright, At(side, middle - half * 0.5f, 0f), At(side, middle, half * 1.4f),
                At(side, middle + half * 0.5f, 0f), At(side, middle, -half * 1.4f));
        return b.Build("Stud");
    }

    /// <summary>An angle on each side that points at the player.</summary>
    internal static Mesh MakeArrow(float depth)
    {
        // Two arms meet at 0.395. With a depth of 0.1 the point is at z = -0.1, the notch at
        // -0.03, and the arms end between 0 and 0.07.
        const float inner = 0.33f, outer = 0.46f, middle = (inner + outer) / 2f;
        var b = new ShapeBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
            foreach (var end in new[] { inner, outer })
                b.Face(Bright, At(side, middle, -depth), At(side, end, 0f), At(side, end, depth * 0.7f), At(side, middle, -depth * 0.3f));
        return b.Build("Arrow");
    }

    /// <summary>
    /// Lifts the marks just above the profile at y = 0; in one plane with it they would flicker.
    /// </summary>
    private static Vector3 At(float side, float away, float along) => new(side * away, 0.003f, along);
}
