/*
 * Sends each lighting command to every registered IRgbService in turn, highest priority first.
 * Nothing is remembered here: what is playing is known to the services alone. With none registered
 * the loops run zero times, so callers may send commands without asking IsRgbInitialised first.
 */
namespace Zelk.Services;

/// <summary>Hands on what lights around the player are to show, to all that there are.</summary>
public sealed partial class PlayerServiceManager
{
    /// <summary>There are some.</summary>
    public bool IsRgbInitialised
    {
        // One service that is ready is enough, even if others are not.
        get
        {
            foreach (var service in GetProviders<IRgbService>())
                if (service.IsRgbInitialised) return true;
            return false;
        }
    }

    /// <summary>
    /// Every service receives the same array, not a copy, so one that changed it would change what
    /// the next one shows.
    /// </summary>
    public void SetRgbFromColors(Color[] colors, int width)
    {
        foreach (var service in GetProviders<IRgbService>()) service.SetRgbFromColors(colors, width);
    }

    public void SetAmbientLighting(Color color)
    {
        foreach (var service in GetProviders<IRgbService>()) service.SetAmbientLighting(color);
    }

    public void PlayRgbAnimation(string animation, bool looping)
    {
        foreach (var service in GetProviders<IRgbService>()) service.PlayRgbAnimation(animation, looping);
    }

    public void PlayRgb(string name, Color startColor, Color endColor, int frames, float frameDuration, bool looping)
    {
        foreach (var service in GetProviders<IRgbService>()) service.PlayRgb(name, startColor, endColor, frames, frameDuration, looping);
    }

    public void PlayBarGraphFrame(Color topColor, Color bottomColor, float[] normalizedColumnValues)
    {
        foreach (var service in GetProviders<IRgbService>()) service.PlayBarGraphFrame(topColor, bottomColor, normalizedColumnValues);
    }

    /// <summary>
    /// The name must be the one given at the start to PlayRgbAnimation or PlayRgb.
    /// </summary>
    public void StopRgbAnimation(string animation)
    {
        foreach (var service in GetProviders<IRgbService>()) service.StopRgbAnimation(animation);
    }

    public void StopAllAnimations()
    {
        foreach (var service in GetProviders<IRgbService>()) service.StopAllAnimations();
    }
}
