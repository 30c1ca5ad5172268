using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// One playing sound effect. The main thread fills a free voice and hands it over; the audio thread plays it and frees
/// it again. In between the main thread only turns its knobs.
/// </summary>
internal sealed class AudioVoice
{
    private enum State { Free, Playing, Stopping }

    private short[] _samples = [];
    private float _unit;
    private int _channels, _frames;
    private double _position;
    private long _startFrame, _endFrame;
    private float _gain;
    private AudioMixerGroup? _group;
    private int _state;

    public float Volume, Pitch;
    public bool Loops;

    public bool IsFree => Volatile.Read(ref _state) == (int)State.Free;

    /// <summary>Counts the sounds it has played: who holds an old number holds nothing.</summary>
    public int Turn { get; private set; }

    /// <summary>The frame of the clip that sounds now.</summary>
    public int Position => (int)_position;

    public void Start(AudioClip clip, int fromFrame, AudioMixerGroup? group, long atOutputFrame)
    {
        Turn++;
        (_samples, _unit, _channels, _frames) = (clip.Samples, clip.Unit, clip.Channels, clip.Frames);
        _position = fromFrame;
        (_startFrame, _endFrame) = (atOutputFrame, long.MaxValue);
        _group = group;
        // In the middle of a sound it begins softly. A loop has no beginning.
        _gain = Loops || fromFrame > 0 ? 0f : TargetGain;
        Volatile.Write(ref _state, (int)State.Playing);
    }

    public void Stop() => Interlocked.CompareExchange(ref _state, (int)State.Stopping, (int)State.Playing);

    public void StopAt(long outputFrame) => Volatile.Write(ref _endFrame, outputFrame);

    /// <summary>Audio thread.</summary>
    public void AddTo(Span<float> sum, int frames, long blockStart)
    {
        if (blockStart >= Volatile.Read(ref _endFrame)) Stop();
        var state = Volatile.Read(ref _state);
        if (state == (int)State.Free) return;
        var skipped = (int)Numbers.Clamp(_startFrame - blockStart, 0L, frames);
        var target = state == (int)State.Stopping ? 0f : TargetGain;
        var goesOn = Mix(sum[skipped..frames], sum[(frames + skipped)..], target);
        if (!goesOn || state == (int)State.Stopping) Volatile.Write(ref _state, (int)State.Free);
    }

    private float TargetGain => Volume * (_group?.Gain ?? 1f) * AudioOutput.ListenerVolume;

    /// <summary>Moves the gain to the target over the block, so that no step is heard. False at the end of the clip.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool Mix(Span<float> left, Span<float> right, float targetGain)
    {
        if (left.Length == 0) return true;
        var gainStep = (targetGain - _gain) / left.Length;
        for (var i = 0; i < left.Length; i++)
        {
            if (!(_position < _frames && _position >= 0.0))
            {
                if (!Loops || _frames == 0) return false;
                _position -= Math.Floor(_position / _frames) * _frames;
            }
            var frame = (int)_position;
            var next = frame + 1 < _frames ? frame + 1 : Loops ? 0 : frame;
            var fraction = (float)(_position - frame);
            _gain += gainStep;
            var gain = _gain * _unit;
            left[i] += Sample(frame, next, fraction, 0) * gain;
            right[i] += Sample(frame, next, fraction, _channels - 1 < 1 ? 0 : 1) * gain;
            _position += Pitch;
        }
        _gain = targetGain;
        return Loops || _position < _frames;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private float Sample(int frame, int next, float fraction, int channel)
    {
        float here = _samples[frame * _channels + channel];
        return here + (_samples[next * _channels + channel] - here) * fraction;
    }
}
