/*
 * Switches the song's difficulties on and off and changes their ratings. Each toggle and each
 * field passes its own type to a shared method, which makes the change as an edit and then sets
 * forceTrackInfoUpdate, whether or not anything was changed. A rating is written to the loaded
 * charts of its type, even those switched off, while toggles and fields show only usable charts,
 * which are active and loaded. When the difficulty being edited is switched off, GoOnWith gives
 * the track a new setup with another one.
 */
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Editor;

/// <summary>Which difficulties the song has, and how hard each is said to be.</summary>
public sealed partial class ClipInfoEditorPanel
{
    /// <summary>Shows every difficulty's rating, and 0 for those that are not there.</summary>
    public void FillOutDifficultyRatings()
    {
        // Counts through the enum, so the types from Easy to Zu have to follow one another. A type
        // added between them also needs its case in GetToggle and GetRatingField, which give null
        // for unknown ones.
        for (var type = DifficultyType.Easy; type <= DifficultyType.Zu; type++)
        {
            var rating = GetUsableChart(type)?.difficultyRating ?? 0;
            Show(GetRatingField(type), StringUtils.GetTextForNumberBelow1000(rating.Clamp(0, TrackData.HighestRating)));
        }
    }

    public void ChangeDifficultyRating(DifficultyType type, string text)
    {
        // Text that is no whole number changes nothing. The fields are filled again below in
        // either case, so such a text, or a number beyond the limit, gives way to the rating in
        // force.
        if (int.TryParse(text, out var rating)) ChangeDifficultyRating(type, rating);
        forceTrackInfoUpdate = true;
        FillOutDifficultyRatings();
    }

    public void ChangeDifficultyRating(DifficultyType type, int rating)
    {
        foreach (var trackData in GetLoadedCharts())
        {
            // Each chart gets an edit of its own, opened and closed within its turn. One whose
            // edit is refused is left out.
            if (trackData.difficultyType != type || !BeginEditingObject(trackData)) continue;
            trackData.difficultyRating = rating.Clamp(0, TrackData.HighestRating);
            trackData.SetDirty();
            EndEditing();
        }
    }

    public void ActivateDifficulty(DifficultyType type)
    {
        // A difficulty that is already usable needs no edit, only its toggle brought up to date.
        if (GetUsableChart(type) == null) SetDifficultyActive(type, true);
        UpdateDifficultyCheckboxes();
    }

    /// <summary>The last difficulty stays.</summary>
    public void TryDeactivateDifficulty(DifficultyType type)
    {
        if (CountUsableCharts() > 1 && GetUsableChart(type) != null) DeactivateDifficulty(type);
        // The player's click has already turned the toggle off. If the difficulty stays, the
        // update is what turns it on again.
        UpdateDifficultyCheckboxes();
    }

    /// <summary>Whoever edits this difficulty goes on with another one.</summary>
    public void DeactivateDifficulty(DifficultyType type)
    {
        // Until both kinds of metadata are ready nothing is switched off, because the search for
        // another difficulty reads the list of charts.
        if (CurrentTrack?.Setup is { } setup && setup.TrackDataSegments.GetFirstElementOrDefault() is { metadata: { } song } segment &&
            song.IsMetadataReady(MetadataType.TrackInfo | MetadataType.TrackData))
        {
            var time = PreviewTime;
            var other = FindOtherDifficulty(song, type);
            SetDifficultyActive(type, false);
            // Any other difficulty can go without disturbing the editor. Unknown means that none
            // is left to go on with, and the setup stays.
            if (segment.difficulty == type && other != DifficultyType.Unknown) GoOnWith(other, setup, song, time);
        }
        UpdateDifficultyCheckboxes();
    }

    public void UpdateDifficultyCheckboxes() => forceTrackInfoUpdate = true;

    private void GoOnWith(DifficultyType difficulty, PlayableTrackDataSetup setup, MetadataHandle song, double time)
    {
        if (PlayerSettingsData.Instance is { } settings) settings.SelectedDifficulty = difficulty;
        // Song, parameters, background and modifiers are carried over, so that only the difficulty
        // differs from the former setup.
        frameInfo.trackDataHandle?.ReplaceSetup(
            new PlayableTrackDataSetup(song, difficulty, setup.SetupParameters, setup.BackgroundOverride) { Modifiers = setup.Modifiers });
        Editor?.SetCurrentTrackTime(time, false, false);
    }

