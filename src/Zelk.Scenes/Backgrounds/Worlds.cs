namespace Zelk.Scenes;

/// <summary>The worlds round the track, and which of them the game shows where nobody has chosen one.</summary>
internal static class Worlds
{
    // Charts name them by these.
    public const string Harbour = "6f1c2a90e3b74d51a8c0b1d2e3f40001";
    public const string Canyon = "6f1c2a90e3b74d51a8c0b1d2e3f40002";
    public const string Reef = "6f1c2a90e3b74d51a8c0b1d2e3f40003";
    public const string Orbit = "6f1c2a90e3b74d51a8c0b1d2e3f40004";
    public const string Lounge = "6f1c2a90e3b74d51a8c0b1d2e3f40005";
    public const string Still = "6f1c2a90e3b74d51a8c0b1d2e3f40006";
    public const string Plain = "6f1c2a90e3b74d51a8c0b1d2e3f40007";

    private const string SettingsGuid = "6f1c2a90e3b74d51a8c0b1d2e3f400ff";

    public static void Register()
    {
        HarbourWorld.Register();
        CanyonWorld.Register();
        ReefWorld.Register();
        OrbitWorld.Register();
        QuietWorlds.Register();
        LyricLines.Register();
        ContentStore.AddAsset("settings", "BackgroundSystem", SettingsGuid, MakeSettings);
        ContentStore.AddAsset("t_worlds", "Main worlds", ContentGuid.Of("world list"), MakeList);
    }

    /// <summary>Tells the store of a world. What stands in it is placed once, at the start of the track.</summary>
    public static void Add(string name, string guid, WorldColouring[] colourings,
        params SceneObjectAssetReference[] objects)
    {
        foreach (var colouring in colourings) colouring.Register();
        if (colourings[0].Landmark != null) objects = [.. objects, Landmarks.Register(name, colourings)];
        ContentStore.AddAsset("t_worlds", name, guid, () =>
        {
            var world = DataAsset.Create<Background>(name);
            (world.wrapAroundSphereOfSize, world.SphereXScale) = (80f, 1f);
            (world.globalObjects, world.defaultColourSettings) = (objects, colourings[0].Reference);
            return world;
        });
    }

    private static BackgroundAssetReference Refer(string guid) => new() { Guid = guid };

    private static BackgroundSystemSettings MakeSettings()
    {
        var settings = DataAsset.Create<BackgroundSystemSettings>("BackgroundSystem");
        settings.backgroundListReferences = [new() { guid = ContentGuid.Of("world list") }];
        settings.backgroundSkyboxMaterial = WorldParts.Material("world/sky");
        settings.trackActivityCurveProfiles = MakeProfiles();
        settings.defaultLyricsObject = LyricLines.Reference;

        var utility = DataAsset.Create<UtilityBackgroundList>("Utility worlds");
        (utility.worldSelectBackground, utility.trackPreviewBackground) = (Refer(Lounge), Refer(Lounge));
        (utility.defaultBackground, utility.defaultCustomBackground) = (Refer(Harbour), Refer(Orbit));
        (utility.practiceBackground, utility.customEditModeBackground) = (Refer(Still), Refer(Still));
        (utility.tutorialBackground, utility.noDlcBackgroundFound) = (Refer(Reef), Refer(Still));
        utility.defaultEndlessModeBackground = Refer(Canyon);
        // Players choose among them by their places, which saves know. The last one is for several players, and not offered.
        utility.backgroundOverrides = [Refer(Harbour), Refer(Canyon), Refer(Reef), Refer(Orbit), Refer(Still), Refer(Plain)];
        settings.utilityBackgroundList = utility;
        return settings;
    }

    private static BackgroundList MakeList()
    {
        var list = DataAsset.Create<BackgroundList>("Main worlds");
        list.backgroundsAssetReferences = [Refer(Harbour), Refer(Canyon), Refer(Reef), Refer(Orbit)];
        list.coloringsAlternatesMap = DataAsset.Create<FacetedGroundSettingsAlternatesMap>();
        foreach (var (guid, colourings) in (ReadOnlySpan<(string, WorldColouring[])>)
                 [
                     (Harbour, HarbourWorld.Colourings), (Canyon, CanyonWorld.Colourings), (Reef, ReefWorld.Colourings),
                     (Orbit, OrbitWorld.Colourings),
                 ])
        {
            foreach (var colouring in colourings)
            {
                list.colorings.Add(new FacetedGroundSettingsId(colouring.Reference.Guid));
                // What comes first is the world's own.
                list.coloringsAlternatesMap.alternates.AddRange(colouring.GetAlternates(guid));
            }
        }
        return list;
    }

    /// <summary>
    /// Players choose how strongly the world answers to what they do: not at all, softly, or strongly.
    /// </summary>
    private static TrackActivityCurveProfileCollection MakeProfiles()
    {
        var collection = DataAsset.Create<TrackActivityCurveProfileCollection>();
        collection.baseProfiles =
        [
            new() { profileName = new TranslationReference("BackgroundActivityNone") },
            MakeProfile("BackgroundActivitySoft", 0.35f, fade: 1f, steady: 0.3f),
            MakeProfile("BackgroundActivityStrong", 0.8f, fade: 0.6f),
        ];
        return collection;
    }

    private static TrackActivityCurveProfile MakeProfile(string name, float strength, float fade, float steady = 0f) =>
        new()
    {
        profileName = new TranslationReference(name),
        curves =
        [
            new TrackActivityCurveFromNoteType
            {
                noteType = NoteType.Tap | NoteType.DrumStart | NoteType.HoldStart | NoteType.SpinStart,
                curve = Curve.EaseInOut(0f, 1f, fade, 0f), valueScale = strength,
            },
            new TrackActivityCurveConstant { value = steady },
            new TrackActivityCurveFromNoteStratch { strength = strength },
            new TrackActivityCurveFromNoteHold { strength = strength * 0.7f, fadeOutTimeLength = fade },
        ],
    };
}
