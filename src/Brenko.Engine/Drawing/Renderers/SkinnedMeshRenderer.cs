/*
 * Draws a mesh with one matrix for each bone, worked out anew in every Draw and handed over in a
 * property block that the renderer keeps for itself.
 */
namespace Brenko.Engine;

/// <summary>Draws a mesh whose corners follow bones, each exactly one.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    /// <summary>As many as the shaders have room for.</summary>
    public const int MaxBones = 32;

    private static readonly int BonesId = ShaderIds.Of("_Bones");

    [Stored] private Mesh? _sharedMesh;
    [Stored] private List<Transform> _bones = [];

    private readonly Mat4[] _matrices = new Mat4[MaxBones];
    private readonly PropertyBlock _values = new();

    public Mesh? SharedMesh { get => _sharedMesh; set => _sharedMesh = value; }

    public List<Transform> Bones { get => _bones; set => _bones = value; }

    public override void Draw(RenderContext context, int materialIndex)
    {
        if (_sharedMesh.Alive() is not { } mesh || GetMaterial(materialIndex) is not { } material) return;
        var count = Math.Min(Math.Min(_bones.Count, mesh.BindPoses.Length), MaxBones);
        // A bone that is gone is skipped, and its place keeps the matrix from before.
        for (var i = 0; i < count; i++)
            if (_bones[i].Alive() is { } bone) _matrices[i] = bone.LocalToWorld * mesh.BindPoses[i];
        _values.Clear();
        if (BlockOf(materialIndex) is { } own) _values.CopyPropertiesFrom(own);
        // Set after the copy, so that the renderer's own block can't replace the bones.
        _values.SetMatrixArray(BonesId, _matrices);
        // Identity, because the bones' matrices already lead to the world. With 2 parts, material
        // 3 draws part 1, the last.
        context.DrawMesh(mesh, Mat4.Identity, material, Math.Min(materialIndex, mesh.PartCount - 1), _values);
    }
}
