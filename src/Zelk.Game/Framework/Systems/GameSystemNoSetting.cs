/*
 * Drops the settings and lets derived systems start in Init_Internal.
 */
namespace Zelk.Framework;

public abstract class GameSystemNoSetting : GameSystem
{
    public sealed override void Init(EngineObject? settings) => Init_Internal();

    protected virtual void Init_Internal()
    {
    }
}
