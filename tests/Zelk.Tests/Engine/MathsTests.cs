/*
 * Checks the conventions of rotations, matrices, curves and clamping. Many checks reach one result
 * in two ways, for instance by turning a point twice and by turning it once with the product, so a
 * changed order or sign shows up as a difference.
 */
namespace Zelk.Tests.Engine;

public class MathsTests
{
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 1e-4f, $"{expected} against {actual}");

    [Fact]
    public void Matrices_quaternions_and_their_products_agree()
    {
        var a = Rotation.Euler(20f, 50f, -30f);
        var b = Rotation.AngleAxis(70f, new Vector3(1f, 2f, 3f));
        var p = new Vector3(1f, -2f, 0.5f);
        var m = Mat4.TRS(new Vector3(3f, 4f, 5f), a, new Vector3(2f, 1f, 0.5f));

        // The product a * b turns by b first and then by a. Matrix products follow the same order.
        Near(Vector3.Transform(Vector3.Transform(p, b), a), Vector3.Transform(p, a * b));
        Near(Vector3.Transform(p, a), Mat4.Rotate(a).MultiplyPoint(p));
        Near(p, m.Inverse.MultiplyPoint(m.MultiplyPoint(p)));
        Near(m.MultiplyPoint(Mat4.Rotate(b).MultiplyPoint(p)), (m * Mat4.Rotate(b)).MultiplyPoint(p));
        // The -30 degrees given above come back as 330, which is the same turn.
        Near(new Vector3(20f, 50f, 330f), Rotation.ToEuler(a));
        Near(Vector3.Transform(p, a), Vector3.Transform(p, m.Rotation));
        // Only the scale counts for the determinant: 2 * 1 * 0.5 = 1.
        Assert.Equal(1f, m.Determinant, 4);
    }

    [Fact]
    public void Turning_about_y_by_90_degrees_looks_right()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Rotation.Euler(0f, 90f, 0f)));
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Rotation.Look(Vector3.UnitX)));
        // Straight back is the awkward direction: it is opposite to forward, so their cross
        // product is zero and gives no axis to turn about.
        Near(-Vector3.UnitZ, Vector3.Transform(Vector3.UnitZ, Rotation.Look(-Vector3.UnitZ)));
    }

    [Fact]
    public void Curves_pass_their_keys_and_stay_flat_outside()
    {
        var linear = Curve.Linear(1f, 10f, 3f, 20f);
        // The keys lie at 1 and 3, so 2 is halfway and gives 15. Before and after them the end
        // values hold.
        Assert.Equal([10f, 10f, 15f, 20f, 20f], new[] { 0f, 1f, 2f, 3f, 9f }.Select(linear.Evaluate));
        Assert.Equal(0f, new Curve().Evaluate(5f));
        Assert.Equal(10f, linear.Evaluate(float.NaN));

        var key = new CurveKey(0f, 0f, 0f, 1f) { weightedMode = CurveKey.Weighted.Out, outWeight = 0.9f };
        // Both slopes between the keys are 1, so the handles lie on the line from (0, 0) to (1, 1)
        // whatever their weight, and 0.5 must give 0.5.
        var weighted = new Curve(key, new CurveKey(1f, 1f, 1f, 1f));
        Assert.Equal(0.5f, weighted.Evaluate(0.5f), 3);
    }

    [Theory]
    [InlineData(float.NaN, 1f)]
    [InlineData(-3f, 0f)]
    [InlineData(0.25f, 0.25f)]
    public void Clamping_never_throws_and_turns_no_number_into_the_upper_end(float value, float expected)
    {
        Assert.Equal(expected, Numbers.Clamp01(value));
        // The lower end lies above the upper one here. Math.Clamp would throw; this gives the
        // lower end for every row, NaN included.
        Assert.Equal(5f, Numbers.Clamp(value, 5f, 2f));
    }
}
