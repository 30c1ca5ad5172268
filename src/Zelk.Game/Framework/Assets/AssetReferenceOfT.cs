/*
 * Narrows a reference to one asset type, for both the loaded object and the handle it creates.
 */
namespace Zelk.Framework;

public class AssetReference<T> : AssetReference where T : EngineObject
{
    public AssetReference()
    {
    }

    public AssetReference(AssetReference? other) : base(other)
    {
    }

    /// <summary>
    /// Null also when the loaded object is not a T.
    /// </summary>
    public T? Asset => LoadedObject as T;

    public override Type ReferencedType => typeof(T);

    public override IAssetHandle CreateHandle() => new AssetHandle<T>(this);
}
