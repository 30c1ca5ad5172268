namespace Zelk.Framework;

/// <summary>What the loading system knows an asset by. A player's file keeps its id when it is renamed.</summary>
public readonly record struct AssetReferenceKey(
    string? Guid, string? Bundle, string? AssetName, Type? Type, int CustomFileId)
{
    public static AssetReferenceKey Invalid => default;

    public override string ToString() => CustomFileId != 0 ? $"{CustomFileId}" : $"{Bundle}/{AssetName}";
}
