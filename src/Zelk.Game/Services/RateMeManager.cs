namespace Marlune.RateMeExperience;

/// <summary>Asks the player to rate the game. Nowhere that it runs can a rating be given yet, so there is never an instance.</summary>
public sealed class RateMeManager : Component
{
    public static RateMeManager? Instance => null;

    public void ShowPopup()
    {
    }
}
