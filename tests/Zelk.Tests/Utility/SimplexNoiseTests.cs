/*
 * Samples the noise at 200 places, the same in each run because the seed is fixed, and compares it
 * with its value one period further along x and with its own gradient.
 */
namespace Zelk.Tests.Utility;

public class SimplexNoiseTests
{
    [Fact]
    public void Noise_repeats_and_its_gradient_is_its_slope()
    {
        var period = new Vector2(128f);
        var random = new Random(1);
        for (var i = 0; i < 200; i++)
        {
            var place = new Vector2(random.NextSingle() * 20f, random.NextSingle() * 20f);
            var noise = SimplexNoise.Sample(place, period, out var gradient);
            Assert.InRange(noise, -1.01f, 1.01f);
            Assert.Equal(noise, SimplexNoise.Sample(place + new Vector2(128f, 0f), period, out _), 2);

            // The central difference over 2 × 0.01 approximates the slope along x, hence the
            // tolerance when it is compared with the gradient.
            const float step = 0.01f;
            var slope = (SimplexNoise.Sample(place + new Vector2(step, 0f), period, out _) -
                SimplexNoise.Sample(place - new Vector2(step, 0f), period, out _)) / (2f * step);
            Assert.Equal(slope, gradient.X, 0.02f);
        }
    }
}
