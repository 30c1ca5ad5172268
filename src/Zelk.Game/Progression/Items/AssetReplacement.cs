namespace Zelk.Progression;

/// <summary>What an equipped item puts in place of the asset that is known by a key.</summary>
public class AssetReplacement
{
    public string key = "";
    public EngineObject? asset;

    /// <summary>The item's other looks.</summary>
    public EngineObject?[] alts = [];
}
