/*
 * Checks when camera values amount to a view at all, and how two views blend.
 */
using System.Numerics;
using Zelk.Rendering;

namespace Zelk.Tests.Rendering;

public class CameraOverrideTests
{
    [Fact]
    public void Values_that_ask_for_nothing_are_no_view()
    {
        Assert.Null(new CameraOverrideValues { fov = 0.0005f }.AsState());
        // A shift of a millionth already counts, while a fov of 0.0005 above is taken as none.
        Assert.NotNull(new CameraOverrideValues { pos = new Vector3(0f, 0f, 1e-6f) }.AsState());
        var turned = new CameraOverrideValues { rot = new Vector3(0f, 90f, 0f), fov = 60f }.AsState()!.Value;
        Assert.Equal(1f, Vector3.Transform(Vector3.UnitZ, turned.rot).X, 0.0001f);
    }

    [Fact]
    public void Views_go_on_beyond_their_ends_and_turn_the_short_way()
    {
        var from = new CameraOverrideState(Vector3.Zero, Quaternion.Identity, 60f, 0f);
        // The negated quaternion is the same rotation. Blended without regard to sign, the two
        // would cancel out halfway.
        var to = new CameraOverrideState(Vector3.One, -Quaternion.Identity, 80f, 1f);
        var beyond = CameraOverrideState.Lerp(from, to, 1.5f);
        // Nothing is clamped: 60 + 1.5 * 20 = 90.
        Assert.Equal((new Vector3(1.5f), 90f, 1.5f), (beyond.pos, beyond.fov, beyond.hideHudAmount));
        Assert.Equal(1f, MathF.Abs(CameraOverrideState.Lerp(from, to, 0.5f).rot.W), 0.0001f);
    }
}
