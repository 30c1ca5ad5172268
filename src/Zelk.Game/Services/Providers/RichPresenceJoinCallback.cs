namespace Zelk.Services;

/// <summary>The player wants to join a friend whose status they have seen.</summary>
/// <returns>Whether the game can be joined now.</returns>
public delegate bool RichPresenceJoinCallback(IProvider provider, string command, string etc);
