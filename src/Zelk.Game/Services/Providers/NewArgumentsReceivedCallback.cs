namespace Zelk.Services;

/// <summary>Somebody has started the game again, or the platform asks something of it.</summary>
/// <param name="isInitialCommand">The game was started with it.</param>
public delegate void NewArgumentsReceivedCallback(IProvider provider, string commandLineBuffer, bool isInitialCommand);
