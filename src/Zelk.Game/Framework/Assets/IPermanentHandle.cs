namespace Zelk.Framework;

/// <summary>Loads one asset that then stays until the program ends.</summary>
public interface IPermanentHandle
{
    bool IsLoaded { get; }

    /// <summary>It will never load.</summary>
    bool HasError { get; }

    EngineObject? Asset { get; }

    /// <returns>Whether it has loaded.</returns>
    bool UpdateHandle();
}
