namespace Zelk.Services;

/// <summary>Lights that stand around the player: lit keyboards and the like.</summary>
public interface IRgbService : IService
{
    bool IsRgbInitialised { get; }

    /// <param name="colors">Row by row.</param>
    void SetRgbFromColors(Color[] colors, int width);

    void SetAmbientLighting(Color color);

    /// <summary>One that the lights' own program knows by this name.</summary>
    void PlayRgbAnimation(string animation, bool looping);

    /// <summary>From one colour to another, under a name by which it can be stopped.</summary>
    /// <param name="frameDuration">In seconds.</param>
    void PlayRgb(string name, Color startColor, Color endColor, int frames, float frameDuration, bool looping);

    /// <param name="normalizedColumnValues">How high each column stands, from 0 to 1.</param>
    void PlayBarGraphFrame(Color topColor, Color bottomColor, float[] normalizedColumnValues);

    void StopRgbAnimation(string animation);

    void StopAllAnimations();
}
