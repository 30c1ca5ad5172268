namespace Zelk.Services;

/// <summary>For a song of the player's own.</summary>
[StoredType("ZelkSharer_Achievement")]
public sealed class ZelkSharer_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) =>
        system.OnCustomCreated += static (achievement, _) => achievement.SetUnlock(true);
}
