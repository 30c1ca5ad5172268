/*
 * Compares songs through a chain of questions and takes the first answer that is not 0. Setting
 * Settings picks the chain by sort method, and Compare draws the difficulty and rating range from
 * the same settings. They must therefore stay unchanged while a sort runs, or its pairs would be
 * judged by different orders.
 */
namespace Zelk.Chart;

/// <summary>Puts songs into the player's order. Each order asks one question after the other until one tells them apart.</summary>
public sealed partial class TrackSorter : IComparer<MetadataHandle>
{
    /// <summary>
    /// Also serves sort methods that have no entry in Chains, such as TrackNumber.
    /// </summary>
    private static readonly TrackComparison[] ByNumber = [CompareOrder, CompareTitle, CompareArtist, CompareCharter];

    private static readonly Dictionary<TrackListSortingType, TrackComparison[]> Chains = new()
    {
        [TrackListSortingType.Title] = [CompareTitle, CompareArtist, CompareCharter, CompareOrder],
        [TrackListSortingType.Artist] = [CompareArtist, CompareTitle, CompareCharter, CompareOrder],
        [TrackListSortingType.Charter] = [CompareCharter, CompareTitle, CompareArtist, CompareOrder],
        [TrackListSortingType.DifficultyRating] = ByValue(CompareRating),
        [TrackListSortingType.ChartLength] = ByValue(CompareLength),
        [TrackListSortingType.RankAchieved] = ByValue(CompareRank),
        [TrackListSortingType.BPM] = ByValue(CompareBpm),
        [TrackListSortingType.TimesCompleted] = ByValue(CompareTimesCompleted),
    };

    private TrackComparison[] _comparisons = ByNumber;
    private TrackSorterSettings _settings;

    public TrackSorter(TrackSorterSettings settings) => Settings = settings;

    public delegate int TrackComparison(MetadataHandle x, MetadataHandle y, CompareParams compareParams);

    public TrackSorterSettings Settings
    {
        get => _settings;
        set
        {
            _settings = value;
            _comparisons = Chains.GetValueOrDefault(value.SortMethod, ByNumber);
        }
    }

    public CompareParams compareParams => new(_settings.SelectedDifficulty, _settings.DifficultyRange);

    public bool AllowTrack(MetadataHandle? track) => _settings.AllowTrack(track);

    /// <summary>
    /// The parameters are nullable only because IComparer has them so; the comparisons read both
    /// songs without a check, so lists must hold no null.
    /// </summary>
    public int Compare(MetadataHandle? x, MetadataHandle? y)
    {
        var parameters = compareParams;
        foreach (var comparison in _comparisons)
            if (comparison(x!, y!, parameters) is var order and not 0) return order;
        return 0;
    }

    /// <summary>
    /// Many songs share such a value, so two with the same rating are ordered by title, then
    /// artist, charter and number.
    /// </summary>
    private static TrackComparison[] ByValue(TrackComparison first) =>
        [first, CompareTitle, CompareArtist, CompareCharter, CompareOrder];

    public readonly record struct CompareParams(TrackData.DifficultyType difficultyType, IntRange difficultyRatingRange);
}
