namespace Zelk.Services;

/// <summary>Keeps stored values.</summary>
public interface IBaseDataService : IServiceWithStates
{
    /// <summary>The stored values can be used.</summary>
    bool DataServiceInitialized { get; }

    /// <summary>The folder in which the service keeps its files.</summary>
    string? GetSaveDataPath();

    /// <param name="force">Returns when all is on disk.</param>
    void WriteToDiskIfDirty(bool force)
    {
    }

    /// <summary>Everything returns to its default.</summary>
    void ResetData();
}
