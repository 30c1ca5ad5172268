/*
 * Turns a play or a stored best performance into Values and writes them to three texts.
 * OnTrackOrDifficultyChanged picks the source: the play of the item if it has one, else the best
 * performance on the song; with manualSetup it does nothing, and the numbers come through
 * SetValues from elsewhere. SetValues remembers what it wrote and skips work that would change
 * nothing. OnAnimated compares numberScale with the scale used last and asks for a refresh when
 * they differ.
 */
namespace Zelk.UI;

/// <summary>Score, longest streak and share of the best play so far, or of the play that the item stands for.</summary>
public sealed class TrackResultNumbers : ZuSelectionListItemHandler_TrackDifficultyBase
{
    /// <summary>
    /// The mspace tag gives all characters the same width, so the text does not jitter while digits
    /// run up.
    /// </summary>
    public const string ValueFormat = " <size=180%><mspace=0.7em>{0}</mspace></size>";
    public const string PercentageFormat = "<size=180%><mspace=0.7em>{0:0.00}</mspace></size>";

    private const string Faded = "<alpha=#C0>";

    /// <summary>Somebody else sets the values.</summary>
    public bool manualSetup;

    /// <summary>An animation lets the numbers of a play run up with it.</summary>
    public float numberScale = 1f;
    public TranslatedText? scoreText, streakText, percentageText;

    [NotStored] private Values? _values;
    /// <summary>
    /// The generation of the translations at the last write; a new one means the texts have to be
    /// written again.
    /// </summary>
    [NotStored] private int _textsInUse;
    [NotStored] private float? _numberScaleInUse;

    /// <param name="Alive">Those of a play that failed stand back.</param>
    public readonly record struct Values(int Score, int Streak, decimal Percentage, bool Alive);

    public override bool AllowRapidUpdates => true;

    public static Values ValuesFromPlayState(IPlayStateItem? item, double scale) => ValuesFromPlayState(item?.PlayState, scale);

    public static Values ValuesFromPlayState(PlayState? playState, double scale)
    {
        // The default has zeros and Alive false, so an absent play shows faded zeros.
        if (playState == null) return default;
        var score = (playState.TotalScore * scale).RoundToInt();
        // The maximum is not scaled, so the share runs up with the score: 80000 of 100000 at scale
        // 0.5 is worked out as 40000 of 100000.
        var most = playState.MaxPossibleScoreState.MaxPossibleScore;
        return new Values(
            score, (playState.MaxCombo * scale).RoundToInt(), MetadataHandleExtensions.GetPercentageToDisplay(score, most), playState.Health > 0);
    }

    public static Values ValuesFromTrack(MetadataHandle? metadata, TrackData.DifficultyType difficulty)
    {
        if (metadata?.TrackDataMetadata?.GetMetadataForDifficulty(difficulty) is not { } data) return default;
        // A song that has the chart but no stats ends with a score and streak of 0, measured
        // against the chart's real maximum.
        var best = metadata.GetTrackStats()?.GetBestPerformance(data) ?? default;
        return new Values(
            best.finalScore, best.maxCombo, MetadataHandleExtensions.GetPercentageToDisplay(best.finalScore, data.MaxScore),
            best.HealthRemaining > 0);
    }

    public void SetValues(Values values)
    {
        // UpdateValue stands first so that the new generation is stored even when the values
        // differ too. The way out is taken only if both are unchanged.
        if (!Utils.UpdateValue(ref _textsInUse, TranslationSystem.GenerationId) && _values == values) return;
        _values = values;
        var start = values.Alive ? "" : Faded;
        if (scoreText.IsAlive()) scoreText.TextToAppend = start + string.Format(ValueFormat, values.Score);
        if (streakText.IsAlive()) streakText.TextToAppend = start + string.Format(ValueFormat, values.Streak);
        if (percentageText.IsAlive()) percentageText.TextToAppend = start + FormatShare(values.Percentage);
    }

    /// <summary>As the player's country writes numbers, with the sign where their language puts it.</summary>
    private static string FormatShare(decimal percentage) =>
        Strings.Practice_Share.Formated(string.Format(App.PlayerCulture, PercentageFormat, percentage));

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        if (manualSetup) return;
        _numberScaleInUse = numberScale;
        // Only a play is scaled; the best performance shows its full numbers at once.
        SetValues(ParentDisplayItem.item is IPlayStateItem { PlayState: not null } play
            ? ValuesFromPlayState(play, numberScale)
            : ValuesFromTrack(track, difficultyType));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Null differs from every number, so the next OnAnimated refreshes even if the scale is
        // the same as before.
        _numberScaleInUse = null;
    }

    protected override void OnAnimated()
    {
        if (_numberScaleInUse != numberScale) OnTrackOrDifficultyChanged();
    }
}
