namespace AssetBundles;

/// <summary>How the assets of a folder are loaded. The beginning of its name tells it.</summary>
public enum BundleLoadType
{
    /// <summary>All of them with the first one, and they stay.</summary>
    Persistent = 0,

    /// <summary>Each one when somebody asks for it.</summary>
    Transient = 1,

    /// <summary>All of them with the first one, and they stay: every folder whose name says nothing else.</summary>
    Global = 2,
}
