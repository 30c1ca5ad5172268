/*
 * Carries a hand's place and settings to the audio thread and makes its sound there. PlaceSound,
 * called from OnUpdate, publishes both through volatile fields, and HandSound.Mix reads them back.
 * For each block FillWithGains writes the stereo gains first, and Sound then has
 * ReaderCallbackNative multiply them by the whoosh and the pulses. Gains, amount, phase and
 * position carry over from one block to the next, so that the sound runs on without a break.
 */
using System.Runtime.CompilerServices;

namespace Zelk.XR;

public sealed partial class XRSFXOutput
{
    private XRSystemSettings? _settings;

    // Left and right in one value, so that the audio thread never reads half of a change.
    private long _gains;

    private void PlaceSound()
    {
        // Published before the listener is looked for: without one the settings still come
        // through, and the gains keep their last value.
        Volatile.Write(ref _settings, XRSystem.Settings.Alive());
        if ((XRSystem.ActiveXRCamera ?? MainCamera.MainCameraObject) is not { } listener) return;
        var volume = AudioOutput.ListenerVolume * (SoundEffectAssets.Instance.Alive()?.MixerSettings?.sfxMixerGroup?.Gain ?? 1f);
        Volatile.Write(ref _gains, Unsafe.BitCast<Vector2, long>(SoundPlace.GetGains(listener.Transform, Transform.Position) * volume));
    }

    private Vector2 ReadGains() => Unsafe.BitCast<long, Vector2>(Volatile.Read(ref _gains));

    /// <summary>The audio thread's side of a hand.</summary>
    internal sealed class HandSound(XRSFXOutput hand) : IMixNode
    {
        private const float Unnoticed = 0.001f;

        private readonly Vector2[] _noise = new Vector2[AudioOutput.BlockFrames], _data = new Vector2[AudioOutput.BlockFrames];
        private int _currentSamplePosition;
        private float _amount;
        private double _whooshTime;
        private Vector2 _gains;

        public void Setup(int channels, int sampleRate) { }

        /// <summary>
        /// The left channel fills the first half of planar and the right one the second, so it
        /// needs twice as many places as frames. Without settings it stays cleared, which is
        /// silence.
        /// </summary>
        public void Mix(Span<float> planar, int frames)
        {
            planar.Clear();
            if (Volatile.Read(ref hand._settings) is not { whooshSettings.frequencyCurve: not null } settings) return;
            for (var done = 0; done < frames; done += _data.Length)
            {
                var data = _data.AsSpan(0, Math.Min(frames - done, _data.Length));
                FillWithGains(data);
                Sound(data, in settings.whooshSettings);
                for (var i = 0; i < data.Length; i++)
                    (planar[done + i], planar[frames + done + i]) = (data[i].X, data[i].Y);
            }
        }

        /// <summary>What the reader then multiplies by the sound: so it is heard where the hand is.</summary>
        private void FillWithGains(Span<Vector2> data)
        {
            var target = hand.ReadGains();
            // Equal steps avoid a click: from 0 to 1 over 4 frames gives 0.25, 0.5, 0.75 and 1.
            // Storing the exact target keeps rounding errors from adding up.
            var step = (target - _gains) / data.Length;
            for (var i = 0; i < data.Length; i++) data[i] = _gains += step;
            _gains = target;
        }

        private void Sound(Span<Vector2> data, in XRSystemSettings.WhooshSettings settings)
        {
            var old = _amount;
            var target = hand.Amount;
            // The setting is the part of the gap that is left after 1/60 s, so block size does not
            // change the speed: 0.5 over 1/30 s leaves 0.25.
            var lag = MathF.Pow(settings.changeAmountLag, data.Length / (float)AudioOutput.SampleRate * FramesPerSecond).Clamp01();
            _amount = target + (old - target) * lag;
            // Easing only creeps closer; this step lets the amount reach exactly 0, on which the
            // phase's restart depends.
            if (MathF.Abs(_amount - target) <= Unnoticed) _amount = target;
            if (old <= 0f && _amount <= 0f) _whooshTime = 0.0;

            var noise = _noise.AsSpan(0, data.Length);
            // AddNoise adds to what is here, so the last block's noise has to go.
            noise.Clear();
            _whooshTime = ReaderCallbackNative(new Args
            {
                tmp = noise,
                data = data,
                pulses = hand._pulses,
                currentPosition = _currentSamplePosition,
                whooshTime = _whooshTime,
                oldWhooshSpeed = ValueAt(settings.frequencyRange, settings.frequencyCurve, old),
                newWhooshSpeed = ValueAt(settings.frequencyRange, settings.frequencyCurve, _amount),
                oldWhooshVolume = ValueAt(settings.volumeRange, settings.volumeCurve, old),
                newWhooshVolume = ValueAt(settings.volumeRange, settings.volumeCurve, _amount),
                whooshHighFreq = settings.whooshHighFreq,
                whooshHighAmt = settings.whooshHighAmt,
            });
            _currentSamplePosition += data.Length;
        }

        private static float ValueAt(FloatRange range, Curve? curve, float amount) =>
            MathUtils.LerpClamped(range.min, range.max, (curve?.Evaluate(amount) ?? 0f).Clamp01());
    }
}
