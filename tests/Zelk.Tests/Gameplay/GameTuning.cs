/*
 * Opens the player stores, then loads the tuning and the global references from the content store
 * and makes them the shared instances.
 */
namespace Zelk.Tests.Gameplay;

/// <summary>The tuning with which the game is played.</summary>
internal static class GameTuning
{
    public static GameplayVariables Load()
    {
        PlayerStores.Open();
        var tuning = ContentStore.Load<GameplayVariables>("tuning", "Gameplay")!;
        GameplayVariables.SetInstance(tuning);
        GlobalReferences.SetInstance(ContentStore.Load<GlobalReferences>("tuning", "GlobalReferences"));
        return tuning;
    }
}
