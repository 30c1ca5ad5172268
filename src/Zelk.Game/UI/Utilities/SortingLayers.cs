/*
 * Gives each sorting layer a name and a number, both derived from its enum member, and holds one
 * shared instance for each. GetSortingLayer leads from an enum value to that instance, and the
 * implicit conversion lets a layer stand where its number is wanted.
 */
namespace Zelk.UI;

/// <summary>What is drawn over what, whatever its place in the world.</summary>
public static class SortingLayers
{
    /// <summary>
    /// Value and Id both return these numbers, so UITop yields 3 from either.
    /// </summary>
    public enum SortingLayerType
    {
        Default = 0,
        Backing = 1,
        UI = 2,
        UITop = 3,
        DebugTop = 4,
    }

    public sealed class SortingLayer(SortingLayerType type)
    {
        public string Name => type.ToString();

        public int Value => (int)type;

        public int Id => (int)type;

        public static implicit operator int(SortingLayer layer) => layer.Id;
    }

    public static readonly SortingLayer Default = new(SortingLayerType.Default);
    public static readonly SortingLayer Backing = new(SortingLayerType.Backing);
    public static readonly SortingLayer UI = new(SortingLayerType.UI);
    public static readonly SortingLayer UITop = new(SortingLayerType.UITop);
    public static readonly SortingLayer DebugTop = new(SortingLayerType.DebugTop);

    /// <summary>
    /// Null for a number that has no member, such as 5 cast to the enum.
    /// </summary>
    public static SortingLayer? GetSortingLayer(SortingLayerType type) => type switch
    {
        SortingLayerType.Default => Default,
        SortingLayerType.Backing => Backing,
        SortingLayerType.UI => UI,
        SortingLayerType.UITop => UITop,
        SortingLayerType.DebugTop => DebugTop,
        _ => null,
    };
}
