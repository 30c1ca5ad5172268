namespace Zelk.Input;

public static class InputMappingHelper
{
    /// <summary>The bindings that the game brings for one kind of device.</summary>
    public static M[] LoadInbuiltMappings<M>() where M : DataAsset => [.. Resources.LoadAll<M>("Mappings " + typeof(M).Name)];
}
