/*
 * Registers what can be worn, and the assets that gather it, with the content store. Register
 * first lets the other classes add their own content, then adds three lists and the settings
 * asset, each with a callback that builds it through Make. The settings refer to the lists and
 * templates by guid only, so the constants here tie the two sides together.
 */
using Zelk.Progression;

namespace Zelk.Scenes;

/// <summary>
/// Everything that players can wear, and the ladder on which they win it. The first of each kind is the default.
/// </summary>
internal static class ItemContent
{
    public const string Guid = "17e35c1a000000000000000000000001";
    private const string Wheels = "17e35c1a000000000000000000000002";
    private const string TrackSkins = "17e35c1a000000000000000000000003";
    private const string Palettes = "17e35c1a000000000000000000000004";

    public static void Register()
    {
        WheelItems.Register();
        TrackItems.Register();
        RoundNoteShapes.Register();
        MenuItems.Register();
        LookRow.Register();
        LookList.Register();
        ColorPicker.Register();
        NoteObjects.Register();
        RewardModel.Register();
        ContentStore.AddAsset("items", "Wheels", Wheels,
            static () => Make<WheelList>(static l => l.items = WheelItems.Make()));
        ContentStore.AddAsset("items", "Track skins", TrackSkins,
            static () => Make<TrackSkinList>(static l => l.items = TrackItems.MakeSkins()));
        ContentStore.AddAsset("items", "Palettes", Palettes,
            static () => Make<PaletteConfigList>(static l => l.items = MenuItems.MakePalettes()));
        ContentStore.AddAsset("settings", "ItemSystem", Guid, MakeSettings);
    }

    /// <param name="name">For who looks for it. Players read the translation that belongs to its id.</param>
    public static T Make<T>(string id, string name, Action<T>? fill = null) where T : IdentifiableConfigBase, new() =>
        Make<T>(config =>
    {
        (config.id, config.Name) = (id, name);
        // Title and picture both follow from the id: "notes.cut" looks for the translation
        // "Look_notes.cut" and the picture of "Look notes.cut". Whoever changes an id must change
        // those two with it.
        config.title = new TranslationReference("Look_" + id);
        // Taken by the program in tools/Looks.
        config.icon.Guid = ContentGuid.Of("Look " + id);
        // Comes last, so a caller's fill can replace the title or the icon set above.
        fill?.Invoke(config);
    });

    public static SceneObjectAssetReference Refer(string guid) => new() { Guid = guid };

    /// <summary>
    /// The fill has run before the asset is returned, so callers get it complete.
    /// </summary>
    private static T Make<T>(Action<T> fill) where T : DataAsset, new()
    {
        var asset = DataAsset.Create<T>();
        fill(asset);
        return asset;
    }

    private static ItemSystemSettings MakeSettings() => Make<ItemSystemSettings>(static s =>
    {
        // Made without a fill, so it gets an id, name, title and icon here but no look of its own.
        // It is set apart from the wheels that can be chosen, which come from the list behind
        // baseWheels.
        s.emptyWheel = Make<WheelVisualConfig>("wheel.empty", "Bare wheel");
        s.baseWheels.guid = Wheels;
        s.baseTrackSkins.guid = TrackSkins;
        s.basePalettes.guid = Palettes;
        s.wheelVisualsTemplate = Refer(WheelModel.Guid);
        s.wheelWedgeTemplate = Refer(WheelWedge.Guid);
        s.trackSkinTemplate = Refer(TrackSkin.Guid);
        s.defaultTrackEdgeConfigs = TrackItems.MakeEdges();
        s.defaultTrackEdgeMaterialConfigs = TrackItems.MakeEdgeMaterials();
        s.defaultNoteSkinConfigs =
        [
            Make<NoteSkinConfig>("notes.cut", "Cut", static n => n.meshAssets.Guid = NoteShapes.Guid),
            Make<NoteSkinConfig>("notes.round", "Pebble", static n => n.meshAssets.Guid = RoundNoteShapes.Guid),
        ];
        s.defaultAsssitantConfigs = MenuItems.MakeAssistants();
        s.defaultAsssitantAttachmentConfigs = MenuItems.MakeAttachments();
        s.unlockProgressionConfig = RewardLadder.Make();
    });
}
