/*
 * Gives a game system one shared instance and shared settings. The constructor publishes Instance,
 * InitSettings stores the settings before it calls the derived class, and Shutdown calls the
 * derived class before it clears both, so that either hook can still use them.
 */
namespace Zelk.Framework;

/// <summary>The settings of a game system.</summary>
public abstract class GameSettings : DataAsset;

/// <summary>A game system that exists once, with its settings.</summary>
public abstract class GameSystemSingleton<TGameSystem, TGameSettings>
    where TGameSystem : class where TGameSettings : class
{
    static GameSystemSingleton() => StaticState.OnReset(static () => (Instance, Settings) = (null, null));

    /// <summary>
    /// Stays null if the derived class does not name itself as TGameSystem.
    /// </summary>
    protected GameSystemSingleton() => Instance = this as TGameSystem;

    public static TGameSystem? Instance { get; private set; }

    public static TGameSettings? Settings { get; private set; }

    public void InitSettings(TGameSettings? gameSettings)
    {
        Settings = gameSettings;
        InitSettings_Internal();
    }

    public abstract void UpdateInitialised();

    public void Shutdown()
    {
        Shutdown_Internal();
        (Instance, Settings) = (null, null);
    }

    protected abstract void InitSettings_Internal();

    protected abstract void Shutdown_Internal();
}
