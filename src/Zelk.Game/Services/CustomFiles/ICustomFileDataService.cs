namespace Zelk.Services;

/// <summary>Knows the player's own files of one kind.</summary>
public interface ICustomFileDataService : IBaseDataService
{
    bool IsInitialised { get; set; }

    /// <summary>Changes in the folder are noticed at once.</summary>
    bool FileWatchingEnabled { get; set; }

    /// <summary>Shows the folder in the player's file browser.</summary>
    void ShowInExplorer();
}
