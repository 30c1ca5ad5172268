/*
 * Search fills the track list with the songs in which each word of the text occurs, best score
 * first; GetSearchScore rates a single song. Changing SearchString only changes the input field:
 * the list follows when NeedsRebuild sees that the text differs from the one last used.
 */
namespace Zelk.UI;

/// <summary>Finds songs by words of their titles, artists and authors: the earlier a word stands, the better.</summary>
public sealed partial class ZuSelectionListMenu
{
    private const int NoMatch = int.MaxValue;

    /// <summary>What the player looks for; empty for everything.</summary>
    public string SearchString
    {
        get => searchInputField.Alive()?.Text ?? "";
        set
        {
            if (searchInputField.IsAlive()) searchInputField.Text = value;
        }
    }

    public void ClearSearch()
    {
        if (GameStates.LevelSelect.IsActive() && searchInputField is { IsActiveAndEnabled: true } && SearchString != "") SearchString = "";
    }

    /// <returns>None when a word is nowhere to be found; else the lower the better.</returns>
    public static int? GetSearchScore(TrackInfoMetadata info, bool includeCharter, string text, List<IntRange> words)
    {
        // Stays NoMatch when there are no words, so a text of blanks finds each song with the same
        // score.
        var score = NoMatch;
        foreach (var word in words)
        {
            var best = NoMatch;
            Match(info.title, 0);
            Match(info.titleSearchable, 0);
            Match(info.artistName, 3);
            Match(info.artistNameSearchable, 3);
            Match(info.featArtists, 5);
            Match(info.subtitle, 6);
            if (includeCharter) Match(info.charter, 10);
            if (best == NoMatch) return null;
            // The best word alone decides. For "moon cat" and the title "Cat Moon", "moon" gives 0
            // + 4 and "cat" gives 5 + 0, so the score is 4.
            score = Math.Min(score, word.min + best);

            void Match(string? found, int bias)
            {
                var place = found.AsSpan().IndexOf(text.AsSpan(word.min, word.Length), StringComparison.OrdinalIgnoreCase);
                // The bias ranks the fields: a word at the start of the artist's name counts 3, as
                // much as one at the fourth letter of the title.
                if (place >= 0) best = Math.Min(best, bias + place);
            }
        }
        return score;
    }

    /// <returns>How many songs were found.</returns>
    private int Search(TrackSorterSettings settings, string text)
    {
        using var words = ListPool<IntRange>.GetBorrowBlock();
        using var found = ListPool<(int Score, MetadataHandle Track)>.GetBorrowBlock();
        text.AsSpan().SplitByWhitespace(words.List);
        // Only the ratings limit what can be found.
        var allowed = TrackSorterSettings.DefaultValues with
        {
            MinimumDifficulty = settings.MinimumDifficulty,
            MaximumDifficulty = settings.MaximumDifficulty,
            LockedTracks = TrackSorterSettings.ShowLockedTracks_NextOnly,
        };
        foreach (var track in AdmittedTracks(settings))
        {
            if (track.TrackInfoMetadata is { } info && allowed.AllowTrack(track) &&
                GetSearchScore(info, track.IsCustom || track.HasZiriZu(), text, words.List) is { } score) found.List.Add((score, track));
        }
        // OrderBy is stable, so equal scores keep the order in which the songs were enumerated.
        // The items must have been cleared by the caller.
        foreach (var (_, track) in found.List.OrderBy(static match => match.Score)) _trackSelectionList.items.Add(track);
        _trackSelectionList.currentPosition = _trackSelectionList.targetPosition = 0;
        return found.List.Count;
    }

    private void OnSearchChange(string old, string now)
    {
        // Moves the selection from the field to the list when the text changes, but not during a
        // click, such as one that clears the search.
        if (!ExecuteEvents.IsExecutingPointerClick && searchInputField is { IsActiveAndEnabled: true, Navigable.IsSelected: true })
            mainSelection.Alive()?.BecomeSelected();
    }
}
