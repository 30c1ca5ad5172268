/*
 * Checks the mapping that bends a flat world round a sphere and the one that flattens it again,
 * along with a few tempo and score formulas. Position and rotation are passed by reference and
 * changed in place, so a test can send the same pair there and back. The flat origin stays where
 * it is, and the centre of the sphere lies one radius below it.
 */
using Zelk.Rendering;
using ZelkUtility;

namespace Zelk.Tests.Utility;

public class SphereWrappingTests
{
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(10, 5, 120)]
    [InlineData(-30, -2, -100)]
    [InlineData(3, 1, 320)]
    public void What_was_bent_round_the_sphere_comes_back_flat(float x, float y, float z)
    {
        var position = new Vector3(x, y, z);
        var rotation = Quaternion.Identity;
        SphereWrappingUtils.WrapTransformAroundSphere(ref position, ref rotation, SphereSizeSettings.Default);
        // Height above the flat ground becomes height above the sphere, so the distance from the
        // centre at (0, -80, 0) is 80 + y.
        Assert.Equal(80 + y, (position + new Vector3(0, 80, 0)).Length(), 0.001f);
        SphereWrappingUtils.UnwrapTransformAroundSphere(ref position, ref rotation, SphereSizeSettings.Default);
        Assert.True(position.IsAbout(new(x, y, z), 0.001f), $"{position}");
        Assert.Equal(0, Rotation.Angle(Quaternion.Identity, rotation), 0.1f);
    }

    [Fact]
    public void Half_way_round_lies_the_far_side()
    {
        // 80π is half the circumference, so the point ends 160 below the origin with its up
        // direction reversed.
        var (position, rotation) = (new Vector3(0, 0, 80 * MathF.PI), Quaternion.Identity);
        SphereWrappingUtils.WrapTransformAroundSphere(ref position, ref rotation, 80, 2);
        Assert.True(position.IsAbout(new(0, -160, 0)));
        Assert.True(Vector3.Transform(Vector3.UnitY, rotation).IsAbout(-Vector3.UnitY));
    }

    [Fact]
    public void The_sideways_scale_stretches_the_sphere()
    {
        // With a scale of 2 the same length sideways is only a quarter turn, 80π / 160 = π / 2.
        // The point lands level with the centre and 80 × 2 = 160 out.
        var (position, rotation) = (new Vector3(80 * MathF.PI, 0, 0), Quaternion.Identity);
        SphereWrappingUtils.WrapTransformAroundSphere(ref position, ref rotation, 80, 2);
        Assert.True(position.IsAbout(new(160, -80, 0)), $"{position}");
    }

    [Fact]
    public void Without_a_size_the_world_is_flat()
    {
        var (position, rotation) = (Vector3.One, Quaternion.Identity);
        SphereWrappingUtils.WrapTransformAroundSphere(ref position, ref rotation, default);
        Assert.Equal(Vector3.One, position);
    }

    [Fact]
    public void Tempo_and_score_curves()
    {
        Assert.Equal(0.5, BPMUtils.BPMToBeatLength(120));
        // A negative tempo gives a length of 0, not a negative one.
        Assert.Equal(0, BPMUtils.BPMToBeatLength(-10));
        Assert.Equal(120, BPMUtils.BeatLengthToBPM(0.5));
        Assert.Equal(1, ScoreUtils.GetExponentialScoreForTimeClamped(1, 2, 4));
        Assert.Equal(8, ScoreUtils.GetExponentialScoreForTimeClamped(3, 2, 4));
    }
}
