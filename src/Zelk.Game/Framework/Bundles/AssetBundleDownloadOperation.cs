namespace AssetBundles;

/// <summary>A folder of the content on its way, from this computer or from the web.</summary>
public abstract class AssetBundleDownloadOperation
{
    public abstract float Progress { get; }

    /// <summary>Once it is there.</summary>
    public ContentBundle? AssetBundle { get; protected set; }

    /// <summary>The GUIDs of all that its files refer to.</summary>
    public IReadOnlyCollection<string> Links { get; protected set; } = [];

    /// <summary>Why it will never come.</summary>
    public string Error { get; protected set; } = "";

    public bool IsDone => AssetBundle != null || Error != "";

    /// <summary>Every frame until it is done. The first time begins it.</summary>
    public abstract void Update();
}
