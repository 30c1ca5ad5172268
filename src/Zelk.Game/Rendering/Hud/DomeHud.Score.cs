/*
 * Feeds the display from the current play. OnUpdate writes score, multiplier and combo, and falls
 * back to plain starting values without a score. OnLateUpdate needs a play: it follows the
 * settings first, which may add a preview judgement, then moves the log, so that the new one is
 * placed in the same frame, and last colours the multiplier and tells the animators about health.
 * Init hands the health and multiplier callbacks to their bars.
 */
namespace Zelk.Rendering;

/// <summary>What the display says of the play, frame by frame.</summary>
public sealed partial class DomeHud
{
    private const int HealthPerSegment = 100;

    /// <summary>So many hits in a row are worth some gold.</summary>
    private const int GoldenStep = 50;

    private int _shownCombo;
    private (FullComboState Combo, int Language) _shownFullCombo = (FullComboState.None, -1);

    /// <summary>
    /// With a maximum of 450 and a health of 250 the bar has 5 segments, 2.5 of them filled.
    /// </summary>
    public DomeHudFilledBar.BarState HealthBarResultCallback() => PlayState is { } playState
        ? new(MathF.Ceiling((float)playState.MaxHealth / HealthPerSegment), (float)playState.Health / HealthPerSegment)
        : default;

    /// <summary>A segment for each step that can be climbed.</summary>
    public DomeHudFilledBar.BarState MultiplierBarResultCallback()
    {
        if (PlayState?.ScoreState is not { } score || !GlobalReferences.HasInstance) return default;
        // The first bucket is the start and not a step: four buckets make three segments.
        var steps = GlobalReferences.Instance.MultipliersBuckets.GetLengthOrZero() - 1;
        return new(steps, score.TotalMultiplierBucketProgress.Clamp(0f, steps));
    }

    public DomeHudFilledBar.BarState TimeProgressBarResultCallback() => PlayState is { TrackData: { } track } playState
        ? new(0f, playState.CurrentTrackTick.LinearMap(default, track.GameplayEndTick))
        : default;

    protected override void OnUpdate()
    {
        var score = PlayState?.ScoreState;
        var totals = score?.CurrentTotals ?? default;
        var lookup = score?.GetScoreLookup(totals);
        if (number.IsAlive()) number.desiredNumber = lookup?.resultingScore ?? 0;
        if (multiplier.IsAlive()) multiplier.desiredNumber = lookup?.Multiplier ?? 1;
        ShowCombo(score == null ? 0 : totals.Combo);
        // A score without a combo state counts as PerfectPlus, but no score at all as None.
        ShowFullCombo(score == null ? FullComboState.None : totals.comboState ?? FullComboState.PerfectPlus);
    }

    protected override void OnLateUpdate()
    {
        if (PlayState is not { } playState) return;
        FollowSettings(playState);
        UpdateAccuracyLog(playState);
        var step = playState.ScoreState?.ExtrapolatedScoreLookup.BucketIndex ?? 0;
        foreach (var graphic in _multiplierColoring) graphic.ColorIndex = step;
        var health = playState.Health;
        foreach (var animator in _animatorCaches)
        {
            animator.SetBoolIfNeeded(Hashes.HealthLow, health is >= 1 and <= PlayState.LowHealth);
            animator.SetBoolIfNeeded(Hashes.HealthDied, health <= 0);
        }
    }

    private void ShowCombo(int combo)
    {
        if (streak.IsAlive()) streak.desiredNumber = combo;
        // Compares whole fifties: 49 to 50 fires, 50 to 51 does not, and a lost combo lowers the
        // mark so that 50 can fire again.
        if (combo / GoldenStep > _shownCombo / GoldenStep) Trigger(FlashLimit.Allows(PlayState!) ? Hashes.GlowingCombo : Hashes.GoldenCombo);
        _shownCombo = combo;
    }

    private void ShowFullCombo(FullComboState combo)
    {
        var star = combo switch
        {
            FullComboState.None => 0,
            FullComboState.Perfect or FullComboState.PerfectPlus => 3,
            _ => 1,
        };
        // Comes before the early return, because Init resets the animators' parameters while the
        // combo state may be unchanged.
        foreach (var animator in _animatorCaches) animator.SetIntegerIfNeeded(Hashes.PFCStar, star);
        if (!Utils.UpdateStruct(ref _shownFullCombo, (combo, TranslationSystem.GenerationId))) return;
        var text = combo.GetTranslatedComboAbbreviation();
        foreach (var mark in fcTexts) mark.Text = text;
    }
}
