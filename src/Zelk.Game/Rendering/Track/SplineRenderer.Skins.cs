namespace Zelk.Rendering;

public sealed partial class SplineRenderer : IReplaceableAssetTarget
{
    /// <summary>Skins bring other marks for the beats. A missing asset changes nothing.</summary>
    public void ReplaceAsset(string key, EngineObject? asset)
    {
        switch (asset.Alive())
        {
            case Material material:
                tickMaterial = material;
                break;
            case Mesh mesh when key == "StrongTick":
                strongTickMesh = mesh;
                break;
            case Mesh mesh when key == "WeakTick":
                weakTickMesh = mesh;
                break;
        }
    }
}
