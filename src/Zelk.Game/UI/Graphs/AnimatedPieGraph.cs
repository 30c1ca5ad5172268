/*
 * Turns samples into shares and hands them to a material as running totals, while the mesh is a
 * plain square. Setup does both the sharing and the writing to the material, so a change of
 * colours or of innerRadiusRatio shows after the next Setup. OnCreated should have run by then,
 * since it makes the copy that receives the values.
 */
namespace Zelk.UI;

/// <summary>Up to four samples as parts of a ring, which a shader draws.</summary>
public class AnimatedPieGraph : AnimatedGraph
{
    private static readonly int[] SegmentColors =
        [ShaderIds.Of("Color_13D33315"), ShaderIds.Of("Color_F826E686"), ShaderIds.Of("Color_12EC1C67"), ShaderIds.Of("Color_D041B9CB")];
    private static readonly int PieValues = ShaderIds.Of("_Vector4_PieValues");
    private static readonly int PieTime = ShaderIds.Of("_Vector1_PieTime");
    private static readonly int InnerRadius = ShaderIds.Of("_Vector1_InnerRadius");

    public Material? materialToUse;
    public float innerRadiusRatio = 0.5f;

    /// <summary>More than one sample become shares of the whole, also in the given list.</summary>
    public override void Setup(IReadOnlyList<float> samples, bool instantComplete)
    {
        var total = samples.Sum();
        // Nothing at all has no shares.
        if (samples is IList<float> { Count: > 1 } shares && total != 0f)
        {
            // Arrays and lists both pass the cast, so the caller's own data changes: 1, 1, 2
            // becomes 0.25, 0.25, 0.5. A single sample is taken as a ratio and stays as it is.
            for (var i = 0; i < shares.Count; i++)
                shares[i] /= total;
        }

        base.Setup(samples, false);
        if (materialToUse.IsAlive() && Material is { } material)
            Describe(material);
    }

    public void SetupRatio(float[] samples, float duration) => Setup(samples, false);

    protected override void OnCreated()
    {
        // A copy of its own, so that values set for this graph do not show up in others using the
        // same template.
        if (materialToUse.IsAlive())
            Material = new Material(materialToUse);
    }

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        if (!materialToUse.IsAlive())
            return;
        // The shorter side sets the radius: a rectangle of 200 by 100 gives a square of 100 around
        // the local origin.
        var half = RectTransform.Rect.Size * 0.5f;
        var radius = MathF.Min(half.X, half.Y);
        mesh.AddQuad(new Rect(-radius, -radius, radius * 2f, radius * 2f), Color32.White, new Rect(0f, 0f, 1f, 1f));
    }

    private void Describe(Material material)
    {
        // Each component is where a segment ends: 0.25, 0.25, 0.5 gives 0.25, 0.5, 1, 1. A missing
        // sample adds 0 and repeats the end before it; a fifth is not read.
        var ends = Vector4.Zero;
        for (var i = 0; i < SegmentColors.Length; i++)
        {
            material.SetColor(SegmentColors[i], GetColorForIndex(i));
            ends[i] = (i > 0 ? ends[i - 1] : 0f) + dataSamples.GetElementOrDefault(i);
        }

        material.SetVector(PieValues, ends);
        material.SetFloat(PieTime, 0f);
        material.SetFloat(InnerRadius, innerRadiusRatio);
    }
}
