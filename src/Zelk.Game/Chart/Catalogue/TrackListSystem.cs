namespace Zelk.Chart;

/// <summary>Keeps the lists of songs that the game offers.</summary>
public sealed partial class TrackListSystem : GameSystemSingleton<TrackListSystem, TrackListSystemSettings>;
