/*
 * Builds the tab with the sorting order, the range of ratings and the filters. Each row binds an
 * option to a field of PlayerSettingsData by its name, so choices go to the settings and not to
 * this class. A reset group on the root serves the last row, whose button puts the options back to
 * their defaults.
 */
namespace Zelk.Scenes;

/// <summary>How the list is sorted, and which songs it shows.</summary>
internal static class SongFilters
{
    /// <summary>
    /// Seven rows with six gaps need 7 * 36 + 6 * 6 = 288.
    /// </summary>
    private const float RowHeight = 36f, Gap = 6f;

    /// <summary>In the order of <see cref="TrackListSortingType"/>.</summary>
    private static readonly string[] Orders =
    [
        "SelectTrack_TrackNumber", "Songs_ByTitle", "Artist", "Charter", "DifficultyRating", "ChartLength", "RankAchieved",
        "BPM_MusicInfo_BeatsPerMinute", "TimesCompleted",
    ];

    /// <summary>Which locked songs stand below the open ones.</summary>
    private static readonly string[] LockedSongs = ["Songs_LockedNone", "Songs_LockedNext", "Songs_LockedAll"];

    /// <summary>
    /// Names for the values of FilterCustomTracks, so their order matters. The middle one shares
    /// its key with the last of LockedSongs: a new wording there changes both rows.
    /// </summary>
    private static readonly string[] Whose = ["Songs_OfGame", "Songs_LockedAll", "Songs_MyOwn"];

    public static ZuSelectionListItemDisplay Build(Transform parent)
    {
        var root = parent.Fill("Filters");
        var view = root.SceneObject.Add<ZuSelectionListItemDisplay_TabPanel>();
        var group = root.SceneObject.Add<ZuOptionValueResetGroup>();
        root.Column(Gap);

        var orders = AddRow(root, "Order").Option("SelectTrack_SortBy");
        orders.popoutAlignment = ZuNavigableOptionPopout.Alignment.Top;
        var order = orders.SceneObject.Add<ZuNavigableOptionMultiChoice_IntValue>();
        (order.translations, order.ValueName) = (Orders, nameof(PlayerSettingsData.PreferredSortModeArcade));
        // Sits on the root and not on a row, because one component joins two options: the lowest
        // and the highest rating, each kept under its own key.
        var ratings = root.SceneObject.Add<FilterDifficultyRatingOptions>();
        ratings.minValueMultiChoice = AddRow(root, "Lowest rating").Option("Songs_LowestRating");
        ratings.maxValueMultiChoice = AddRow(root, "Highest rating").Option("Songs_HighestRating");
        (ratings.minValue.key, ratings.maxValue.key) = (nameof(PlayerSettingsData.FilterMinimumDifficulty), nameof(PlayerSettingsData.FilterMaximumDifficulty));
        AddChoice(root, "Favourites", "ShowOnlyFavorites", nameof(PlayerSettingsData.ShowOnlyFavouritesArcade), SettingParts.OffOn);
        AddChoice(root, "Whose", "Songs_Whose", nameof(PlayerSettingsData.FilterCustomTracks), Whose);
        AddChoice(root, "Locked songs", "Songs_LockedHeading", nameof(PlayerSettingsData.FilterLockedTracks), LockedSongs);
        // Calls the group made at the start of Build.
        AddRow(root, "Show all").Button("Songs_ShowAll", 16f, TextAlignment.Center).Clicked.Add(group.SetToDefaults);
        return view;
    }

    /// <summary>
    /// Binds a row to a whole number in the settings. The value has to be the name of a
    /// PlayerSettingsData field; callers use nameof, so a renamed field can't be missed.
    /// </summary>
    private static void AddChoice(RectTransform root, string name, string key, string value, string[] names)
    {
        var choice = AddRow(root, name).Option(key).SceneObject.Add<ZuNavigableOptionMultiChoice_IntValue>();
        (choice.translations, choice.ValueName) = (names, value);
    }

    private static RectTransform AddRow(RectTransform root, string name) => root.Box(name, 0f, RowHeight);
}
