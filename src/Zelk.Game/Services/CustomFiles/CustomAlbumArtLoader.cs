namespace Zelk.Services;

/// <summary>The player's own pictures.</summary>
public sealed class CustomAlbumArtLoader : CustomFileLoader
{
    public override string GetSaveDataPath() => Path.Combine(Paths.Data, ExternalTexture2DAsset.FolderName);

    protected override AssetReference? AddCustomFile(string filePath)
    {
        var file = new Texture2DAssetReference { assetName = Path.GetFileNameWithoutExtension(filePath) };
        return filePath.Equals(ExternalTexture2DAsset.GetPath(file), StringComparison.OrdinalIgnoreCase) ? file : null;
    }

    protected override bool CustomFileExists(string name) =>
        ExternalTexture2DAsset.GetPath(new Texture2DAssetReference { assetName = name }) != null;
}
