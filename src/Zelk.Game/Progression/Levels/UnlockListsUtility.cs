namespace Unlocks;

/// <summary>Keeps the menus' lists of rewards in step with what is offered.</summary>
public static class UnlockListsUtility
{
    public static void UpdateListsIfNeeded()
    {
    }
}
