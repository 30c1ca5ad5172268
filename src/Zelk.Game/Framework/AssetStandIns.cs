namespace Zelk.Framework;

/// <summary>Names a piece of content: by its GUID, or by a place inside a player's own file.</summary>
public class AssetReference
{
    public string bundle = "";
    public string assetName = "";
    public string m_guid = "";

    public string Guid => m_guid;
}

public class AssetReference<T> : AssetReference where T : EngineObject;

public class SceneObjectAssetReference : AssetReference;

public class Texture2DAssetReference : AssetReference;

public class AudioClipAssetReference : AssetReference;

public interface ISaveDataFile
{
    void MarkDirty();
}

public interface IMultiAssetSaveFile : ISaveDataFile;

/// <summary>An asset that is loaded through a reference and says when it changed.</summary>
public interface IAssetFromReference
{
    bool HasHandleLoaded { get; set; }

    /// <summary>The player's file that the asset came from; none for built-in content.</summary>
    IMultiAssetSaveFile? CustomFile { get; set; }

    void OnHandleLoaded();

    void OnHandleUnloaded();
}

public static class AssetHandleHelper
{
    public static event Action<IAssetFromReference>? OnAssetChanged;

    public static void SignalAssetChange(IAssetFromReference asset) => OnAssetChanged?.Invoke(asset);
}
