namespace Zelk.Gameplay;

/// <summary>Says which states of the game are active, and changes them, for a play that does not know the menus.</summary>
public interface IPlayScreens
{
    bool IsActive(PlayScreen screen);

    /// <summary>The game is on its way there or stays there.</summary>
    bool ShouldBeActive(PlayScreen screen);

    void BecomeActive(PlayScreen screen);
}
