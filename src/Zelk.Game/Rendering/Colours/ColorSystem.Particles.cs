namespace Zelk.Rendering;

/// <summary>Effects in the player's colours.</summary>
public partial class ColorSystem
{
    private readonly Dictionary<string, GameplayColorGradient?> _gradientForName = [];

    /// <summary>Lets particles go through the colours that belong to the system's name.</summary>
    public static void ReplaceParticleColours(
        ref ObjectNameCache nameCache, ParticleSystem? system, NoteColorType type, int colorProfile)
    {
        if (!system.IsAlive() || GetGradientForName(nameCache.GetNameForObject(system)) is not { } gradient) return;
        system.ColorOverLifetime = gradient.GetBlendedGradient(type, colorProfile);
    }

    /// <summary>That of the first entry with which the name begins, or else the first one of all.</summary>
    public static GameplayColorGradient? GetGradientForName(string name)
    {
        if (Instance is not { } system || Settings is not { } settings) return null;
        if (system._gradientForName.TryGetValue(name, out var known)) return known;
        var gradient = settings.particleGradients.GetElementOrDefault(0).gradient;
        foreach (var entry in settings.particleGradients)
        {
            if (!name.StartsWith(entry.name, StringComparison.Ordinal)) continue;
            gradient = entry.gradient;
            break;
        }
        return system._gradientForName[name] = gradient.Alive();
    }
}
