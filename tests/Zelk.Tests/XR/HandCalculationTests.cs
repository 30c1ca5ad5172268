/*
 * Checks the arithmetic behind the headset's hands with plain numbers and no headset: the
 * smoothing of angles and rays, the curve of the wheel's rim, and the sound of a pulse. Each test
 * feeds a calculation directly and compares the result with worked values or with limits. The
 * sound test goes through Render, which runs the audio callback on a buffer of its own, and
 * Loudness, which reduces the result to one number.
 */
using Zelk.XR;

namespace Zelk.Tests.XR;

public sealed class HandCalculationTests : IDisposable
{
    private const float Frame = 1f / 90f;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each has its own host, which
    /// Dispose ends.
    /// </summary>
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_trembling_hand_is_calmed_and_a_moving_one_is_followed()
    {
        var filter = new OneEuroFilter { MinCutoff = 1f, Beta = 0.1f };
        filter.StartAt(90f);
        // No time has passed, so even an input of 500 leaves the filter at its starting value.
        Assert.Equal(90f, filter.Step(0f, 500f));

        float lowest = 90f, highest = 90f;
        for (var i = 0; i < 90; i++)
        {
            // The input jumps between 89.5 and 90.5, a spread of 1, of which at most 0.3 may come
            // through.
            var value = filter.Step(Frame, 90f + (i % 2 == 0 ? 0.5f : -0.5f));
            (lowest, highest) = (MathF.Min(lowest, value), MathF.Max(highest, value));
        }
        Assert.InRange(highest - lowest, 0f, 0.3f);

        var angle = 90f;
        // Now 4 degrees a frame, 360 a second: the filter may lag by no more than one frame's way
        // and must not overshoot.
        for (var i = 0; i < 45; i++) filter.Step(Frame, angle += 4f);
        Assert.InRange(angle - filter.Step(Frame, angle), 0f, 4f);
    }

    /// <summary>
    /// A distance of 1 is covered at once, even in no time. Half of it needs time: one ninetieth of
    /// a second covers 0.5, two 0.75 and three 0.8125.
    /// </summary>
    [Theory]
    [InlineData(1f, 0f, 1f)]
    [InlineData(0.5f, 0f, 0f)]
    [InlineData(0.5f, 1f / 90f, 0.5f)]
    [InlineData(0.5f, 1f / 45f, 0.75f)]
    [InlineData(0.5f, 1f / 30f, 0.8125f)]
    public void Small_distances_are_covered_in_part(float distance, float seconds, float covered) =>
        Assert.Equal(covered, XRTransformStabilizer.CalculateStabilizedLerp(distance, seconds), 5);

    [Fact]
    public void A_long_ray_must_be_calmer()
    {
        var (still, scaleFactor, angle) = XRTransformStabilizer.CalculateRotationParams(
            Vector3.Zero, Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY, new Vector3(0f, 0f, 5f), 1f, 20f);
        // 2.609 is 1 plus the natural logarithm of 5, the length from the zero point to the end,
        // and 52.2 is 20 times that.
        Assert.Equal(2.609f, scaleFactor, 3);
        Assert.Equal(52.2f, angle, 1);
        // From the new place it still points at the old end.
        var end = Vector3.UnitX + Vector3.Transform(Vector3.UnitZ, still) * MathF.Sqrt(26f);
        Assert.Equal(0f, Vector3.Distance(end, new Vector3(0f, 0f, 5f)), 4);
    }

    [Fact]
    public void The_rim_has_no_gap()
    {
        var rim = new XRPlayerRig.CollisionCurve(Rotation.AngleAxis(30f, Vector3.UnitX), 1.5f);
        Assert.Equal(Vector3.Zero, rim.GetPointOnRim(0f).Point);
        // The tilted and the flat circle must meet at this arc length, where the rim passes from
        // one to the other.
        Assert.Equal(0f, Vector3.Distance(
            rim.PointOnTiltedCircle(XRPlayerRig.halfTiltedCircleArcLength),
            rim.PointOnFlatCircle(XRPlayerRig.halfTiltedCircleArcLength)), 5);
        for (var arc = -4f; arc < 4f; arc += 0.01f)
        {
            // Equal steps of arc must give equal steps in space, across the joints too: a gap
            // would make a step longer, an overlap shorter.
            var step = Vector3.Distance(rim.GetPointOnRimInternal(arc), rim.GetPointOnRimInternal(arc + 0.01f));
            Assert.InRange(step, 0.0099f, 0.0101f);
            Assert.Equal(1f, rim.GetPointOnRim(arc).Normal.Length(), 4);
        }
    }

    [Fact]
    public void A_pulse_of_noise_begins_softly_and_ends()
    {
        XRSFXOutput.Pulse[] pulses =
            [new() { startPosition = -1, length = 4800, frequency = 2000f, amplitude = Vector2.One, randomPhase = 3f }];
        var sound = Render(pulses, 0, 4800);
        // The callback replaces the -1 by the position at which it first met the pulse. The array
        // keeps that, which is why the last render below knows that the pulse, 0 to 4799, is over
        // at 4800.
        Assert.Equal(0, pulses[0].startPosition);
        Assert.Equal(Vector2.Zero, sound[0]);
        Assert.InRange(Loudness(sound.AsSpan(0, 200)), 0.0001f, 0.3f * Loudness(sound.AsSpan(900, 200)));
        Assert.InRange(Loudness(sound.AsSpan(4600, 200)), 0.0001f, 0.3f * Loudness(sound.AsSpan(900, 200)));
        Assert.Equal(0f, Loudness(Render(pulses, 4800, 480)));
    }

    private static Vector2[] Render(XRSFXOutput.Pulse[] pulses, int position, int frames)
    {
        var data = new Vector2[frames];
        // Filled with ones, so that a callback that adds to the buffer or leaves it alone does not
        // pass for silence.
        Array.Fill(data, Vector2.One);
        XRSFXOutput.ReaderCallbackNative(new XRSFXOutput.Args
        {
            tmp = new Vector2[frames],
            data = data,
            pulses = pulses,
            currentPosition = position,
        });
        return data;
    }

    /// <summary>
    /// Root mean square over the frames, both channels together: a buffer of ones gives about
    /// 1.414.
    /// </summary>
    private static float Loudness(ReadOnlySpan<Vector2> sound)
    {
        var sum = 0f;
        foreach (var frame in sound) sum += frame.LengthSquared();
        return MathF.Sqrt(sum / sound.Length);
    }
}
