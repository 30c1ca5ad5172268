namespace Zelk.Backgrounds;

/// <summary>Names any asset by its GUID.</summary>
public struct AssetId(string id)
{
    public string? assetId = id;
}
