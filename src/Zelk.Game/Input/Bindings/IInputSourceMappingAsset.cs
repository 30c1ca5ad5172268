namespace Zelk.Input;

/// <summary>Marks the assets that hold bindings, whatever device they are for.</summary>
public interface IInputSourceMappingAsset;
