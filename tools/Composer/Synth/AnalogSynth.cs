/*
 * Renders one note at a time by adding it to the buffer: detuned voices, a sub tone and noise are
 * summed, filtered, overdriven if asked, then scaled by the loudness envelope and the velocity.
 * Pitch, wave tables and filter tuning are worked out at every sixteenth sample and hold in
 * between, while envelopes and phases move with each sample. Settings are read as the instrument
 * is made, which also marks their names as known to Settings.Check. The note's seed fixes random
 * phases and noise, so a repeated render comes out the same.
 */
namespace Composer;

/// <summary>Detuned oscillators through a filter with an envelope: basses, leads, pads, plucks, stabs.</summary>
public sealed class AnalogSynth(Settings s) : Instrument
{
    /// <summary>
    /// In samples. A larger step saves work but moves pitch and cutoff in coarser stairs;
    /// bendFactor is derived from it, so the bend keeps its time.
    /// </summary>
    private const int ControlStep = 16;

    private readonly WaveTable _wave = WaveTable.Named(s["wave", "saw"]);
    private readonly WaveTable _second = WaveTable.Named(s["wave2", "square"]);
    private readonly double _secondLevel = s["mix2", 0];
    private readonly double _secondInterval = s["tune2", 0];
    private readonly WaveTable _subWave = WaveTable.Named(s["subwave", "sine"]);
    private readonly double _subLevel = s["sub", 0];
    private readonly double _noiseLevel = s["noise", 0];
    private readonly int _voices = (int)s["voices", 1];
    private readonly double _detune = s["detune", 12];
    private readonly double _spread = s["spread", 0.8];
    private readonly double _attack = s["attack", 3] / 1000;
    private readonly double _decay = s["decay", 400] / 1000;
    private readonly double _sustain = s["sustain", 0.7];
    private readonly double _release = s["release", 150] / 1000;
    /// <summary>
    /// In hertz, for pitch 60 and velocity 0.75 with sweep, brightness and wobble at zero; all of
    /// these shift it by octaves.
    /// </summary>
    private readonly double _cutoff = s["cutoff", 8000];
    private readonly double _track = s["track", 0.4];
    private readonly double _resonance = s["res", 0.15];
    private readonly bool _steep = s["steep", 0] > 0;
    private readonly double _sweep = s["env", 0];
    private readonly double _sweepAttack = s["fattack", 1] / 1000;
    private readonly double _sweepDecay = s["fdecay", 300] / 1000;
    private readonly double _sweepSustain = s["fsustain", 0];
    private readonly double _touch = s["touch", 1];
    private readonly double _drive = s["drive", 0];
    private readonly double _vibrato = s["vibrato", 0];
    private readonly double _vibratoRate = s["vibrate", 5.6];
    private readonly double _vibratoDelay = s["vibdelay", 250] / 1000;
    private readonly double _wobble = s["wobble", 0];
    /// <summary>
    /// Turns per second, from turns per beat and the beat in seconds: 2 / 0.5 gives 4.
    /// </summary>
    private readonly double _wobbleRate = s["wobrate", 2] / s["beat", 0.5];
    private readonly double _wobbleShape = s["wobshape", 1];
    private readonly double _glide = s["glide", 60] / 1000;
    private readonly double _bend = s["bend", 0];
    private readonly double _bendTime = s["bendtime", 40] / 1000;

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed)
    {
        var chance = new Noise(seed + 77);
        Span<double> phase = stackalloc double[_voices];
        Span<double> ratio = stackalloc double[_voices];
        Span<float> left = stackalloc float[_voices];
        Span<float> right = stackalloc float[_voices];
        Span<double> secondPhase = stackalloc double[_voices];
        for (var v = 0; v < _voices; v++)
        {
            // Runs from -1 to 1 across the voices; a lone voice takes 0, as the division would be
            // by zero.
            var place = _voices == 1 ? 0 : 2.0 * v / (_voices - 1) - 1;
            // A lone voice starts at phase 0, so its notes begin alike; several start scattered,
            // so that their peaks don't pile up.
            phase[v] = _voices == 1 ? 0 : chance.Next() * 0.5 + 0.5;
            secondPhase[v] = chance.Next() * 0.5 + 0.5;
            // Squaring with the sign kept crowds the inner voices round the true pitch: five
            // voices at 12 cents lie at -12, -3, 0, 3 and 12.
            ratio[v] = Pow(2, place * Abs(place) * _detune / 1200);
            // Neighbours in pitch sit on opposite sides, so that both sides sound alike and the sum in mono is whole.
            var side = _voices == 1 ? 0 : (v % 2 == 0 ? 1 : -1) * Abs(place) * _spread;
            // Scattered voices add up in power, not in height, hence the root. The 1.414 below
            // gives a lone centred voice a gain of about 1 on both sides.
            var level = 1 / Sqrt(_voices);
            left[v] = (float)(level * Sqrt((1 - side) / 2) * 1.414);
            right[v] = (float)(level * Sqrt((1 + side) / 2) * 1.414);
        }

        var amp = new Envelope(_attack, _decay, _sustain, _release);
        // The longer release lets the filter close more slowly than the note fades.
        var sweep = new Envelope(_sweepAttack, _sweepDecay, _sweepSustain, _release + _sweepDecay);
        Filter l1 = default, r1 = default, l2 = default, r2 = default;
        var start = StereoBuffer.Frames(note.Time);
        var held = StereoBuffer.Frames(note.Length);
        var subPhase = 0.0;
        var bendFactor = Exp(-1 / (_bendTime * StereoBuffer.Rate / ControlStep));
        var bend = _bend;
        var velocity = 0.25 + 0.75 * note.Velocity;
        double step = 0, subStep = 0;
        float[] table = [], second = [], sub = [];
        var driveGain = 1 + _drive * 4;

        for (var i = 0; start + i < into.Length; i++)
        {
            var level = amp.Next(i < held);
            // Used only at control steps, but advanced with each sample because Envelope counts
            // its times in samples.
            var opening = sweep.Next(i < held);
            if (i % ControlStep == 0)
            {
                // The hold has to be over as well, since a slow attack also starts near zero.
                if (i > held && level < 0.0005)
                    break;
                var time = (double)i / StereoBuffer.Rate;
                var pitch = note.Pitch + bend;
                bend *= bendFactor;
                // Starts at the pitch of GlideFrom; after _glide seconds e^-4, about 2% of the
                // distance, is left.
                if (note.GlideFrom is { } from)
                    pitch += (from - note.Pitch) * Exp(-4 * time / _glide);
                // Fades in over a quarter of a second: with a delay of 250 ms it is full half a
                // second into the note.
                if (_vibrato > 0 && time > _vibratoDelay)
                    pitch += _vibrato * Min(1, (time - _vibratoDelay) * 4) * Sin(2 * PI * _vibratoRate * time);
                var frequency = Note.Frequency(pitch);
                step = frequency / StereoBuffer.Rate;
                subStep = step / 2;
                table = _wave.For(frequency);
                second = _second.For(frequency * Pow(2, _secondInterval / 12));
                sub = _subWave.For(frequency / 2);
                // A sum of octaves: pitch 72 with a track of 0.4 adds 0.4, velocity 1 with a touch
                // of 1 adds 0.25.
                var octaves = _sweep * opening + brightness.At(note.Time + time) + (note.Velocity - 0.75) * _touch
                    + (note.Pitch - 60) / 12 * _track;
                if (_wobble > 0)
                {
                    // In step with the beat, whenever the note began.
                    var turn = (note.Time + time) * _wobbleRate;
                    // Goes from 0 on the whole turn to 1 halfway through it; a shape above 1
                    // narrows the opening.
                    octaves += _wobble * Pow(0.5 - 0.5 * Cos(2 * PI * (turn - Floor(turn))), _wobbleShape);
                }
                var cutoff = _cutoff * Pow(2, octaves);
                l1.Tune(cutoff, _resonance);
                r1.Tune(cutoff, _resonance);
                if (_steep)
                {
                    // The second pass steepens the slope; its fixed low resonance keeps the peak
                    // set by _resonance from being applied twice.
                    l2.Tune(cutoff, 0.2);
                    r2.Tune(cutoff, 0.2);
                }
            }

            double l = 0, r = 0;
            for (var v = 0; v < _voices; v++)
            {
                double x = WaveTable.Read(table, phase[v]);
                if (_secondLevel > 0)
                {
                    x += _secondLevel * WaveTable.Read(second, secondPhase[v]);
                    // Takes the detuning of the mirrored voice, so the two oscillators of an outer
                    // voice drift apart instead of moving together.
                    secondPhase[v] += step * ratio[_voices - 1 - v] * Pow2(_secondInterval);
                    secondPhase[v] -= (int)secondPhase[v];
                }
                l += x * left[v];
                r += x * right[v];
                phase[v] += step * ratio[v];
                phase[v] -= (int)phase[v];
            }
            if (_subLevel > 0)
            {
                var x = _subLevel * WaveTable.Read(sub, subPhase);
                subPhase += subStep;
                subPhase -= (int)subPhase;
                l += x;
                r += x;
            }
            if (_noiseLevel > 0)
            {
                l += chance.Next() * _noiseLevel;
                r += chance.Next() * _noiseLevel;
            }
            l = l1.Low(l);
            r = r1.Low(r);
            if (_steep)
            {
                l = l2.Low(l);
                r = r2.Low(r);
            }
            if (_drive > 0)
            {
                // Quiet sound grows by the root of the gain while peaks stay below its inverse: a
                // drive of 0.75 gives gain 4, so doubled at most and under 0.5. The envelope comes
                // later, so the grit doesn't thin out as the note fades.
                l = Tanh(l * driveGain) / Sqrt(driveGain);
                r = Tanh(r * driveGain) / Sqrt(driveGain);
            }
            into.Left[start + i] += (float)(l * level * velocity);
            into.Right[start + i] += (float)(r * level * velocity);
        }
    }

    /// <summary>
    /// NaN differs from any number, so the first call computes the factor.
    /// </summary>
    private double _lastInterval = double.NaN, _lastFactor;

    /// <summary>
    /// Turns semitones into a frequency factor. It runs per voice and sample with the same
    /// interval, so the last result is kept.
    /// </summary>
    private double Pow2(double semitones)
    {
        if (semitones != _lastInterval)
            (_lastInterval, _lastFactor) = (semitones, Pow(2, semitones / 12));
        return _lastFactor;
    }
}
