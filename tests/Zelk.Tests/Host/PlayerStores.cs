using Zelk.Services;

namespace Zelk.Tests;

/// <summary>What the player has set, for tests without the game around them: every value has its default until they change it.</summary>
internal static class PlayerStores
{
    public static void Open()
    {
        if (PlayerServiceManager.Instance == null) new PlayerServiceManager().InitServices([typeof(MemoryProvider)]);
    }
}
