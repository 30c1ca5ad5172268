namespace Zelk.Framework;

/// <summary>A pack that is on this computer.</summary>
public sealed class DLCHandle
{
    private readonly PermanentHandle<DLCConfig> _config;

    public DLCHandle(ContentBundle folder)
    {
        FolderName = Path.GetFileName(folder.Folder);
        var config = folder.Find(PackFolders.ConfigName, typeof(DLCConfig))!;
        _config = new PermanentHandle<DLCConfig>(new PermanentReference { guid = config.Guid });
    }

    public string FolderName { get; }

    /// <summary>None while it loads, and when it can't be read.</summary>
    public DLCConfig? Config => _config.Asset;

    /// <summary>Keeps its songs in the list.</summary>
    public AssetScope ListScope { get; } = new();

    /// <summary>Asked every frame while it loads.</summary>
    public bool IsDone => _config.UpdateHandle() || _config.HasError;
}
