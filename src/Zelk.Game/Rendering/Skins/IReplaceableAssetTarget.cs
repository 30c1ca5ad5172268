namespace Zelk.Rendering;

/// <summary>A component that shows assets which skins may replace.</summary>
public interface IReplaceableAssetTarget
{
    /// <param name="asset">None where neither the skin nor the template has one.</param>
    void ReplaceAsset(string key, EngineObject? asset);
}
