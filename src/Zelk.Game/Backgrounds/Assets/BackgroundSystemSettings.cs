namespace Zelk.Backgrounds;

[StoredType("BackgroundSystemSettings")]
public class BackgroundSystemSettings : GameSettings
{
    internal static readonly Vector3 UsualHeightOffset = new(0f, 5f, 50f);

    public BackgroundListPermanentReference[] backgroundListReferences = [];
    public UtilityBackgroundList? utilityBackgroundList;
    public Material? backgroundSkyboxMaterial;
    public FacetedGroundSettingsCollectionCollection? legacyCollections;
    public TrackActivityCurveProfileCollection? trackActivityCurveProfiles;

    /// <summary>Placed in every background while the player wants to see lyrics.</summary>
    public SceneObjectAssetReference? defaultLyricsObject;

    /// <summary>Where the first row of the ground lies, seen from the player.</summary>
    public float GroundForwardOffset = -4f;
    public Vector3 DefaultHeightOffsetForDistanceRange = UsualHeightOffset;
    public SceneObjectReplacement[] vrObjectReplacements = [];
    public ObjectReplacementKey[] assetReplacementKeys = [];

    private Dictionary<string, SceneObjectAssetReference?>? _vrObjectReplacementsMap;
    private Dictionary<string, string>? _objectReplacementKeys;

    /// <summary>By the GUID of a template: the name under which a song may replace it.</summary>
    public Dictionary<string, string> ObjectReplacementKeys =>
        _objectReplacementKeys ??=
            assetReplacementKeys.ToDictionary(static e => e.asset.assetId ?? "", static e => e.key);

    /// <summary>The template to use for a play: in a headset it may be another one.</summary>
    public virtual SceneObjectAssetReference? GetAsset(
        PlayableTrackDataHandle? handle, SceneObjectAssetReference? template)
    {
        if (handle is not { Setup.SetupParameters.isXR: true } || !template.HasAsset()) return template;
        _vrObjectReplacementsMap ??= vrObjectReplacements.ToDictionary(
            static e => e.originalAsset.assetId ?? "", static e => e.replacementAsset);
        return _vrObjectReplacementsMap.GetValueOrDefault(template.Guid) ?? template;
    }

    public sealed class SceneObjectReplacement
    {
        public AssetId originalAsset;
        public SceneObjectAssetReference? replacementAsset;
    }

    public sealed class ObjectReplacementKey
    {
        public AssetId asset;
        public string key = "";
    }
}
