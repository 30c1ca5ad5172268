/*
 * Fills the texts, the link code, the favourite mark and the visibility of the objects around one
 * song. OnTrackOrDifficultyChanged is the way in: it takes the song's info and the metadata of the
 * chosen difficulty from the handle, passes them to the Show methods, and then switches the object
 * groups itself. Song, info and chart can each be missing, which mostly hides what depends on
 * them. Nothing about a song is kept between calls, so whatever differs between two songs has to
 * be set again each time.
 */
namespace Zelk.UI;

/// <summary>Says all there is to say about a song at a difficulty.</summary>
public sealed class TrackMetadataHandler : ZuSelectionListItemHandler_TrackDifficultyBase
{
    public TranslatedText? artist, title, bpm, charter, difficulty, length, linkText, trackIndex;
    public QRCodeDisplay? songLinkDisplay;
    public SpecificDifficulty[] specificDifficultyTypes = [];
    public SceneObject? disableIfNotLoaded;
    public SceneObject[] disableIfNotPlayed = [], disableIfNoLink = [], disableIfTutorial = [];

    /// <summary>Only songs can be practised, by one player alone, and not while that is what they do.</summary>
    public SceneObject[] enableIfPracticable = [];
    public Image? favourite;

    /// <summary>Shows the rating of one difficulty, whichever is chosen.</summary>
    public struct SpecificDifficulty
    {
        public TrackData.DifficultyType difficulty;
        public TranslatedText? text;
    }

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        var info = track?.TrackInfoMetadata;
        var data = track?.TrackDataMetadata?.GetMetadataForDifficulty(difficultyType);
        ShowTexts(track, info);
        ShowChart(data);
        ShowRatings(track?.TrackDataMetadata);
        ShowFavourite(track.GetTrackStats());
        disableIfNotLoaded.Alive()?.SetActiveIfNeeded(info != null);
        // A missing song, missing stats or a missing score makes the comparison with null false,
        // so these objects are hidden just as for a score of 0.
        SetActive(disableIfNotPlayed, track.GetTrackStats()?.GetBestScoreForDifficulty(data) > 0);
        SetActive(disableIfNoLink, info?.spotifyLink.IsNotNullOrEmpty() == true);
        // Without a song the type is null, which also differs from Tutorial, so these objects stay
        // on; the other groups go off in that case.
        SetActive(disableIfTutorial, info?.trackType != TrackType.Tutorial);
        // Only an entry that stands for a play can be busy; a plain song in the list never is.
        var isBusy = ParentDisplayItem.item is IPlayStateItem { PlayState: { } play } && (play.IsInPracticeMode || play.SetupParameters.editMode);
        SetActive(enableIfPracticable, info?.trackType == TrackType.Song && !isBusy && !LocalMultiplayerSystem.IsShared);
    }

    private void ShowTexts(MetadataHandle? track, TrackInfoMetadata? info)
    {
        charter.SetStringParam(info?.charter);
        charter.Alive()?.SceneObject.SetActiveIfNeeded(info?.charter.IsNotNullOrEmpty() == true);
        artist.SetStringParam(info?.artistAndFeatFormatted);
        title.SetStringParam(SdfText.Plain(info?.title ?? ""));
        if (songLinkDisplay.IsAlive()) songLinkDisplay.Payload = info?.spotifyLink;
        linkText.SetTranslationKey(info?.trackType == TrackType.Tutorial ? "Tutorial_AskForHelp" : "InfoPanel_ArtistPage");
        var numberKey = GetNumberKey(track, info);
        trackIndex.Alive()?.SceneObject.SetActiveIfNeeded(numberKey != null);
        if (numberKey == null) return;
        trackIndex.SetTranslationKey(numberKey);
        // A key exists only when info does, and info comes from the track, so the track cannot be
        // null here. The index counts from 0: the first song shows 1.
        trackIndex.SetIntParam(track!.IndexInList + 1);
    }

    private void ShowChart(TrackDataMetadata? data)
    {
        bpm.SetStringParam(data?.BPMString);
        bpm.Alive()?.SceneObject.SetActiveIfNeeded(data != null);
        length.Alive()?.SceneObject.SetActiveIfNeeded(data != null);
        difficulty.Alive()?.SceneObject.SetActiveIfNeeded(data != null);
        if (data == null) return;
        // The text itself decides what it shows: one with a parameter gets the rating as a number,
        // one without gets the name of the difficulty.
        if (difficulty is { ParameterType: not TranslatedText.ParamType.None }) difficulty.IntParam1 = data.DifficultyRating;
        else difficulty.SetTranslation(Strings.TranslationForDifficulty(data.DifficultyType));
        if (!length.IsAlive()) return;
        // Rounded before it is split, so that the seconds stay below 60: 119.6 becomes 120 and
        // shows 2 and 0, not 1 and 60.
        var seconds = data.Duration.RoundToInt();
        (length.IntParam1, length.IntParam2) = (seconds / 60, seconds % 60);
    }

    private void ShowRatings(TrackDataMetadataSet? set)
    {
        foreach (var (type, text) in specificDifficultyTypes.Select(static entry => (entry.difficulty, entry.text)))
        {
            if (!text.IsAlive()) continue;
            // Asks for the entry's own difficulty, not the chosen one. A song that lacks it hides
            // the text, and the 0 written below is not seen.
            var data = set?.GetMetadataForDifficulty(type);
            text.SceneObject.SetActiveIfNeeded(data != null);
            text.TextToAppend = $" <size=150%>{data?.DifficultyRating ?? 0}</size>";
        }
    }

    private void ShowFavourite(TrackInfoPlayerStats? stats)
    {
        if (!favourite.IsAlive()) return;
        var isThere = NamedTexturesSystem.TryGetSprite(stats is { IsFavourite: true } ? "Favourite" : "NotFavourite", out var sprite);
        favourite.Sprite = sprite;
        favourite.SceneObject.SetActiveIfNeeded(isThere);
    }

    private static string? GetNumberKey(MetadataHandle? track, TrackInfoMetadata? info)
    {
        if (info == null) return null;
        // Comes before the song's type, so a player's own song gets this label whatever its type.
        // A list's own number format, if not empty, goes before the general one; types without a
        // label give null, which hides the number.
        if (track!.IsCustom) return "TrackNumberCustomLabel";
        return info.trackType switch
        {
            TrackType.Song when track.parentList.Alive()?.NumberFormatTranslation is { Length: > 0 } key => key,
            TrackType.Song => "TrackNumberFormat",
            TrackType.Tutorial => "TrackNumberTutorialLabel",
            _ => null,
        };
    }

    private static void SetActive(SceneObject[] objects, bool active)
    {
        foreach (var o in objects) o.Alive()?.SetActiveIfNeeded(active);
    }
}
