/*
 * Names a build by three strings, which AreEqual compares exactly, case included, so that a null
 * matches only another null and one difference is enough.
 */
namespace Zelk.Chart;

/// <summary>Which build something belongs to.</summary>
public struct BuildVersionInfo
{
    public string? bundleVersion;
    public string? buildNumber;
    public string? applicationVersion;

    public static bool AreEqual(BuildVersionInfo a, BuildVersionInfo b) =>
        a.bundleVersion == b.bundleVersion && a.buildNumber == b.buildNumber && a.applicationVersion == b.applicationVersion;

    public override readonly string ToString() => $"BV:{bundleVersion} BN:{buildNumber} AV:{applicationVersion}";
}
