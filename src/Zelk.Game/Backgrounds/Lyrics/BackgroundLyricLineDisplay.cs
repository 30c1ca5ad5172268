namespace Zelk.Backgrounds;

/// <summary>
/// A phrase over the track. It comes nearer with the player, goes along while it is sung, and lights up letter by
/// letter.
/// </summary>
public sealed partial class BackgroundLyricLineDisplay : BackgroundBehaviour
{
    private const double ClearBeforeNext = 0.25;

    public CustomText? textRenderer;
    public AnimTimingSettings animTimingSettings = new();

    private PlayableLyricData.Phrase _phrase;
    private TrackTickRange _fadeIn, _fadeInToFull, _fadeOut;

    protected override void OnFirstActivatingBackgroundAsset()
    {
        if (!textRenderer.IsAlive()) return;
        textRenderer.SetRenderingLayerMask(1);
        textRenderer.PreRender += PreRender;
    }

    protected override void OnActivatingBackgroundAsset() => SetPhrase();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (textRenderer.IsAlive()) textRenderer.PreRender -= PreRender;
    }

    protected override void OnLateUpdate()
    {
        SetPhrase();
        if (!textRenderer.IsAlive()) return;
        Animate(textRenderer.TextInfo);
        textRenderer.UploadChanges();
        Transform.SetWorldOrientedPoint(SplineData.GetOriginalPoint(GetTimeOnTrack()));
    }

    private void SetPhrase()
    {
        var phrases = this.GetLyrics()?.Phrases;
        var index = LocalIndex;
        _phrase = phrases.GetElementOrDefault(index);
        var (sung, timing) = (_phrase.TickRange, animTimingSettings);
        _fadeInToFull = TrackTickRange.FromSeconds(timing.fadeUpToFullRange) + sung.min;
        _fadeIn = TrackTickRange.FromSeconds(timing.defaultFadeInRange) + sung.min;
        _fadeOut = TrackTickRange.FromSeconds(timing.defaultFadeOutRange) + sung.max;
        if (phrases.TryGetElement(index + 1, out var next)) MakeWayFor(next.TickRange.min, sung.max);
        if (textRenderer.IsAlive()) textRenderer.Text = _phrase.Text ?? "";
    }

    private void MakeWayFor(TrackTick nextStart, TrackTick end)
    {
        var limit = (nextStart - ClearBeforeNext.ToTrackTick()).Max(end + 1);
        if (_fadeOut.max <= limit) return;
        _fadeOut = new TrackTickRange((limit - _fadeOut.Length).Max(end), limit);
    }

    private double GetTimeOnTrack()
    {
        if (PlayState is not { } playState) return BackgroundAssetInstance.Alive()?.SpawnState.trackTime ?? 0f;
        var (timing, sung) = (animTimingSettings, _phrase.TickRange);
        var (leadIn, length) = (playState.LeadInTicks.ToSecondsFloat(), sung.Length.ToSecondsFloat());
        var t = (playState.CurrentTrackTick - sung.min).ToSecondsFloat();
        var speed = length / Math.Max(leadIn * timing.proportionOfTrackToMoveAcross + length, 0.1f);
        var moved = t < 0f ? -LinearToStationary(speed, timing.blendInTime, -t)
            : t > length ? length * speed + LinearToStationary(speed, timing.blendInTime, t - length)
            : speed * t;
        return sung.min.ToSeconds() + moved + leadIn * timing.proportionOfTrackOffset;
    }

    /// <summary>How far something comes that starts at a speed and settles.</summary>
    public static float LinearToStationary(float incomingVelocity, float stopAtPosition, float time) =>
        time < 0f || stopAtPosition.IsAbout(0f)
            ? 0f : (1f - MathF.Exp(-incomingVelocity * stopAtPosition * time)) / stopAtPosition;

    public sealed class AnimTimingSettings
    {
        /// <summary>
        /// By a letter's place in its syllable: when in the syllable it begins to appear, and when it is there.
        /// </summary>
        public Curve letterStartRamp = Curve.Linear(0f, 0f, 1f, 1f), letterEndRamp = Curve.Linear(0f, 0f, 1f, 1f);
        public Curve slantRepeatingCurve = Curve.Constant(0f), slantInCurve = Curve.Constant(1f),
            slantOutCurve = Curve.Constant(1f);
        public float slant;

        /// <summary>Seconds before its time in which a letter appears.</summary>
        public float minLetterTime;

        // As parts of the time for which notes are seen.
        public float proportionOfTrackToMoveAcross, proportionOfTrackOffset;
        public float blendInTime;

        // In seconds, from the start and the end of the phrase.
        public FloatRange defaultFadeInRange, fadeUpToFullRange, defaultFadeOutRange;
        public float preFadeInFullAlpha;
    }
}
