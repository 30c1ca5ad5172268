namespace Zelk.Framework;

/// <summary>Makes copies of templates ahead of time, so that play never waits for one.</summary>
public sealed partial class ZelkPrePooler : GameSystemSingleton<ZelkPrePooler, ZelkPrePoolerSettings>;
