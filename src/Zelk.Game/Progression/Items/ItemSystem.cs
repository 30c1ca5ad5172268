namespace Zelk.Progression;

/// <summary>Keeps what the player can wear: wheels, track skins, palettes.</summary>
public sealed partial class ItemSystem : GameSystemSingleton<ItemSystem, ItemSystemSettings>;
