namespace GameSystems.ItemConfig;

/// <summary>Names an item of one kind.</summary>
public interface IConfigId
{
    string? ID { get; }

    /// <summary>All items of that kind; none before there is an item system.</summary>
    ItemSystem.IConfigSet? GetConfigSet();
}
