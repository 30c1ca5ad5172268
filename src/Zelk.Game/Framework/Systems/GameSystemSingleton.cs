/*
 * Publishes a system and its settings in static properties, one pair for each combination of type
 * arguments. InitSettings fills Settings before its hook runs, and Shutdown clears both after its
 * hook, so hooks can use them.
 */
namespace Zelk.Framework;

/// <summary>A system that everybody reaches, with its settings, from the moment it is made.</summary>
public abstract class GameSystemSingleton<TGameSystem, TGameSettings> : GameSystem<TGameSettings>
    where TGameSystem : class where TGameSettings : EngineObject
{
    static GameSystemSingleton() => StaticState.OnReset(static () => (Instance, Settings) = (null, null));

    protected GameSystemSingleton() => (Instance, Settings) = (this as TGameSystem, null);

    public static TGameSystem? Instance { get; private set; }

    public static TGameSettings? Settings { get; private set; }

    public sealed override void InitSettings(TGameSettings? gameSettings)
    {
        Settings = gameSettings;
        InitSettings_Internal();
    }

    public sealed override void Shutdown()
    {
        Shutdown_Internal();
        // IsInitialized, unless overridden, turns false with this.
        HasAppliedSettings = false;
        (Instance, Settings) = (null, null);
    }

    protected virtual void InitSettings_Internal()
    {
    }

    protected virtual void Shutdown_Internal()
    {
    }
}
