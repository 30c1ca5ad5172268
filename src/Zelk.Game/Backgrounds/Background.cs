namespace Zelk.Backgrounds;

/// <summary>The world round the track.</summary>
public class Background : LoadingHandleDataAsset
{
    private const float NoScale = 0.001f;
    private const float DefaultXScale = 2f;

    /// <summary>The sphere round which the flat world is bent.</summary>
    public float wrapAroundSphereOfSize;
    [Stored] private float _sphereXScale = 0f;

    /// <summary>Placed once wherever the background shows.</summary>
    public SceneObjectAssetReference[] globalObjects = [];

    public BackgroundMaterialReplacementSettings[] backgroundMaterialReplacements = [];

    /// <summary>Taken where the track gives no colouring.</summary>
    public FacetedGroundSettingsAssetReference? defaultColourSettings;

    public float SphereXScale => MathF.Abs(_sphereXScale) <= NoScale ? DefaultXScale : _sphereXScale;

    /// <summary>What has to be loaded before it can show. The caller returns the list to its pool.</summary>
    public virtual List<AssetReference> GetDependantAssets(PlayableTrackDataHandle handle) =>
        ListPool<AssetReference>.Borrow();
}
