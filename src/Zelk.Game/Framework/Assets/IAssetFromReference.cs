namespace Zelk.Framework;

/// <summary>An asset that is loaded through a reference and says when it changed.</summary>
public interface IAssetFromReference
{
    bool HasHandleLoaded { get; set; }

    /// <summary>The player's file that the asset came from; none for built-in content.</summary>
    IMultiAssetSaveFile? CustomFile { get; set; }

    void OnHandleLoaded();

    void OnHandleUnloaded();
}
