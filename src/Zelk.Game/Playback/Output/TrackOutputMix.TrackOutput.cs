using System.Runtime.CompilerServices;

namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputMix
{
    /// <summary>
    /// The audio thread's side of a mix. It moves the play position on, reads what lies there out of the handle's ring,
    /// and filters it. A chunk that isn't ready is silent. Whatever comes in, stops or stands still does so without a step;
    /// only a song from its start is there at once.
    /// </summary>
    internal sealed class TrackOutput(
        TrackOutputMix mix, TrackOutputStream stream, DspTime start, HitEffectResampleFrame[] hitEffect) : IMixNode
    {
        private const int MostFramesAtOnce = 4096;

        /// <summary>Slower than this, what is heard fades: one sample that lasts is a push against the ear.</summary>
        private const float SlowestHeard = 0.1f;

        // One output is mixed after the other, so all work in the same place: each change of the position makes a new one.
        private static readonly Vector2[] Source = new Vector2[MostFramesAtOnce];
        private static readonly Vector2[] Result = new Vector2[AudioOutput.BlockFrames];

        private int _sampleRate, _channelCount;
        private DspTime _dspFrame = start;
        private double _latencyPitch;

        // The volume at the end of the last block; then that of the next frame to be read, and its change from there on.
        private float? _musicVolume;
        private float _gain, _gainStep;

        // Of everything, sounds too: what was reached at the end of the last block.
        private float? _presence;
        private HitWarp _warp;
        private FilterPair _highPass, _lowPass;
        private long _framesWithoutHighPass, _framesWithoutLowPass;
        private bool _isUnready;

        public void Setup(int channels, int sampleRate)
        {
            _sampleRate = sampleRate;
            _channelCount = channels;
            _latencyPitch = mix._inValues.Pitch;
            _warp = new HitWarp(stream, hitEffect, mix._inValues.Hits);
        }

        public void Mix(Span<float> planar, int frames)
        {
            planar.Clear();
            for (var done = 0; done < frames; done += Result.Length)
            {
                var count = Math.Min(frames - done, Result.Length);
                Render(Result.AsSpan(0, count));
                for (var c = 0; c < Math.Min(_channelCount, TrackPlaybackSystem.ChannelCount); c++)
                    for (var i = 0; i < count; i++) planar[c * frames + done + i] = Result[i][c];
            }
        }

        private void Render(Span<Vector2> output)
        {
            var values = mix._inValues;
            var lead = Math.Round(values.LatencyOffset * TrackPlaybackSystem.OutputFrequency);
            var next = _dspFrame + output.Length * (double)TrackPlaybackSystem.OutputFrequency / _sampleRate * values.Pitch;
            var from = _dspFrame + _latencyPitch * lead;
            var to = next + values.Pitch * lead;
            _dspFrame = next;
            _latencyPitch = values.Pitch;

            var usesHighPass = SetHighPass(ref values, output.Length);
            var usesLowPass = SetLowPass(ref values, output.Length);
            if (!IsReady(from, to, lead, values.Pitch)) values.MusicVolume = 0f;
            _isUnready = false;
            _warp.Hear(values.Hits, from.Frame);
            Read(output, from, to, values);
            _musicVolume = values.MusicVolume;
            SetPresence(output, (float)(Math.Abs(values.Pitch) / SlowestHeard).Clamp01(), startsAt: from.Frame);
            Filter(output, usesHighPass, usesLowPass);
            Report(next, to, values.Pitch, output.Length);
        }

        private void Report(DspTime position, DspTime readTo, double pitch, int frames)
        {
            ref var report = ref mix._outValues;
            report.DspFrame = position;
            report.ReachedAt = Clock.RealNow + frames / (double)_sampleRate;
            report.Pitch = pitch;
            report.LastSampledFrame = readTo.Frame + 1;
            if (_isUnready) report.UnreadyBlocks++;
        }

        /// <summary>
        /// Looks as far as the next block may read, so that music which will be missing has faded by then. That block may be
        /// longer than this one, play what is slowed down at its full speed, and warp it.
        /// </summary>
        private bool IsReady(DspTime from, DspTime to, double lead, double pitch)
        {
            var speed = Math.CopySign(Math.Max(Math.Abs(pitch), 1.0), pitch);
            var longest = AudioOutput.BlockFrames * (double)TrackPlaybackSystem.OutputFrequency / _sampleRate;
            var next = (_dspFrame + speed * (longest + lead)).Frame;
            var first = Math.Max(Math.Min(Math.Min(from.Frame, to.Frame), next), 0) / TrackPlaybackSystem.ChunkSize;
            var last = Math.Max(Math.Max(from.Frame, to.Frame), next) + _warp.Ahead;
            for (var chunk = first; chunk * TrackPlaybackSystem.ChunkSize <= last; chunk++)
                if (!stream.IsLoaded(chunk)) return false;
            return true;
        }

        private void SetPresence(Span<Vector2> output, float target, long startsAt)
        {
            var presence = _presence ?? (startsAt > 0 ? 0f : target);
            _presence = target;
            if (presence.Equals(1f) && target.Equals(1f)) return;
            var step = (target - presence) / output.Length;
            for (var i = 0; i < output.Length; i++) output[i] *= presence + i * step;
        }

        /// <summary>
        /// Spreads the frames between two positions over the output. The source is put together once for many output
        /// frames, in runs that fit into the buffer however fast it goes.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private void Read(Span<Vector2> output, DspTime from, DspTime to, in DspInValues values)
        {
            var volume = _musicVolume ?? values.MusicVolume;
            var distance = (to - from).AsDouble;
            var step = distance / output.Length;
            var atOnce = (int)((MostFramesAtOnce - 4) / Math.Max(Math.Abs(step), 1.0)).Clamp(1.0, output.Length);
            for (var first = 0; first < output.Length; first += atOnce)
            {
                var end = Math.Min(first + atOnce, output.Length);
                var start = from.SubFrame + distance * first / output.Length;
                var lowest = (long)Math.Floor(Math.Min(start, start + (end - 1 - first) * step));
                var source = Source.AsSpan(0, (int)Math.Min((end - 1 - first) * Math.Abs(step) + 4, MostFramesAtOnce));
                SetGain(
                    MathUtils.LerpUnclamped(volume, values.MusicVolume, first / (float)output.Length),
                    MathUtils.LerpUnclamped(volume, values.MusicVolume, end / (float)output.Length), source.Length, step < 0);
                ReadFrames(from.Frame + lowest, source, values);
                for (var i = first; i < end; i++)
                {
                    var at = from.SubFrame + distance * i / output.Length - lowest;
                    var frame = (int)at;
                    output[i] = source[frame] + (source[frame + 1] - source[frame]) * (float)(at - frame);
                }
            }
        }

        /// <summary>A volume that changes moves evenly over the block, so that no step is heard.</summary>
        private void SetGain(float from, float to, int frames, bool isBackwards)
        {
            if (isBackwards) (from, to) = (to, from);
            _gain = from;
            _gainStep = (to - from) / frames;
        }

        /// <summary>Music and one-shot sounds of the frames from the first on.</summary>
        private void ReadFrames(long first, Span<Vector2> frames, in DspInValues values)
        {
            var silent = (int)-first.Clamp(-frames.Length, 0L);
            frames[..silent].Clear();
            _gain += silent * _gainStep;
            for (var at = silent; at < frames.Length;)
            {
                var frame = first + at;
                var chunk = frame / TrackPlaybackSystem.ChunkSize;
                var offset = (int)(frame % TrackPlaybackSystem.ChunkSize);
                var part = frames.Slice(at, Math.Min(frames.Length - at, TrackPlaybackSystem.ChunkSize - offset));
                if (stream.IsLoaded(chunk)) ReadMusic(chunk, offset, part);
                else
                {
                    part.Clear();
                    _isUnready = true;
                }
                stream.AddPreloadedSamples(chunk, frame, part, values.SfxVolume);
                _gain += part.Length * _gainStep;
                at += part.Length;
            }
        }

        private void ReadMusic(long chunk, int offset, Span<Vector2> frames)
        {
            var music = stream.GetFrames(chunk).Slice(offset, frames.Length);
            var first = chunk * TrackPlaybackSystem.ChunkSize + offset;
            if (_warp.IsIdle(first, frames.Length))
                for (var i = 0; i < frames.Length; i++) frames[i] = music[i] * (_gain + i * _gainStep);
            else
                for (var i = 0; i < frames.Length; i++) frames[i] = _warp.Cover(music[i], first + i) * (_gain + i * _gainStep);
        }

        /// <summary>Both filters run on every frame, used or not, so that neither starts with a step.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private void Filter(Span<Vector2> frames, bool usesHighPass, bool usesLowPass)
        {
            var (highPass, lowPass) = (_highPass, _lowPass);
            for (var i = 0; i < frames.Length; i++)
            {
                var high = highPass.Run(frames[i]);
                if (usesHighPass) frames[i] = high;
                var low = lowPass.Run(frames[i]);
                if (usesLowPass) frames[i] = low;
            }
            highPass.Settle();
            lowPass.Settle();
            (_highPass, _lowPass) = (highPass, lowPass);
        }

        /// <summary>A cut-off above everything that is heard leaves nothing of the music.</summary>
        private bool SetHighPass(ref DspInValues values, int frames)
        {
            var cutoff = values.FilterRange.min;
            if (cutoff > MaxCutoff) values.MusicVolume = 0f;
            var isActive = cutoff is > MinCutoff and <= MaxCutoff;
            ClearWhenIdle(ref _highPass, ref _framesWithoutHighPass, isActive, frames);
            _highPass.SetHighPass(cutoff, _sampleRate);
            return isActive;
        }

        /// <summary>0 stands for no filter; any other cut-off below everything that is heard leaves nothing of the music.</summary>
        private bool SetLowPass(ref DspInValues values, int frames)
        {
            var cutoff = values.FilterRange.max;
            if (cutoff != 0 && cutoff < MinCutoff) values.MusicVolume = 0f;
            var isActive = cutoff is >= MinCutoff and < MaxCutoff;
            ClearWhenIdle(ref _lowPass, ref _framesWithoutLowPass, isActive, frames);
            _lowPass.SetLowPass(cutoff, _sampleRate);
            return isActive;
        }

        /// <summary>Once in every second without use, a filter forgets what it heard.</summary>
        private void ClearWhenIdle(ref FilterPair filter, ref long idleFrames, bool isActive, int frames)
        {
            var idleSeconds = idleFrames / _sampleRate;
            idleFrames = isActive ? 0 : idleFrames + frames;
            if (!isActive && idleFrames / _sampleRate != idleSeconds) filter.Clear();
        }
    }
}
