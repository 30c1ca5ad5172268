namespace Brenko.Engine;

/// <summary>
/// The outside services that a platform or a publisher may have for players. Whoever has one names it before the game starts;
/// on a plain desktop there is none.
/// </summary>
public static class OnlineServices
{
    static OnlineServices() => StaticState.OnReset(static () => (Games, Boards) = (null, null));

    public static IPlatformGames? Games { get; set; }

    public static IOnlineBoards? Boards { get; set; }
}
