/*
 * Gives tests a song file that holds assets by name. Store puts an asset in, and Refer makes a
 * reference that leads back to it through the custom bundle name and this file.
 */
namespace Zelk.Tests;

/// <summary>A player's own song on disk, with its assets.</summary>
internal sealed class SongFile(string path) : AllTypesSaveDataFile(path), IMultiAssetSaveFile
{
    public EngineObjectValuesInFileContainer engineObjects = new();

    public IEnumerable<ISaveableEngineObject> AllEngineObjects => engineObjects.values;

    public ISaveableEngineObject? GetEngineObject(string key, Type type) => engineObjects.GetValue(key, type, this, this);

    /// <summary>
    /// The asset must implement IAssetFromReference, or the cast throws before anything is stored.
    /// </summary>
    public void Store(string name, EngineObject asset)
    {
        ((IAssetFromReference)asset).CustomFile = this;
        GetEngineObject(name, asset.GetType())!.Value = asset;
    }

    /// <summary>To an asset of this file.</summary>
    public T Refer<T>(string name) where T : AssetReference, new() =>
        new() { bundle = AssetReference.CustomBundleName, assetName = name, customFile = this };

    protected override void FinishReading()
    {
        base.FinishReading();
        // Comes after the base has finished, so the container that was read learns which file it
        // belongs to.
        engineObjects.SetFile(this, this);
    }

    bool IMultiAssetSaveFile.Rename(string newNameWithoutExtension) => Rename(newNameWithoutExtension) != null;
}
