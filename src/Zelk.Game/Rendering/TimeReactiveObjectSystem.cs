namespace Zelk.Rendering;

/// <summary>Moves what follows the music.</summary>
public sealed partial class TimeReactiveObjectSystem : GameSystemSingletonNoSetting<TimeReactiveObjectSystem>;
