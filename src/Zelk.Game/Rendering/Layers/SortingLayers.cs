/*
 * Pairs each SortingLayerType with one shared SortingLayer, whose number and name both come from
 * the enum member. GetSortingLayer leads from a stored type back to that shared object.
 */
namespace Zelk.Rendering;

/// <summary>What is drawn over what, before anything else decides.</summary>
public static class SortingLayers
{
    public enum SortingLayerType
    {
        Default = 0,
        Backing = 1,
        UI = 2,
        UITop = 3,
        DebugTop = 4,
    }

    public static readonly SortingLayer Default = new(SortingLayerType.Default);
    public static readonly SortingLayer Backing = new(SortingLayerType.Backing);
    public static readonly SortingLayer UI = new(SortingLayerType.UI);
    public static readonly SortingLayer UITop = new(SortingLayerType.UITop);
    public static readonly SortingLayer DebugTop = new(SortingLayerType.DebugTop);

    /// <summary>A canvas or renderer takes it for its sorting layer.</summary>
    public sealed class SortingLayer(SortingLayerType type)
    {
        /// <summary>
        /// The member's own name, such as "UITop" for 3, so renaming the member changes it too.
        /// </summary>
        public string Name { get; } = type.ToString();

        public int Id { get; } = (int)type;

        /// <summary>Its place in the order.</summary>
        public int Value => Id;

        public static implicit operator int(SortingLayer layer) => layer.Id;
    }

    /// <summary>
    /// A number without a member, such as 9, gives null. A new member needs a field above and an
    /// arm here, or it gives null as well.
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
