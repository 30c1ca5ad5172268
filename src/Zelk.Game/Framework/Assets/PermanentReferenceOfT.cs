/*
 * Gets its typed handle from the AssetLoadingSystem, which must exist by then.
 */
namespace Zelk.Framework;

public class PermanentReference<T> : PermanentReference where T : EngineObject
{
    public PermanentHandle<T> GetTypedHandle() => AssetLoadingSystem.Instance!.GetPermanentHandle(this);
}
