namespace Zelk.Backgrounds;

/// <summary>An object that a layer places itself, and between which distances it is there.</summary>
public struct BackgroundObjectInstance
{
    public SceneObjectAssetReference? template;
    public float minSpawnDistance, maxSpawnDistance;

    /// <summary>Where on the path, in seconds; negative for the origin of the background.</summary>
    public float time;
    public bool hasSpawned;
    public BackgroundAssetInstance.Reference instance;
}
