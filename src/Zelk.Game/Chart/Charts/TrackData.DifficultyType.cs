/*
 * Defines the difficulties and converts between their stored values and indexes from zero, which
 * cover the scoreable ones.
 */
namespace Zelk.Chart;

public partial class TrackData
{
    public const int DifficultyCount = 6;

    public static readonly IReadOnlyList<DifficultyType> ScoreableDifficulties =
    [
        DifficultyType.Easy, DifficultyType.Normal, DifficultyType.Hard,
        DifficultyType.Expert, DifficultyType.Zu, DifficultyType.ZiriZu,
    ];

    /// <summary>
    /// Easy gives 0 and ZiriZu 5. Nothing is checked here: Unused0 gives -2 and Unknown 253, which
    /// GetSaveIndex turns into -1.
    /// </summary>
    public static int GetIndexForDifficultyType(DifficultyType type) => (int)type - (int)DifficultyType.Easy;

    public static DifficultyType GetDifficultyTypeForIndex(int index) => (DifficultyType)index + (int)DifficultyType.Easy;

    public enum DifficultyType
    {
        Unused0 = 0,
        Unused1 = 1,
        Easy = 2,
        Normal = 3,
        Hard = 4,
        Expert = 5,
        Zu = 6,
        ZiriZu = 7,
        Unknown = 255,
    }

    /// <summary>A set of difficulties; the empty one stands for all of them.</summary>
    [Flags]
    public enum DifficultyTypeMask
    {
        Default = 0,
        /// <summary>
        /// Each bit sits at the difficulty's own value, not its index: Easy is 4, ZiriZu 128.
        /// </summary>
        Easy = 1 << DifficultyType.Easy,
        Normal = 1 << DifficultyType.Normal,
        Hard = 1 << DifficultyType.Hard,
        Expert = 1 << DifficultyType.Expert,
        Zu = 1 << DifficultyType.Zu,
        ZiriZu = 1 << DifficultyType.ZiriZu,
    }
}
