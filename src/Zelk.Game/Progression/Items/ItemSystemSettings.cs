/*
 * Holds the items and templates that ItemSystem starts with; the lists are loaded by reference and
 * read when ready, while the default arrays are added at once.
 */
namespace Zelk.Progression;

[StoredType("ItemSystemSettings")]
public sealed partial class ItemSystemSettings : GameSettings
{
    /// <summary>A wheel that wears nothing.</summary>
    public WheelVisualConfig? emptyWheel;
    public WheelListPermanentReference baseWheels = new();
    public TrackSkinListPermanentReference baseTrackSkins = new();
    public PaletteConfigListPermanentReference basePalettes = new();
    /// <summary>
    /// Null entries and those without an asset are skipped. These are queued before basePalettes
    /// and read from the end, so when all are loaded together the base list supplies the default.
    /// </summary>
    public PaletteConfigListPermanentReference?[] additionalPaletteLists = [];
    public UnlockProgressionConfig? unlockProgressionConfig;

    // What the equipped items are put on.
    public SceneObjectAssetReference wheelVisualsTemplate = new();
    public SceneObjectAssetReference wheelWedgeTemplate = new();
    public SceneObjectAssetReference trackSkinTemplate = new();

    public MenuAssistantConfig?[] defaultAsssitantConfigs = [];
    public MenuAssistantAttachmentConfig?[] defaultAsssitantAttachmentConfigs = [];
    public NoteSkinConfig?[] defaultNoteSkinConfigs = [];
    public TrackEdgeConfig?[] defaultTrackEdgeConfigs = [];
    public TrackEdgeMaterialConfig?[] defaultTrackEdgeMaterialConfigs = [];
}
