namespace Brenko.Engine;

/// <summary>
/// A component that decides which material the graphic on its object is drawn with. Several work in the order of the
/// components.
/// </summary>
public interface IMaterialModifier
{
    /// <returns>Null draws nothing.</returns>
    Material? GetModifiedMaterial(Material baseMaterial);
}
