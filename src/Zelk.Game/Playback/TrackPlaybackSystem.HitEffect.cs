namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackSystem
{
    private int _hitEffectResampleChangeCount;

    /// <summary>The effect frame by frame. A change makes a new array: the audio thread may still read the old one.</summary>
    internal HitEffectResampleFrame[] HitEffectResample { get; private set; } = [];

    private void RebuildHitEffectIfChanged()
    {
        if (Settings == null || _hitEffectResampleChangeCount == Settings.HitEffectChangeCount) return;
        _hitEffectResampleChangeCount = Settings.HitEffectChangeCount;
        // They play again from the next update on, with the new effect.
        foreach (var handle in _playbackHandles) handle.ClearQueuedFrames();

        var frames = new HitEffectResampleFrame[(int)MathF.Ceiling(Settings.hitEffectCurve.LastKeyTime * OutputFrequency)];
        for (var i = 0; i < frames.Length; i++)
        {
            var time = i / (float)OutputFrequency;
            frames[i] = new HitEffectResampleFrame(
                new DspTime(Settings.hitEffectCurve.Evaluate(time) * OutputFrequency),
                Settings.hitVolumeCurve.Evaluate(time));
        }
        HitEffectResample = frames;
    }
}
