namespace Zelk.Framework;

/// <summary>A system without settings that everybody reaches from the moment it is made.</summary>
public abstract class GameSystemSingletonNoSetting<TGameSystem> : GameSystemNoSetting where TGameSystem : class
{
    static GameSystemSingletonNoSetting() => StaticState.OnReset(static () => Instance = null);

    protected GameSystemSingletonNoSetting() => Instance = this as TGameSystem;

    public static TGameSystem? Instance { get; private set; }

    public sealed override void Shutdown()
    {
        Shutdown_Internal();
        Instance = null;
    }

    protected virtual void Shutdown_Internal()
    {
    }
}
