namespace Zelk.UI;

/// <summary>Where the player dresses the game and sets it up.</summary>
public class ZuCustomiseMenu : Behaviour
{
    private const string StateName = "CustomiseMenu";

    /// <summary>One of the active states belongs to it.</summary>
    public static bool ShouldCustomiseMenuBeActive
    {
        get
        {
            for (var state = GameStates.GetActiveChild(GameStates.Root); state != null; state = GameStates.GetActiveChild(state))
                if (state.StateName.EndsWith(StateName, StringComparison.Ordinal)) return true;
            return false;
        }
    }
}
