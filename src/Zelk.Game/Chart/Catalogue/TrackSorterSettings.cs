namespace Zelk.Chart;

/// <summary>
/// Which songs the player wants to see, and in which order. As one value it tells at once whether anything changed.
/// </summary>
public readonly record struct TrackSorterSettings
{
    public const int ShowLockedTracks_No = 0;
    public const int ShowLockedTracks_NextOnly = 1;
    public const int ShowLockedTracks_Yes = 2;

    public int DisplayLevel { get; init; }

    public bool FavouritesOnly { get; init; }

    public int LockedTracks { get; init; }

    public TrackListSortingType SortMethod { get; init; }

    public int MinimumDifficulty { get; init; }

    public int MaximumDifficulty { get; init; }

    public TrackData.DifficultyType SelectedDifficulty { get; init; }

    /// <summary>0 for the built-in songs only, 1 for all, 2 for the player's own only.</summary>
    public int CustomTracks { get; init; }

    /// <summary>Changes with every song that is opened.</summary>
    public (StringValueIntListWrapper? List, int ChangeCount) UnlockedTracks { get; init; }

    /// <summary>As the player has set them.</summary>
    public static TrackSorterSettings CurrentValues => Read(static value => value.GetValue());

    /// <summary>As they are before the player changes anything.</summary>
    public static TrackSorterSettings DefaultValues => Read(static value => PlayerValueDefaults.GetDefault(value));

    public static bool CurrentValuesAreDefault => CurrentValues == DefaultValues;

    public bool HasActiveDifficultyRange => MinimumDifficulty != 0
        ? MinimumDifficulty > 1 || MaximumDifficulty < TrackData.HighestRating
        : MaximumDifficulty != 0 && MaximumDifficulty < TrackData.HighestRating;

    public IntRange DifficultyRange
    {
        get
        {
            var isEverything = (MinimumDifficulty == 0 && MaximumDifficulty == 0) ||
                (MinimumDifficulty < 2 && MaximumDifficulty >= TrackData.HighestRating);
            return isEverything
                ? new IntRange(int.MinValue, int.MaxValue)
                : new IntRange(MinimumDifficulty, MaximumDifficulty + 1);
        }
    }

    public bool EnableCustoms => CustomTracks is 1 or 2;

    public bool EnableNonCustoms => CustomTracks < 2;

    public bool EnableDlc => EnableNonCustoms;

    public bool EnableTutorial => SortMethod == TrackListSortingType.TrackNumber && EnableNonCustoms;

    private static TrackSorterSettings Read(Func<IPlayerValue?, int> read)
    {
        var settings = PlayerSettingsData.Instance;
        return new TrackSorterSettings
        {
            DisplayLevel = settings?.DisplayLevel.GetValue() ?? 0,
            FavouritesOnly = read(settings?.ShowOnlyFavouritesArcade) != 0,
            LockedTracks = read(settings?.FilterLockedTracks),
            SortMethod = (TrackListSortingType)read(settings?.PreferredSortModeArcade),
            MinimumDifficulty = read(settings?.FilterMinimumDifficulty),
            MaximumDifficulty = read(settings?.FilterMaximumDifficulty),
            SelectedDifficulty = settings?.SelectedDifficulty ?? default,
            CustomTracks = read(settings?.FilterCustomTracks),
            UnlockedTracks = PlayerSettingsData.UnlockedTracksCache,
        };
    }

    /// <summary>Whether a song is to be shown.</summary>
    public bool AllowTrack(MetadataHandle? track)
    {
        // What can't be read has no name and nothing to play.
        if (track == null || track.TrackInfoRef.HasError) return false;
        if (HasActiveDifficultyRange && track.GetClosestTrackData(TrackData.DifficultyType.Easy, DifficultyRange) == null) return false;
        if (LockedTracks == ShowLockedTracks_No && !track.IsCustom && !track.IsUnlocked) return false;
        return !FavouritesOnly || track.Stats is { IsFavourite: true };
    }
}
