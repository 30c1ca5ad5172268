namespace Zelk.Progression;

[StoredType("ItemSystemSettings")]
public sealed partial class ItemSystemSettings : GameSettings;
