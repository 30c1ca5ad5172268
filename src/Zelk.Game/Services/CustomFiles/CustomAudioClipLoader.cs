namespace Zelk.Services;

/// <summary>The player's own music.</summary>
public sealed class CustomAudioClipLoader : CustomFileLoader
{
    public override string GetSaveDataPath() => Path.Combine(Paths.Data, ExternalAudioClipAsset.CustomAudioClipFolderName);

    /// <summary>Only what playback finds under the name: of two files that differ in their endings that is one.</summary>
    protected override AssetReference? AddCustomFile(string filePath)
    {
        var file = new AudioClipAssetReference { assetName = FileUtils.GetTypedName(Path.GetFileNameWithoutExtension(filePath)) };
        return IsFoundAs(filePath, ExternalAudioClipAsset.GetPath(file)) ? file : null;
    }

    protected override bool CustomFileExists(string name) =>
        ExternalAudioClipAsset.GetPath(new AudioClipAssetReference { assetName = name }) != "";
}
