namespace AssetBundles;

/// <summary>A pack that is fetched from the web, and how to know that it is the right one.</summary>
public sealed class ExternalAssetBundleReference
{
    public string bundleName = "";

    /// <summary>Of the file: its SHA-256 in 64 hexadecimal digits.</summary>
    public string hashString = "";

    /// <summary>Stands in front of <see cref="PathAtURL"/>.</summary>
    public string overrideURL = "";

    /// <summary>Every system has its folder there.</summary>
    public static IReadOnlyList<string> PlatformNames { get; } = ["Linux", "OSX", "Windows"];

    public string PathAtURL =>
        GetPathAtURL(OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "OSX" : "Linux");

    public string GetPathAtURL(string platformName) => $"{platformName}/{bundleName}_{hashString}";
}
