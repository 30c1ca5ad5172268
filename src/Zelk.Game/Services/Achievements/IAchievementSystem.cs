namespace Zelk.Services;

/// <summary>What providers read of the game's achievements and statistics.</summary>
public interface IAchievementSystem
{
    /// <summary>Before that nothing is known.</summary>
    bool HasAppliedSettings { get; }

    IReadOnlyCollection<IAchievementMetaData> GetAchievements();

    /// <summary>None without settings.</summary>
    IReadOnlyCollection<IStatMetaData>? GetStats();
}
