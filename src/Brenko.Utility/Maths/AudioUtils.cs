namespace Brenko.Utility;

/// <summary>Volumes: linear factors, decibels, and the 0 to 100 of a stored setting.</summary>
public static class AudioUtils
{
    private const float Silence = -80;

    public static float LinearToDecibel(float linear) => 20 * MathF.Log10(linear.Clamp(0.00001f, 10));

    public static float DecibelToLinear(float decibel) =>
        decibel < -79.9f ? 0 : MathF.Pow(10, decibel.Clamp(Silence, 20) / 20);

    public static float GetSaveValueToDecibel(int value) =>
        value < 1 ? Silence : MathUtils.LinearMap(value, 0f, 100f, -60f, 0f);
}
