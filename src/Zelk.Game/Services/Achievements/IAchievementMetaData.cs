namespace Zelk.Services;

/// <summary>What the game knows of an achievement.</summary>
public interface IAchievementMetaData
{
    /// <summary>The statistic unlocks it with this value.</summary>
    int RequiredValueMax { get; }

    int Index { get; }

    string Id { get; }

    string StatId { get; }

    /// <summary>Its id on the platform of this service.</summary>
    string GetPlatformId(string serviceName);
}
