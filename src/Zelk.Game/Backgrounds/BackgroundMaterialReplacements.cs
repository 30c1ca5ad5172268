namespace Zelk.Backgrounds;

/// <summary>The materials that a background shows in place of others.</summary>
public sealed class BackgroundMaterialReplacements(IReadOnlyList<BackgroundMaterialReplacementSettings>? settings)
{
    public int Count { get; } = settings.GetLengthOrZero();
}
