namespace Zelk.Services;

/// <summary>A statistic that services keep for the player.</summary>
public sealed class ApiStat(string id) : IStatMetaData
{
    public string Id { get; } = id;

    public Action? OnValueUpdated { get; set; }
}
