/*
 * Finds pictures in the data folder and turns them into texture references named after the file,
 * without its ending.
 */
namespace Zelk.Services;

/// <summary>The player's own pictures.</summary>
public sealed class CustomAlbumArtLoader : CustomFileLoader
{
    public override string GetSaveDataPath() => Path.Combine(Paths.Data, ExternalTexture2DAsset.FolderName);

    protected override AssetReference? AddCustomFile(string filePath)
    {
        var file = new Texture2DAssetReference { assetName = FileUtils.GetTypedName(Path.GetFileNameWithoutExtension(filePath)) };
        // Names lose their ending, so two files may share one; only the file that the lookup finds
        // is added.
        return IsFoundAs(filePath, ExternalTexture2DAsset.GetPath(file)) ? file : null;
    }

    protected override bool CustomFileExists(string name) =>
        ExternalTexture2DAsset.GetPath(new Texture2DAssetReference { assetName = name }) != null;
}
