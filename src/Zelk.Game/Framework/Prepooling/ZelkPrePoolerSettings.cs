namespace Zelk.Framework;

[StoredType("ZelkPrePoolerSettings")]
public sealed partial class ZelkPrePoolerSettings : GameSettings;
