/*
 * Tells a test which light of a wheel has grown brighter since the last question. The constructor
 * collects the particle systems and the parts whose material has a flash value, and FindNew
 * compares them, the wedges and the swipes with what it remembered in _before. An object not seen
 * yet counts as 0, so a first call is needed to set the baseline.
 */
using Zelk.Rendering;

namespace Zelk.Tests.Rendering;

/// <summary>All that can light up on a wheel, whoever lets it.</summary>
internal sealed class WheelLights
{
    /// <summary>What comes with every hit: it is small, thin or grey.</summary>
    private static readonly string[] s_harmless = ["Spark", "Ripple", "Miss"];

    private static readonly int FlashId = ShaderIds.Of("_Flash");

    private readonly WheelVisuals _wheel;
    private readonly List<ParticleSystem> _systems = [];
    private readonly List<MeshRenderer> _parts = [];
    private readonly Dictionary<object, float> _before = [];

    public WheelLights(WheelVisuals wheel)
    {
        _wheel = wheel;
        wheel.SceneObject.GetAllInDescendants(_systems, inactiveToo: true);
        _systems.RemoveAll(static system => s_harmless.Any(name => system.Name.StartsWith(name, StringComparison.Ordinal)));
        wheel.SceneObject.GetAllInDescendants(_parts, inactiveToo: true);
        _parts.RemoveAll(static part => part.SharedMaterial?.HasFloat(FlashId) != true);
    }

    /// <summary>What has become brighter since it was last asked.</summary>
    public string? FindNew()
    {
        string? found = null;
        foreach (var system in _systems) Look(system, system.ParticleCount, system.Name);
        foreach (var part in _parts) Look(part, part.Material.GetFloat(FlashId), part.SceneObject.Name);
        foreach (var wedge in _wheel.WedgeMeshes) Look(wedge, wedge.ColorApplier!.Tap, "Wedge");
        Look(_wheel, _wheel.ActiveSpinSwipes.Count, "Swipe");
        return found;

        void Look(object light, float now, string name)
        {
            // Only a rise of more than 0.2 counts: 0.5 to 0.6 is passed over, one more particle is
            // not. The new value is stored either way, and if several lights rise, the last one
            // looked at is named.
            if (now > _before.GetValueOrDefault(light) + 0.2f) found = name;
            _before[light] = now;
        }
    }
}
