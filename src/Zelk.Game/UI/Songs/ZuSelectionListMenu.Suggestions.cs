namespace Zelk.UI;

/// <summary>Proposes the next song: mostly one that is new, never one that was just heard.</summary>
public sealed partial class ZuSelectionListMenu
{
    private const int TriedWeight = 10, UntriedWeight = 1000;
    private const int MostUntried = 5;

    /// <summary>Changes of song after which one may come back, and after which it comes as often as any other.</summary>
    private const int Rest = 1, LongAgo = 10;

    /// <summary>Who has tried fewer songs is new.</summary>
    private const int FirstSongs = 3;

    private static SelectionList Suggestions => ZuSelectionListOverride.GetOrCreateList("Suggestions")!;

    [NotStored] private bool _hasSuggestedAfterPlay;

    /// <summary>The results name the next song while they still count: that one stays.</summary>
    private void CompleteSequenceBecameActive(bool isActive)
    {
        if (!isActive) return;
        UpdateSuggestedList();
        _hasSuggestedAfterPlay = true;
    }

    private void LevelSelectOrCompleteBecameActive(bool isActive)
    {
        // Who looks at songs asks for those of packs, too.
        if (isActive) AssetBundleSystem.Instance?.FetchPacks();
        if (isActive && GameStates.LevelSelect.IsActive()) RefreshList();
        if (!isActive || (_hasSuggestedAfterPlay && GameStates.LevelComplete.IsActive())) return;
        UpdateSuggestedList();
        _hasSuggestedAfterPlay = false;
    }

    private void UpdateSuggestedList()
    {
        var list = Suggestions;
        list.items.Clear();
        list.currentPosition = list.targetPosition = 0;
        if (NextTrackToDisplay is { } next) list.items.Add(next);
        else if (Suggest() is { } suggestion) list.items.Add(suggestion);
        NextTrackToDisplay = null;
    }

    private static SelectionTrackWithDiffituly? Suggest()
    {
        if (PlayState.Active is { playStateStatus: PlayStateStatus.Failure, IsEndless: false } lost && DrawNoHarderSong(lost) is { } song)
            return new SelectionTrackWithDiffituly(song, lost.CurrentDifficulty) { isUpNextSuggestion = true };
        return CalculateUpNextTrack() is { } track ? new SelectionTrackWithDiffituly(track) { isUpNextSuggestion = true } : null;
    }

    /// <summary>For who has lost a song, on the same difficulty. Where none is as easy, the next harder one.</summary>
    private static MetadataHandle? DrawNoHarderSong(PlayState lost)
    {
        var (song, difficulty) = (lost.TrackInfoRef, lost.CurrentDifficulty);
        var most = lost.TrackDataSetup?.TrackDataSegments.GetFirstElementOrDefault().GetTrackDataMetadata()?.DifficultyRating ?? int.MaxValue;
        var changes = (PlayerSettingsData.Instance?.TrackChangeCount).GetValue();
        using var candidates = ListPool<(MetadataHandle Track, int Weight)>.GetBorrowBlock();
        var (leastAbove, above) = (int.MaxValue, default(MetadataHandle));
        var settings = TrackSorterSettings.CurrentValues;
        foreach (var track in AdmittedTracks(settings))
        {
            if (!CanBeNext(track, settings) || track.TrackInfoRef == song || track.TrackDataMetadata?.GetMetadataForDifficulty(difficulty) is not { } chart) continue;
            // Nobody knows how hard one without a rating is.
            if (chart.DifficultyRating < 1) continue;
            // Better one that was just heard than a harder one.
            if (chart.DifficultyRating <= most) candidates.List.Add((track, Math.Max(Scale(TriedWeight, track.Stats?.LastPlayTrackChangeCount ?? 0, changes), 1)));
            else if (chart.DifficultyRating < leastAbove) (leastAbove, above) = (chart.DifficultyRating, track);
        }
        return Draw(candidates.List) ?? above;
    }

    private static MetadataHandle? CalculateUpNextTrack()
    {
        if (PlayerSettingsData.Instance is not { } player) return null;
        using var candidates = ListPool<(MetadataHandle Track, int Weight)>.GetBorrowBlock();
        var settings = TrackSorterSettings.CurrentValues;
        if (DrawFirstSong(settings) is { } first) return first;
        var untried = 0;
        foreach (var track in AdmittedTracks(settings))
        {
            if (!CanBeNext(track, settings)) continue;
            var weight = TriedWeight;
            if (!player.LastPlayedTrackWasCustom && !track.IsCustom && track.Stats is not { HasAttemptedAnyDifficulty: true })
            {
                weight = UntriedWeight;
                untried++;
            }
            candidates.List.Add((track, Scale(weight, track.Stats?.LastPlayTrackChangeCount ?? 0, player.TrackChangeCount.GetValue())));
            if (untried > MostUntried) break;
        }
        return Draw(candidates.List);
    }

    /// <returns>None where no weight is left.</returns>
    private static MetadataHandle? Draw(List<(MetadataHandle Track, int Weight)> candidates)
    {
        var total = 0;
        foreach (var (_, weight) in candidates) total += weight;
        var drawn = total > 0 ? Random.Shared.Next(total) : 0;
        foreach (var (track, weight) in candidates)
        {
            if (drawn < weight) return track;
            drawn -= weight;
        }
        return null;
    }

    /// <summary>The lesson is no song to go on with.</summary>
    private static bool CanBeNext(MetadataHandle track, in TrackSorterSettings settings) =>
        settings.AllowTrack(track) && track.IsUnlocked && track.HasValidTrackData() && track.TrackInfoMetadata?.trackType != TrackType.Tutorial;

    /// <summary>For somebody new, one of the easiest songs that they have not tried.</summary>
    private static MetadataHandle? DrawFirstSong(TrackSorterSettings settings)
    {
        var (tried, lowest, asEasy) = (0, int.MaxValue, 0);
        MetadataHandle? drawn = null;
        foreach (var track in AdmittedTracks(settings))
        {
            if (!CanBeNext(track, settings) || track.IsCustom) continue;
            if (track.Stats is { HasAttemptedAnyDifficulty: true })
            {
                if (++tried >= FirstSongs) return null;
                continue;
            }
            var rating = track.GetClosestTrackData(TrackData.DifficultyType.Easy, default)?.DifficultyRating ?? int.MaxValue;
            if (rating > lowest) continue;
            if (rating < lowest) (lowest, asEasy) = (rating, 0);
            if (Random.Shared.Next(++asEasy) == 0) drawn = track;
        }
        return drawn;
    }

    /// <param name="lastPlayed">The change of song at which it was played last; 0 for never.</param>
    /// <returns>0 for a song that was played just now.</returns>
    public static int Scale(int weight, int lastPlayed, int trackChangeCount)
    {
        if (lastPlayed < 1) return weight * 2;
        return (trackChangeCount - lastPlayed) switch
        {
            <= Rest => 0,
            >= LongAgo => weight,
            _ => weight / 10,
        };
    }
}