    private static DifficultyType FindOtherDifficulty(MetadataHandle song, DifficultyType type)
    {
        var charts = song.TrackDataMetadata;
        // Goes from the last active chart to the first and skips the given type. With Easy, Normal
        // and Hard in this order, leaving Hard gives Normal, and leaving Easy gives Hard. Without
        // a list the count is 0 and the loop never touches it.
        for (var i = (charts?.ActiveCount ?? 0) - 1; i >= 0; i--)
            if (charts!.GetMetadataForActiveIndex(i) is { } chart && chart.DifficultyType != type) return chart.DifficultyType;
        return DifficultyType.Unknown;
    }

    private void SetDifficultyActive(DifficultyType type, bool active)
    {
        // The edit is refused while another one is open or no track is there, and the difficulty
        // then stays as it was.
        if (CurrentTrackInfo.Alive() is not { } trackInfo || !BeginEditingObject(trackInfo)) return;
        trackInfo.SetDifficultyActive(type, active);
        EndEditing();
    }

    private void ShowDifficulties()
    {
        // The toggles are set without notice, since their handlers would take it for a click and
        // edit the song.
        for (var type = DifficultyType.Easy; type <= DifficultyType.Zu; type++)
            GetToggle(type).Alive()?.SetIsOnWithoutNotify(GetUsableChart(type) != null);
    }

    private void SwitchDifficulty(DifficultyType type, bool on)
    {
        if (on) ActivateDifficulty(type);
        else TryDeactivateDifficulty(type);
    }

    private void HandleDifficultyEasyToggleChanged(bool on) => SwitchDifficulty(DifficultyType.Easy, on);
    private void HandleDifficultyNormalToggleChanged(bool on) => SwitchDifficulty(DifficultyType.Normal, on);
    private void HandleDifficultyHardToggleChanged(bool on) => SwitchDifficulty(DifficultyType.Hard, on);
    private void HandleDifficultyExpertToggleChanged(bool on) => SwitchDifficulty(DifficultyType.Expert, on);
    private void HandleDifficultyZuToggleChanged(bool on) => SwitchDifficulty(DifficultyType.Zu, on);

    private void HandleDifficultyRatingEasyFieldChanged(string oldText, string newText) => ChangeDifficultyRating(DifficultyType.Easy, newText);
    private void HandleDifficultyRatingNormalFieldChanged(string oldText, string newText) => ChangeDifficultyRating(DifficultyType.Normal, newText);
    private void HandleDifficultyRatingHardFieldChanged(string oldText, string newText) => ChangeDifficultyRating(DifficultyType.Hard, newText);
    private void HandleDifficultyRatingExpertFieldChanged(string oldText, string newText) => ChangeDifficultyRating(DifficultyType.Expert, newText);
    private void HandleDifficultyRatingZuFieldChanged(string oldText, string newText) => ChangeDifficultyRating(DifficultyType.Zu, newText);

    private Toggle? GetToggle(DifficultyType type) => type switch
    {
        DifficultyType.Easy => difficultyEasyToggle,
        DifficultyType.Normal => difficultyNormalToggle,
        DifficultyType.Hard => difficultyHardToggle,
        DifficultyType.Expert => difficultyExpertToggle,
        DifficultyType.Zu => difficultyZuToggle,
        _ => null,
    };

    private ZuInputField? GetRatingField(DifficultyType type) => type switch
    {
        DifficultyType.Easy => difficultyRatingEasyField,
        DifficultyType.Normal => difficultyRatingNormalField,
        DifficultyType.Hard => difficultyRatingHardField,
        DifficultyType.Expert => difficultyRatingExpertField,
        DifficultyType.Zu => difficultyRatingZuField,
        _ => null,
    };

    /// <summary>Also those that are switched off.</summary>
    private IEnumerable<TrackData> GetLoadedCharts()
    {
        foreach (var reference in CurrentTrackInfo.Alive()?.difficulties ?? [])
            if (reference.TryGetLoadedAsset(out var trackData)) yield return trackData;
    }

    private TrackData? GetUsableChart(DifficultyType type)
    {
        // An active chart that is not loaded counts as missing, so its toggle is off and its
        // rating reads 0.
        foreach (var reference in CurrentTrackInfo.Alive()?.difficulties ?? [])
            if (reference.Active && reference.TryGetLoadedAsset(out var trackData) && trackData.difficultyType == type) return trackData;
        return null;
    }

    private int CountUsableCharts()
    {
        var count = 0;
        // Uses the same conditions as GetUsableChart, so a chart that is not loaded does not count
        // as one that could remain.
        foreach (var reference in CurrentTrackInfo.Alive()?.difficulties ?? [])
            if (reference.Active && reference.IsLoaded) count++;
        return count;
    }
}
