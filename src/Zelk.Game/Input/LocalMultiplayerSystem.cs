namespace Zelk.Input;

/// <summary>Knows which players sit at this device.</summary>
public sealed partial class LocalMultiplayerSystem : GameSystemSingletonNoSetting<LocalMultiplayerSystem>;
