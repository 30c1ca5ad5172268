namespace ZuMenuPlay;

public partial struct BuildCondition
{
    /// <summary>The numbers stand in content files.</summary>
    [Flags]
    public enum BuildFlags
    {
        None = 0,
        Standalone = 1,
        Console = 1 << 1,
        Mobile = 1 << 2,
        VR = 1 << 3,
        Nintendo = 1 << 4,
        Playstation = 1 << 5,
        Microsoft = 1 << 6,
        Meta = 1 << 7,
        Apple = 1 << 8,
        Google = 1 << 9,
        Steam = 1 << 10,
        Trevna = 1 << 11,
        OSX = 1 << 12,

        FullRelease = 1 << 16,
        Expo = 1 << 17,
        Demo = 1 << 18,

        DlcExists = 1 << 19,
        LeaderboardsExist = 1 << 20,
        LocalMultiplayer = 1 << 21,
        CustomsAllowed = 1 << 22,
        LyricsAllowed = 1 << 23,

        IsUIScaled = 1 << 25,
        IsPortraitAspect = 1 << 26,
        IsVRConnected = 1 << 27,
        IsVRAvailable = 1 << 28,
        IsCustomsActive = 1 << 29,

        /// <summary>Those that may change while the game runs.</summary>
        NonConstants = VR | IsUIScaled | IsPortraitAspect | IsVRConnected | IsVRAvailable | IsCustomsActive,

        /// <summary>In a condition: all flags beside it are needed, not one of them.</summary>
        EnsureAllRequirementsMet = 1 << 30,
        Debug = 1 << 31,

        /// <summary>As a requirement: none.</summary>
        All = -1,
    }
}
