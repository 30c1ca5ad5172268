/*
 * Holds ready-made translation references and maps a difficulty to its own.
 */
namespace Zelk.UI;

/// <summary>The texts that code asks for by name.</summary>
public static class Strings
{
    /// <summary>
    /// The key comes from the field's name through nameof, so renaming a field here also changes
    /// the key that is looked up, and the translations must follow.
    /// </summary>
    public static readonly TranslationReference DifficultyEasy = new(nameof(DifficultyEasy));
    public static readonly TranslationReference DifficultyNormal = new(nameof(DifficultyNormal));
    public static readonly TranslationReference DifficultyHard = new(nameof(DifficultyHard));
    public static readonly TranslationReference DifficultyExpert = new(nameof(DifficultyExpert));
    public static readonly TranslationReference DifficultyZu = new(nameof(DifficultyZu));
    public static readonly TranslationReference DifficultyZiriZu = new(nameof(DifficultyZiriZu));
    public static readonly TranslationReference FileUpToDate = new(nameof(FileUpToDate));

    /// <summary>
    /// A value outside the six named difficulties gives null instead of an exception, so callers
    /// have to handle a missing text.
    /// </summary>
    public static TranslationReference? TranslationForDifficulty(TrackData.DifficultyType difficulty) => difficulty switch
    {
        TrackData.DifficultyType.Easy => DifficultyEasy,
        TrackData.DifficultyType.Normal => DifficultyNormal,
        TrackData.DifficultyType.Hard => DifficultyHard,
        TrackData.DifficultyType.Expert => DifficultyExpert,
        TrackData.DifficultyType.Zu => DifficultyZu,
        TrackData.DifficultyType.ZiriZu => DifficultyZiriZu,
        _ => null,
    };
}
