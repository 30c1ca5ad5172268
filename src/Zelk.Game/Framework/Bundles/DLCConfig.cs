namespace Zelk.Framework;

/// <summary>What a pack says of itself, in its "Pack.json".</summary>
[StoredType("DLCConfig")]
public sealed class DLCConfig : DataAsset
{
    /// <summary>Its songs.</summary>
    public TrackListAssetReference? trackListAssetReference;

    /// <summary>Its colours for the game's worlds.</summary>
    public BackgroundListPermanentReference? backgroundList;

    /// <summary>What shows in place of worlds and colours that songs name and that are not there, such as those of an older version.</summary>
    public List<BackgroundFallback> backgroundFallbacks = [];
    public List<ColoringPair> coloringFallbacks = [];

    /// <summary>The name of a material for wheels; empty when it brings none.</summary>
    public string awardsVisualAlternate = "";

    /// <summary>What a wheel of that material is made of.</summary>
    public List<AssetReplacement> visualAlternate = [];

    /// <summary>None without a name to choose them by. Nothing else of a wheel can be replaced.</summary>
    public IEnumerable<AssetReplacement> WheelMaterials => awardsVisualAlternate.IsNullOrEmpty()
        ? []
        : visualAlternate.Where(static part => part.asset is Material && part.key.EndsWith("Material", StringComparison.Ordinal));
}
