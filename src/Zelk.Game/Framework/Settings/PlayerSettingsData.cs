/*
 * Keeps the player's general settings as value fields that may be null, some with a starting
 * number in their Default attribute. Other code reads the fields as they are or through the
 * properties at the end, which turn stored numbers into yes or no. SaveDataLoader takes volumes
 * and scratch colours from here and puts them into effect. Whoever derives something from the
 * unlocked tracks can compare the change count in UnlockedTracksCache with the one seen last, and
 * rebuild only when it differs.
 */
namespace Zelk.Framework;

/// <summary>The player's general settings, and how far they have come.</summary>
public sealed partial class PlayerSettingsData : DataStore<PlayerSettingsData>
{
    /// <summary>An index, read through <see cref="SelectedDifficulty"/>.</summary>
    public IPlayerValue? Difficulty;
    public IPlayerValue? TrackChangeCount;
    public IPlayerStringValue? LastPlayedTrack, TrackListTab;

    public StringValueIntListWrapper? UnlockedTracks, SeenTutorials;
    public StringValueArrayWrapper? UnseenUnlocks, UntoldAchievements;
    public StringValueWrapper<long> Exp;
    public IPlayerValue? DisplayLevel, HasClaimedPreviousBonusExp, OpenedUnlockTabAtLevel, ZiriZuPopup,
        HasSeenCustomsDisclaimer;
    public IDeviceValue? HasShownRateMe, MainMenuSideListClosed;
    public IPlayerStringValue? EquippedPalette;

    // From 0 to 100.
    [Default(100)] public IDeviceValue? MasterVolume;
    /// <summary>
    /// Used twice by SaveDataLoader: as a mixer level of its own, and multiplied by the factor of
    /// MasterVolume for the songs, which bypass the mixer.
    /// </summary>
    [Default(90)] public IDeviceValue? MusicVolume;
    [Default(80)] public IDeviceValue? SFXVolume, VoiceVolume;
    [Default(100)] public IPlayerValue? MusicPreviewVolume;

    [Default(1)] public IPlayerValue? MenuMusicStyle, PlayNoteTickSFX;
    public IPlayerValue? DisableEQ;
    [Default(75)] public IPlayerValue? EQOpcaticy;
    public IPlayerValue? _DisableAudioFilter;

    /// <summary>-1 follows the system.</summary>
    [Default(-1)] public IPlayerValue? CurrentLanguageIndex;
    [Default(1)] public IDeviceValue? PauseOnLostFocus;
    public IDeviceValue? MuteOnLostFocus, DisableAudioDeviceChangePopup, CalibrationPracticeType;
    [Default(100)] public IDeviceValue? SensitivityMultiplier;
    [Default(1)] public IDeviceValue? Discord_UseRichPresence;
    [Default(1)] public IPlayerValue? Discord_ShowDailyLeaderboardRank;
    public IPlayerValue? Discord_ShowScoreDuringPlay;

    [Default(1)] public IPlayerValue? MouseAlwaysMoves;
    [Default(2)] public IPlayerValue? EnableMouseScrollWheel;
    public IPlayerValue? BackgroundOverride;
    [Default(2)] public IPlayerValue? BackgroundTrackActivityCurveProfile;
    [Default(1)] public IPlayerValue? EnableBackgroundLyrics;
    /// <summary>
    /// The second takes effect through SaveDataLoader.UpdateScratchCyclingEnabled, which copies it
    /// into a shader value, so a new number needs that call.
    /// </summary>
    public IPlayerValue? _DisableCameraShake, DisableScratchColorFlashing;

    /// <summary>1 keeps scores of players' own songs to oneself, 2 all.</summary>
    public IPlayerValue? DisableLeaderboardTypes;
    public IPlayerValue? LeaderboardSubmissionsMade;
    public IPlayerValue? PreferredSortModeArcade;
    [Default(6)] public IPlayerValue? PreferredSortModeCustom;
    public IPlayerValue? ShowOnlyFavouritesArcade;
    [Default(1)] public IPlayerValue? FilterMinimumDifficulty;
    /// <summary>
    /// Taken from TrackData, so that the default range, from 1 up to the highest rating, moves
    /// along with that constant.
    /// </summary>
    [Default(TrackData.HighestRating)] public IPlayerValue? FilterMaximumDifficulty;
    [Default(1)] public IPlayerValue? FilterLockedTracks, FilterCustomTracks;

    /// <summary>
    /// With 1 stored this still holds, as only players' own songs are kept back; 2 or any other
    /// number answers false.
    /// </summary>
    public bool AllowLeaderboardSubmissions => DisableLeaderboardTypes.GetValue() is 0 or 1;

    /// <summary>
    /// Stricter than the property above: with 1 stored that one is true and this one false.
    /// </summary>
    public bool AllowCustomsLeaderboardSubmissions => DisableLeaderboardTypes.GetValue() == 0;

    /// <summary>
    /// Any number above 0 counts as on, so 2 stops the shake as 1 does.
    /// </summary>
    public bool DisableCameraShake => _DisableCameraShake.GetValue() > 0;

    public bool DisableAudioFilter => _DisableAudioFilter.GetValue() > 0;

    public int EnableBackgroundLyricsValue => EnableBackgroundLyrics.GetValue();

    /// <summary>In the track editor. Not kept.</summary>
    public bool EditorCursorTimelineSnappingValue { get; set; }

    /// <summary>For those who keep what they derive from the list.</summary>
    public static (StringValueIntListWrapper? List, int ChangeCount) UnlockedTracksCache =>
        Instance?.UnlockedTracks is { } list ? (list, list.ChangeCount) : default;
}
