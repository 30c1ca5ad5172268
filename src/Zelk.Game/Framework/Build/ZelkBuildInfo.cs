/*
 * Keeps version and build details in static properties. InitVersionNumbers takes the version
 * numbers from its text, one after another, and only then the rest from the stored asset of this
 * type. Before that, and after a reset, the numbers are -1 and branch and commit are empty.
 */
namespace Zelk.Framework;

/// <summary>Which build this is.</summary>
[StoredType("ZelkBuildInfo")]
public sealed class ZelkBuildInfo : DataAsset
{
    public string buildNumber = "";
    public string gitBranch = "";
    public string gitCommit = "";

    /// <summary>
    /// Repeats the initial values of the properties below; change both together, or a reset leaves
    /// other values than a fresh start.
    /// </summary>
    static ZelkBuildInfo() => StaticState.OnReset(static () =>
    {
        (BuildNumber, GitBranch, GitCommit) = ("-1", "", "");
        BuildNumberInt = MajorVersionNumber = MinorVersionNumber = RevisionVersionNumber = -1;
    });

    public static string BuildNumber { get; private set; } = "-1";
    public static string GitBranch { get; private set; } = "";
    public static string GitCommit { get; private set; } = "";

    /// <summary>0 when it is no number; -1 when it is not known.</summary>
    public static int BuildNumberInt { get; private set; } = -1;
    public static int MajorVersionNumber { get; private set; } = -1;
    public static int MinorVersionNumber { get; private set; } = -1;
    public static int RevisionVersionNumber { get; private set; } = -1;

    /// <summary>A version of fewer than three numbers leaves everything behind the gap unknown.</summary>
    public static void InitVersionNumbers(string version)
    {
        var parts = version.Split('.');
        if (parts.Length < 1 || !int.TryParse(parts[0], out var major)) return;
        MajorVersionNumber = major;
        if (parts.Length < 2 || !int.TryParse(parts[1], out var minor)) return;
        MinorVersionNumber = minor;
        // At first call, "1.4.x" stops here with 1 and 4 set: the revision stays -1, and
        // BuildNumber stays "-1" because the asset is not read.
        if (parts.Length < 3 || !int.TryParse(parts[2], out var revision)) return;
        RevisionVersionNumber = revision;
        if (Resources.Load<ZelkBuildInfo>("ZelkBuildInfo") is not { } info) return;
        BuildNumberInt = int.TryParse(info.buildNumber, out var build) ? build : 0;
        (BuildNumber, GitBranch, GitCommit) = (info.buildNumber, info.gitBranch, info.gitCommit);
    }
}
