/*
 * Defines each world once as a static field and registers all of them with the content store,
 * together with the settings that say which world serves which purpose. The field initialisers
 * pass through Add, which collects the worlds in Known; All and Offered read that list, so the
 * order of the fields is also the order of the lists made from them. Register hands MakeSettings
 * and MakeList to the store as factories, and the two assets meet through the GUID derived from
 * "world list".
 */
namespace Zelk.Scenes;

/// <summary>The worlds round the track, and which of them the game shows where nobody has chosen one.</summary>
internal static class Worlds
{
    public const string Bundle = "t_worlds";

    private const string SettingsGuid = "6f1c2a90e3b74d51a8c0b1d2e3f400ff";

    /// <summary>
    /// Must stand above the worlds: static fields are initialised from top to bottom, and Add needs
    /// this list as soon as Harbour is made. Below them it would still be null and the type
    /// initialiser would fail.
    /// </summary>
    private static readonly List<World> Known = [];

    /// <summary>
    /// Players choose among those on offer by their order, which saves know: another one comes after them.
    /// </summary>
    public static readonly World
        Harbour = Add(new("Harbour", "6f1c2a90e3b74d51a8c0b1d2e3f40001", HarbourWorld.Colourings, HarbourWorld.MakeObjects, IsOffered: true, HasPlaces: true)),
        Canyon = Add(new("Canyon", "6f1c2a90e3b74d51a8c0b1d2e3f40002", CanyonWorld.Colourings, CanyonWorld.MakeObjects, IsOffered: true, HasPlaces: true)),
        Reef = Add(new("Reef", "6f1c2a90e3b74d51a8c0b1d2e3f40003", ReefWorld.Colourings, ReefWorld.MakeObjects, IsOffered: true, HasPlaces: true)),
        Orbit = Add(new("Orbit", "6f1c2a90e3b74d51a8c0b1d2e3f40004", OrbitWorld.Colourings, OrbitWorld.MakeObjects, IsOffered: true, HasPlaces: true)),
        Still = Add(new("Still", "6f1c2a90e3b74d51a8c0b1d2e3f40006", [QuietWorlds.Still], static () => [], IsOffered: true)),
        Lounge = Add(new("Lounge", "6f1c2a90e3b74d51a8c0b1d2e3f40005", [QuietWorlds.Lounge], QuietWorlds.MakeLounge)),
        Plain = Add(new("Plain", "6f1c2a90e3b74d51a8c0b1d2e3f40007", [QuietWorlds.Plain], QuietWorlds.MakePlain));

    public static IReadOnlyList<World> All => Known;

    /// <summary>
    /// Filters anew at each enumeration and keeps the order of Known: Harbour, Canyon, Reef, Orbit,
    /// Still.
    /// </summary>
    public static IEnumerable<World> Offered => All.Where(static world => world.IsOffered);

    public static void Register()
    {
        foreach (var world in All) world.Register();
        LyricLines.Register();
        ContentStore.AddAsset("settings", "BackgroundSystem", SettingsGuid, MakeSettings);
        ContentStore.AddAsset(Bundle, "Main worlds", ContentGuid.Of("world list"), MakeList);
    }

    /// <summary>
    /// Returns what it was given, so that one initialiser both fills the field and enters the world
    /// in Known. A world made without it would be missed by Register.
    /// </summary>
    private static World Add(World world)
    {
        Known.Add(world);
        return world;
    }

    private static BackgroundSystemSettings MakeSettings()
    {
        var settings = DataAsset.Create<BackgroundSystemSettings>("BackgroundSystem");
        // The same name as in Register. The GUID is a hash of it, so changing the name in one
        // place alone would break the link to the list.
        settings.backgroundListReferences = [new() { guid = ContentGuid.Of("world list") }];
        settings.backgroundSkyboxMaterial = WorldParts.Material("world/sky");
        settings.trackActivityCurveProfiles = MakeProfiles();
        settings.defaultLyricsObject = LyricLines.Reference;

        var utility = DataAsset.Create<UtilityBackgroundList>("Utility worlds");
        utility.worldSelectBackground = Lounge.Reference;
        utility.trackPreviewBackground = Lounge.Reference;
        utility.defaultBackground = Harbour.Reference;
        utility.defaultCustomBackground = Orbit.Reference;
        utility.customEditModeBackground = Still.Reference;
        utility.tutorialBackground = Reef.Reference;
        utility.noDlcBackgroundFound = Still.Reference;
        // The last one is for several players, and not offered.
        utility.backgroundOverrides = [.. Offered.Select(static world => world.Reference), Plain.Reference];
        settings.utilityBackgroundList = utility;
        return settings;
    }

    /// <summary>
    /// Takes the worlds that set HasPlaces: Harbour, Canyon, Reef and Orbit. The others are reached
    /// through the references set in MakeSettings.
    /// </summary>
    private static BackgroundList MakeList()
    {
        var list = DataAsset.Create<BackgroundList>("Main worlds");
        list.coloringsAlternatesMap = DataAsset.Create<FacetedGroundSettingsAlternatesMap>();
        foreach (var world in All.Where(static world => world.HasPlaces))
        {
            list.backgroundsAssetReferences.Add(world.Reference);
            // Just the world's own colourings become entries here. Those from Places enter only
            // the map of alternates below, under the GUID of the same world.
            foreach (var colouring in world.Colourings) list.colorings.Add(new FacetedGroundSettingsId(colouring.Reference.Guid));
            // What comes first is the world's own.
            foreach (var colouring in world.Colourings.Concat(world.Places))
                list.coloringsAlternatesMap.alternates.AddRange(colouring.GetAlternates(world.Guid));
        }
        return list;
    }

    /// <summary>
    /// Players choose how strongly the world answers to what they do: not at all, softly, or strongly.
    /// </summary>
    private static TrackActivityCurveProfileCollection MakeProfiles()
    {
        // The first profile gets a name and no curves, which is how "not at all" comes about.
        var collection = DataAsset.Create<TrackActivityCurveProfileCollection>();
        collection.baseProfiles =
        [
            new() { profileName = new TranslationReference("BackgroundActivityNone") },
            MakeProfile("BackgroundActivitySoft", 0.2f, most: 0.4f, fade: 2f, steady: 0.4f),
            MakeProfile("BackgroundActivityStrong", 0.6f, most: 1f, fade: 1.8f),
        ];
        return collection;
    }

    /// <param name="strength">Of each note. Several together reach the most.</param>
    private static TrackActivityCurveProfile MakeProfile(string name, float strength, float most, float fade, float steady = 0f) =>
        new()
        {
            profileName = new TranslationReference(name),
            curves =
            [
                new TrackActivityCurveFromNoteType
                {
                    // The limit below is counted in full notes, before valueScale applies, hence
                    // most / strength: 0.4 / 0.2 = 2 notes for the soft profile, 1 / 0.6 or about
                    // 1.67 for the strong one. Strength must not be 0, or the division gives
                    // infinity or NaN.
                    noteType = NoteType.Tap | NoteType.DrumStart | NoteType.HoldStart | NoteType.SpinStart,
                    curve = Curve.EaseInOut(0f, 1f, fade, 0f), valueScale = strength,
                    maxAccumulatedValue = most / strength,
                },
                new TrackActivityCurveConstant { value = steady },
                new TrackActivityCurveFromNoteStratch { strength = strength },
                new TrackActivityCurveFromNoteHold { strength = strength * 0.7f, fadeOutTimeLength = fade },
            ],
        };
}
