namespace Zelk.Input;

/// <summary>A key with what it does, and on which device.</summary>
public readonly record struct BoundKey(IGameController Controller, IKey Key, ZelkCommands Command);
