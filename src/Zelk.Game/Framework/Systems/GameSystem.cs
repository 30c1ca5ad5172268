namespace Zelk.Framework;

/// <summary>
/// A service that lives as long as the game. The root makes it, gives it its settings once they have loaded, steps it
/// every frame and shuts it down when the program ends.
/// </summary>
public abstract class GameSystem
{
    protected GameSystem() => SystemName = GetType().Name;

    /// <summary>Under this name its settings are found.</summary>
    public string SystemName { get; }

    /// <summary>Its settings have come, or it is known that there are none.</summary>
    public bool HasAppliedSettings { get; internal set; }

    public virtual bool IsInitialized => HasAppliedSettings;

    /// <summary>While this holds, the systems behind it in the list have to wait.</summary>
    public virtual bool BlockSubsequentSystemsFromInitialising => false;

    /// <summary>What its start waits for, for whoever wonders why the game does not begin.</summary>
    public virtual string WaitsFor => HasAppliedSettings ? "its content" : "its turn or its settings";

    /// <summary>None for a system without settings, or when there is no such content.</summary>
    public virtual IPermanentHandle? GetSettingsHandle() => null;

    /// <summary>Once. Without settings a system works with defaults, or never says that it is initialised.</summary>
    public abstract void Init(EngineObject? settings);

    /// <summary>
    /// Every frame until the whole game has started: before <see cref="Init"/> too, while the settings load.
    /// </summary>
    public virtual void UpdateInitialising()
    {
    }

    public virtual void UpdateInitialised()
    {
    }

    public virtual void Shutdown()
    {
    }
}
