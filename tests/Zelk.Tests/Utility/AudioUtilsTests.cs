/*
 * Checks the conversions between decibels, linear factors and stored volumes, mostly at the ends
 * where the plain formula gives way to a limit.
 */
namespace Zelk.Tests.Utility;

public class AudioUtilsTests
{
    [Theory]
    [InlineData(-80f, 0f)]
    [InlineData(-79.9f, 0.00010116f)]
    [InlineData(0f, 1f)]
    [InlineData(30f, 10f)]
    public void Decibels_become_factors(float decibel, float expected) =>
        Assert.Equal(expected, AudioUtils.DecibelToLinear(decibel), 1e-7f);

    [Theory]
    [InlineData(0f, -100f)]
    [InlineData(0.1f, -20f)]
    [InlineData(100f, 20f)]
    public void Factors_become_decibels(float linear, float expected) =>
        Assert.Equal(expected, AudioUtils.LinearToDecibel(linear), 1e-4f);

    [Theory]
    [InlineData(0, -80f)]
    [InlineData(1, -59.4f)]
    [InlineData(50, -30f)]
    [InlineData(150, 0f)]
    public void A_stored_volume_is_audible_from_one(int value, float expected) =>
        Assert.Equal(expected, AudioUtils.GetSaveValueToDecibel(value), 1e-4f);
}
