namespace Zelk.UI;

/// <summary>Where the player dresses the game and sets it up.</summary>
public class ZuCustomiseMenu : Behaviour
{
    private const string StateName = "CustomiseMenu";

    /// <summary>None until there is such a menu.</summary>
    public static ZuCustomiseMenu? Instance => null;

    /// <summary>How far it is open, from 0 to 1.</summary>
    public float InAmount => 0f;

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
