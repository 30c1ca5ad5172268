/*
 * Checks the geometry helpers for rotations, matrices, planes, rays, cylinders and rectangles.
 * Expected values are small enough to work out by hand, and many cases aim at degenerate input
 * such as half turns, zero matrices, parallel rays and flat rectangles.
 */
namespace Zelk.Tests.Utility;

public class GeometryTests
{
    [Theory]
    [InlineData(30f, 30f)]
    [InlineData(190f, -170f)]
    [InlineData(180f, 180f)]
    [InlineData(0f, 0f)]
    public void A_turn_is_an_axis_as_long_as_its_angle(float angle, float expected)
    {
        var from = Rotation.Euler(20, 40, 60);
        // The turn is applied on the right, so the expected vector is in the axes of the starting
        // rotation. 190 degrees becomes -170, the shorter way round.
        var torque = MathUtils.TorqueVectorFromToRotation(from, from * Rotation.AngleAxis(angle, Vector3.UnitY));
        Assert.True(torque.IsAbout(new Vector3(0, expected, 0), 0.01f), $"{torque}");
        Assert.Equal(Vector3.Zero, MathUtils.TorqueVectorFromToRotation(default, from));
    }

    /// <summary>
    /// Half turns have W = 0, so a conversion that divides by W fails on the last two rows.
    /// </summary>
    [Theory]
    [InlineData(20, 40, 60)]
    [InlineData(0, 180, 0)]
    [InlineData(180, 0, 90)]
    public void The_rotation_of_a_matrix_survives_half_turns(float x, float y, float z)
    {
        var rotation = Rotation.Euler(x, y, z);
        var read = MathUtils.QuaternionFromMatrix(Mat4.Rotate(rotation));
        Assert.Equal(0, Rotation.Angle(rotation, read), 0.1f);
        Assert.Equal(1, read.Length(), 4);
        // A quaternion and its negative are the same rotation; the one with W not below zero is
        // chosen.
        Assert.True(read.W >= 0);
    }

    [Fact]
    public void Matrices_come_apart()
    {
        var rotation = Rotation.Euler(10, 20, 30);
        var m = Mat4.TRS(new(1, 2, 3), rotation, new(-2, 3, 4));
        Assert.Equal(new Vector3(1, 2, 3), m.GetTranslation());
        // A mirrored matrix does not tell which axis was flipped; the sign is reported on X, and
        // the rotation must agree with that.
        Assert.True(m.GetScale().IsAbout(new(-2, 3, 4)));
        Assert.True(m.GetRotation().IsAbout(rotation));
        Assert.Equal(Quaternion.Identity, default(Mat4).GetRotation());

        var scaled = Mat4.Translate(new(3, 0, 0)).ScaleAroundPoint(new(1, 0, 0), 2);
        // The translation 3 lies 2 from the centre 1, and doubling that gives 1 + 4 = 5. The
        // factor 2 below is not limited, so it reaches 10.
        Assert.Equal(new Vector3(5, 0, 0), scaled.MultiplyPoint(Vector3.Zero));
        Assert.True(MathUtils.Lerp(Mat4.Identity, scaled, 2).GetTranslation().IsAbout(new(10, 0, 0)));
    }

    [Fact]
    public void Rays_meet_planes_behind_them_too()
    {
        var trans = new SceneObject("plane").Transform;
        trans.SetLocalPose(new(0, 0, 5), Quaternion.Identity);
        var ray = new Ray(new(1, 2, 9), new(0, 0, 1));
        // The ray starts at z = 9 and points away from the plane at 5, yet the point behind it is
        // returned. A ray parallel to the plane gives its origin.
        Assert.Equal(new Vector3(1, 2, 5), ray.GetPointOnPlane(trans.GetPlane()));
        Assert.Equal(new Vector3(1, 2, 7), ray.GetPointOnPlane(trans.GetPlane(2)));
        Assert.Equal(ray.origin, ray.GetPointOnPlane(new Plane(1, 0, 0, 3)));
        Assert.Equal(-4, ray.GetDistanceAlong(new(0, 0, 5)));
        EngineObject.DestroyNow(trans.SceneObject);
    }

    /// <summary>
    /// The rim is rounded by 0.5, so its circle is centred at (1.5, 1.5). From (2, 2) that is
    /// 0.7071 - 0.5 = 0.2071, where a sharp rim would give 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -2)]
    [InlineData(3, 0, 1)]
    [InlineData(0, 4, 2)]
    [InlineData(2, 2, 0.20711f)]
    public void The_distance_to_a_cylinder_goes_round_its_rim(float x, float y, float expected) =>
        Assert.Equal(expected, MathUtils.GetDistanceToCylinder(new(x, y, 0), 2, 2, 0.5f), 4);

    [Fact]
    public void Points_have_places_in_rectangles()
    {
        // With no height there is nothing to divide by: Normalize answers 0 for Y,
        // RelativePosition 1.
        var rect = new Rect(10, 20, 10, 0);
        Assert.Equal(new Vector2(0.5f, 0), rect.Normalize(new(15, 30)));
        Assert.Equal(new Vector2(1, 1), rect.RelativePosition(new(25, 20)));
        Assert.Equal(new Vector2(20, 20), rect.LerpPoint(new(7, 1)));
        // A point at the centre has no direction to be pushed in, so it stays.
        Assert.Equal(Vector3.One, MathUtils.MapOntoSphere(Vector3.One, Vector3.One, 3));
    }

    /// <summary>
    /// A negative size extends back from the corner, so the second row covers the same cells as the
    /// first.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4, 4, true)]
    [InlineData(4, 4, -4, -4, true)]
    [InlineData(1, 0, 4, 4, false)]
    public void Cells_fit_within_others(int x, int y, int width, int height, bool fits) =>
        Assert.Equal(fits, new RectInt(x, y, width, height).FitsWithin(new RectInt(0, 0, 4, 4)));
}
