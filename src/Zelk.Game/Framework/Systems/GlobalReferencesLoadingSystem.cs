/*
 * Hands the loaded references, or null, to GlobalReferences as its instance.
 */
namespace Zelk.Framework;

public sealed class GlobalReferencesLoadingSystem : GameSystem<GlobalReferences>
{
    public override void InitSettings(GlobalReferences? gameSettings) => GlobalReferences.SetInstance(gameSettings);
}
