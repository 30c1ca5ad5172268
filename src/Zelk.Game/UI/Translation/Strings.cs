/*
 * Turns values of the game into texts or references to them. Field initializers make the named
 * references, then the static constructor tunes some of them and maps two enumerations.
 * Difficulties and players are chosen by switches, while mapped enumerations go through
 * TranslatedEnumDictionary, which MapTranslationReferencesForEnumType fills and TranslationForEnum
 * reads.
 */
namespace Zelk.UI;

/// <summary>The texts that code asks for by name: each reference has its field's name for a key.</summary>
public static partial class Strings
{
    /// <summary>
    /// By type, then by boxed value; boxed enumeration values are equal when type and number agree,
    /// so a lookup with another box succeeds.
    /// </summary>
    private static readonly Dictionary<Type, Dictionary<object, TranslationReference>> TranslatedEnumDictionary = [];

    static Strings()
    {
        EarnXMedalsOnYDifficulty.FormattedCacheCount = 1;
        ReachLevelToUnlockSong.FormattedCacheCount = 23;
        LevelUp.FormattedCacheCount = 1;
        PlayerXP.FormattedCacheCount = 1;
        TrackEditor_AudioClipHeading.FormattedCacheCount = 5;
        MapTranslationReferencesForEnumType(typeof(TrackEditorGUI.EditorMode));
        MapTranslationReferencesForEnumType(typeof(ClipInfo.BeatLengthType));
    }

    /// <summary>What an author can choose from.</summary>
    public static string[] ChoosableTranslationKeys =>
        field ??= [" - ", "???", .. typeof(Strings).GetFields().Where(static f => f.IsStatic).Select(static f => f.Name)];

    /// <summary>
    /// Players count from 0; an index outside 0 to 3 gives null.
    /// </summary>
    public static TranslationReference? GetMPPlayer(int index) => index switch
    {
        0 => MPPlayer0,
        1 => MPPlayer1,
        2 => MPPlayer2,
        3 => MPPlayer3,
        _ => null,
    };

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

    /// <summary>
    /// Three difficulties have a text of their own. The others put their name into a general one:
    /// Easy inserts the translation of DifficultyEasy, and an unknown value inserts an empty text.
    /// </summary>
    public static string GetTranslationForTutorialPopup(TrackData.DifficultyType difficulty) => difficulty switch
    {
        TrackData.DifficultyType.Normal => Tut_Tutorial_Normal.Translation,
        TrackData.DifficultyType.Hard => Tut_Tutorial_Hard.Translation,
        TrackData.DifficultyType.Zu => Tut_Tutorial_Zu.Translation,
        _ => TutorialTextRecommendation.Formated(TranslationForDifficulty(difficulty)?.Translation ?? ""),
    };

    /// <summary>A length of time in its two largest units.</summary>
    public static string GetFormattedTimeSpan(TimeSpan duration)
    {
        // The sign is taken off first, as the parts of a negative span are themselves negative:
        // minus 90 minutes becomes "-" before 1 hour and 30 minutes.
        var sign = duration < TimeSpan.Zero ? "-" : "";
        var length = duration.Duration();
        // Smaller units are dropped, not rounded: 1 day, 2 hours and 50 minutes passes on 1 and 2.
        if (length.Days > 0)
            return sign + TimeFormat_Days.FormattedWithInt(length.Days, length.Hours);
        return length.Hours > 0
            ? sign + TimeFormat_Hours.FormattedWithInt(length.Hours, length.Minutes)
            : sign + TimeFormat_Minutes.FormattedWithInt(length.Minutes, length.Seconds);
    }

    /// <summary>Gives each value of an enumeration a text, whose key is made of the names of type and value.</summary>
    public static void MapTranslationReferencesForEnumType(Type enumType)
    {
        // Makes a repeated call harmless, where Add below would throw.
        if (TranslatedEnumDictionary.ContainsKey(enumType))
            return;
        var references = new Dictionary<object, TranslationReference>();
        // Names that share a number come up as equal values, and TryAdd keeps the first. A nested
        // type gives its short name, so keys begin with "EditorMode_", without the outer class.
        foreach (var value in Enum.GetValues(enumType))
            references.TryAdd(value, new TranslationReference($"{enumType.Name}_{Enum.GetName(enumType, value)}"));
        TranslatedEnumDictionary.Add(enumType, references);
    }

    /// <returns>Null for a value of a type that was never mapped.</returns>
    public static TranslationReference? TranslationForEnum(Enum value) =>
        TranslatedEnumDictionary.GetValueOrDefault(value.GetType())?.GetValueOrDefault(value);

    private static TranslationReference Key(string key) => new(key, allowCreation: true);
}
