namespace Zelk.UI;

/// <summary>Wants to be called once before the game's scene is switched on.</summary>
public interface IStartupInitialiseHandler
{
    void OnStartupInitialise();
}
