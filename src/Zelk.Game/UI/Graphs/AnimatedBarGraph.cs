/*
 * Builds one quad for each sample, spread evenly over the rectangle, whenever the mesh is
 * populated. The base class supplies the samples, their sum and the time, and normalizationMode
 * decides how these become heights, where a sample of 1 fills the rectangle. NormalizeAgainstBars
 * emits quads of full height and leaves the cut to the shader; the other modes shorten the quad
 * itself.
 */
namespace Zelk.UI;

/// <summary>A bar for each sample.</summary>
public class AnimatedBarGraph : AnimatedGraph
{
    /// <summary>How the bars grow.</summary>
    public enum AnimationMode
    {
        /// <summary>Each a little after the one before it.</summary>
        TaperIn = 0,

        /// <summary>One after the other, each to its full height.</summary>
        NormalizeAgainstBars = 1,

        /// <summary>One after the other, as if they were filled from one jug.</summary>
        NormalizeAgainstValue = 2,
    }

    /// <summary>
    /// Just above the 0.05 to which PerformanceGraph lifts empty sections, so that such bars at the
    /// end take no share of the growing time.
    /// </summary>
    private const float SmallestGrowingSample = 0.0501f;
    /// <summary>
    /// In units of the rectangle, not a share of it. Bars whose turn has not come are drawn this
    /// high too.
    /// </summary>
    private const float LowestFill = 8f;

    public AnimationMode normalizationMode = AnimationMode.NormalizeAgainstBars;

    public override Material? DefaultMaterial =>
        GraphicsSystem.GetModifiedMaterial(base.DefaultMaterial, new ShaderModValues(0, "")) ?? base.DefaultMaterial;

    protected override void OnPopulateMesh(MeshBuilder mesh)
    {
        var count = dataSamples.Count;
        if (count == 0)
            return;
        var rect = RectTransform.Rect;
        // A gap takes at most nine tenths of a bar's slot, which keeps the width above zero: 20
        // bars on 100 units have slots of 5, gaps of up to 4.5 and bars at least 0.725 wide.
        var gap = MathF.Min(rect.width / count * 0.9f, spacing);
        var width = (rect.width - gap * (count - 1)) / count;
        // If all samples are small the search gives -1 and the result is 0; all bars then count as
        // growing.
        var growing = dataSamples.FindLastIndex(static s => s > SmallestGrowingSample) + 1;
        if (growing == 0)
            growing = count;
        var remaining = AnimationTime * sum;
        for (var i = 0; i < count; i++)
        {
            var bar = new Rect(rect.xMin + (gap + width) * i, rect.yMin, width, rect.height);
            switch (normalizationMode)
            {
                case AnimationMode.TaperIn:
                    bar.height *= animCurve.Evaluate(currentTime - (float)i / count) * dataSamples[i];
                    mesh.AddQuad(bar, BaseColor, default);
                    break;
                case AnimationMode.NormalizeAgainstBars:
                    // With 4 growing bars and a time of 0.6 the product is 2.4: bars 0 and 1 are
                    // full, bar 2 reads the curve at 0.4 and bar 3 at 0.
                    var share = i < growing ? animCurve.Evaluate((currentTime * growing - i).Clamp01()) : 0f;
                    AddFilledBar(mesh, bar, MathF.Max(rect.height * share * dataSamples[i], LowestFill), ColorOf(i));
                    break;
                default:
                    // Samples 0.5 and 0.8 at half of a linear curve share 0.65: the first takes
                    // 0.5, the second the 0.15 left.
                    var fill = MathF.Min(remaining, dataSamples[i]);
                    remaining -= fill;
                    bar.height *= fill;
                    mesh.AddQuad(bar, ColorOf(i), default);
                    break;
            }
        }
    }

    private Color32 BaseColor
    {
        get
        {
            var color = Color32.White;
            var count = colorPaletteToUse.Alive()?.Colors.Length ?? 0;
            color.ApplyColorPaletteIndex(colorPaletteToUse.GetGlobalPaletteCoords(GetPaletteIndex(0).Repeat(Math.Max(count, 1))));
            return color;
        }
    }

    private Color32 ColorOf(int bar) => bar < elementColors.Count ? elementColors[bar] : BaseColor;

    /// <summary>The whole height; the shader draws as much of it as uv1 says.</summary>
    private static void AddFilledBar(MeshBuilder mesh, Rect bar, float fill, Color32 color)
    {
        // The mesh already holds the earlier bars, so uv1 is written only from this index on.
        var first = mesh.VertexCount;
        mesh.AddQuad(bar, color, default);
        foreach (ref var vertex in mesh.Vertices[first..])
            vertex.uv1 = new Vector4(vertex.position.X - bar.x, vertex.position.Y - bar.y, bar.width, fill);
    }
}
