namespace GameSystems.ItemConfig;

/// <summary>Names an item of whatever kind.</summary>
public struct IdentifiableConfigBaseId(string? id)
{
    public string? id = id;
}
