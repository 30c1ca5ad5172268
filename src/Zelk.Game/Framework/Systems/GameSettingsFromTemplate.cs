namespace Zelk.Framework;

/// <summary>Settings of a game system that sit on a template, because they carry other components with them.</summary>
public abstract class GameSettingsFromTemplate : Component;
