namespace Zelk.Chart;

[StoredType("TrackListSystemSettings")]
public sealed partial class TrackListSystemSettings : GameSettings;
