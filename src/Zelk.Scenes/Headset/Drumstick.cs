using Zelk.Rendering;

namespace Zelk.Scenes;

/// <summary>A stick that grows out of the hand when there is a wheel to play: its bead follows a bone of its own.</summary>
internal static class Drumstick
{
    // In metres.
    private const float Length = 0.25f;
    private const int Sides = 12;

    /// <summary>Where the outline stands along the stick, how thick it is there, its bone, and whether it takes the note's colour.</summary>
    private static readonly (float Along, float Radius, int Bone, bool Colored)[] Outline =
    [
        (-0.11f, 0f, 0, false), (-0.105f, 0.011f, 0, false), (0f, 0.012f, 0, false), (0.01f, 0.008f, 0, false),
        (Length - 0.03f, 0.006f, 1, false), (Length - 0.028f, 0.011f, 1, true), (Length - 0.014f, 0.016f, 1, true),
        (Length, 0.012f, 1, true), (Length + 0.006f, 0f, 1, true),
    ];

    public static void AddTo(Transform hand)
    {
        var root = new SceneObject("Stick", hand).Transform;
        var tip = new SceneObject("Tip", root).Transform;
        var skin = new SceneObject("Stick skin", hand) { Layer = Layers.Hands }.Add<SkinnedMeshRenderer>();
        skin.SharedMesh = MakeMesh();
        skin.Bones = [root, tip];
        skin.SharedMaterial = ContentStore.Load<Material>("materials", "headset/Stick");
    }

    private static Mesh MakeMesh()
    {
        var count = Outline.Length * Sides;
        var (corners, normals, colors, bones) = (new Vector3[count], new Vector3[count], new Color[count], new float[count]);
        var indices = new List<int>();
        for (var ring = 0; ring < Outline.Length; ring++)
            for (var side = 0; side < Sides; side++)
            {
                var at = ring * Sides + side;
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
                var (along, radius, bone, isColored) = Outline[ring];
                corners[at] = new Vector3(cos * radius, sin * radius, along);
                normals[at] = Rotation.Normalize(new Vector3(cos, sin, GetSlope(ring)));
                colors[at] = isColored ? Color.White : Color.Black;
                bones[at] = bone;
                if (ring == 0) continue;
                var next = ring * Sides + (side + 1) % Sides;
                indices.AddRange([at - Sides, next - Sides, next, at - Sides, next, at]);
            }
        return new Mesh { Name = "Stick", BindPoses = [Mat4.Identity, Mat4.Translate(new Vector3(0f, 0f, -Length))] }
            .SetVertices(corners).SetNormals(normals).SetColors(colors).SetBones(bones).SetIndices([.. indices]).RecalculateBounds();
    }

    /// <summary>How much the surface looks along the stick.</summary>
    private static float GetSlope(int ring)
    {
        var (before, after) = (Outline[Math.Max(ring - 1, 0)], Outline[Math.Min(ring + 1, Outline.Length - 1)]);
        return (before.Radius - after.Radius) / MathF.Max(after.Along - before.Along, 0.001f);
    }
}
