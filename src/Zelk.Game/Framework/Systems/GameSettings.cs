namespace Zelk.Framework;

/// <summary>The settings of a game system.</summary>
public abstract class GameSettings : DataAsset;
