namespace Zelk.Rendering;

/// <summary>Gradients that a palette brings for particle systems, some of them for one system alone.</summary>
public sealed class ParticleColorReplacements
{
    public struct Override
    {
        public string nameMatch;
        public Gradient overrideGradient;
    }

    public Gradient defaultGradient = new();
    public Override[] overrides = [];

    public Override? GetOverrideWithName(string name)
    {
        foreach (var entry in overrides)
            if (entry.nameMatch == name) return entry;
        return null;
    }
}
