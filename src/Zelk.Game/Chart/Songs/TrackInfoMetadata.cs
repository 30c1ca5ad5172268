/*
 * Copies a song's texts and numbers into a form that menus can show without the song asset. The
 * constructor tidies the raw texts first, then derives the searchable, shortened and formatted
 * versions from the tidied ones, so its order matters. The copy does not follow later changes to
 * the song. TranslatedTitle alone is worked out on each read.
 */
namespace Zelk.Chart;

/// <summary>The texts and numbers of a song as menus use them.</summary>
public sealed partial class TrackInfoMetadata
{
    private const int TitleByteLimit = 64;

    public int trackOrder;
    public int trackId;
    public string artistName = "";

    /// <summary>With plain letters only; null when the text has no others.</summary>
    public string? artistNameSearchable;
    /// <summary>
    /// When this is null, search in title itself.
    /// </summary>
    public string? titleSearchable;
    public string featArtists = "";
    public string title = "";
    public string title64bytesLimitUtf8 = "";
    public string subtitle = "";
    public string charter = "";
    public string description = "";
    public string trackLabel = "";
    public float titleOffsetY;
    public string spotifyLink = "";
    public TrackType trackType;
    public string? editorFunction;
    public bool allowCustomLeaderboardCreation;
    public bool isCustom;
    public string titleAndSubtitleFormatted = "";
    public string artistAndFeatFormatted = "";

    public TrackInfoMetadata()
    {
    }

    public TrackInfoMetadata(TrackInfo trackInfo)
    {
        trackOrder = trackInfo.trackOrder;
        trackId = trackInfo.trackId;
        artistName = Line(trackInfo.artistName);
        // Needs artistName to be tidied already, as the title's derived fields need title.
        artistNameSearchable = GetSearchable(artistName);
        featArtists = Line(trackInfo.featArtists);
        title = Line(trackInfo.title);
        titleSearchable = GetSearchable(title);
        // The limit counts UTF-8 bytes, not characters: a title of 30 letters that take three
        // bytes each has 90 and is over it.
        title64bytesLimitUtf8 = title.CutToUTF8Length(TitleByteLimit);
        subtitle = Line(trackInfo.subtitle);
        // Charter and description skip Line and so keep their inner line breaks.
        charter = Shown(trackInfo.charter);
        description = Shown(trackInfo.description);
        trackLabel = Line(trackInfo.trackLabel);
        titleOffsetY = trackInfo.titleOffsetY;
        spotifyLink = SongLinks.IsAllowed(trackInfo.spotifyLink, trackInfo.IsCustom) ? trackInfo.spotifyLink : "";
        trackType = trackInfo.trackType;
        editorFunction = trackInfo.editorFunction;
        allowCustomLeaderboardCreation = trackInfo.allowCustomLeaderboardCreation;
        isCustom = trackInfo.IsCustom;
        // Plain runs on each text before AppendSmall adds its own tags, so those tags never pass
        // through it.
        titleAndSubtitleFormatted = AppendSmall(Shown(title), Shown(subtitle));
        artistAndFeatFormatted = AppendSmall(Shown(artistName), Shown(featArtists));

        // Players' songs and packs come from anywhere, and may bring line breaks where there is one line, and tags of any size.
        static string Line(string? text) => Tidy(text).Replace('\n', ' ');

        static string Shown(string? text) => SdfText.Plain(Tidy(text));
    }

    /// <summary>A built-in title follows the player's language, a player's own stays as it was written.</summary>
    public string TranslatedTitle
    {
        get
        {
            // The lookup uses the bare title, without subtitle or formatting. A custom song, a
            // missing TranslationSystem or an invalid lookup gives the formatted title instead.
            if (isCustom || TranslationSystem.Instance is not { } texts) return titleAndSubtitleFormatted;
            var lookup = texts.GetTranslationLookup(title, false);
            return lookup.IsValid ? texts.GetTranslation(lookup, SupportedLanguage.Unknown) : titleAndSubtitleFormatted;
        }
    }

    /// <summary>
    /// Carriage returns go first, so a Windows line break becomes a single line feed and Line turns
    /// it into one space. Trimming also drops breaks at either end.
    /// </summary>
    private static string Tidy(string? text) => string.IsNullOrEmpty(text) ? "" : text.Replace("\r", "").Trim();

    private static string? GetSearchable(string text)
    {
        var searchable = StringUtils.ReplaceSearchableCharacters(text);
        return searchable == text ? null : searchable;
    }

    /// <summary>
    /// The addition gets 75 percent size and alpha C0, and alpha returns to FF after it so that
    /// text joined on behind is opaque. An empty addition leaves no trailing space or tags.
    /// </summary>
    private static string AppendSmall(string text, string addition) =>
        addition == "" ? text : $"{text} <alpha=#C0><size=75%>{addition}</size><alpha=#FF>";
}
