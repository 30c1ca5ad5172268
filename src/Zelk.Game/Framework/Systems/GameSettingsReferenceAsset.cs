namespace Zelk.Framework;

/// <summary>Says which settings a game system gets, on each platform.</summary>
[StoredType("GameSettingsReferenceAsset")]
public sealed class GameSettingsReferenceAsset : DataAsset
{
    /// <summary>For every platform that has no settings of its own.</summary>
    public PermanentReference? defaultReference;
    public PermanentReference? windowsReference;
    public PermanentReference? osxReference;

    public PermanentReference? GetSettingsReference() => GetSettingsReference(
        OperatingSystem.IsWindows() ? windowsReference : OperatingSystem.IsMacOS() ? osxReference : null);

    private PermanentReference? GetSettingsReference(PermanentReference? forPlatform) =>
        forPlatform != null && forPlatform.HasAsset() ? forPlatform : defaultReference;
}
