namespace Composer;

/// <summary>What happens to one instrument between playing and the mix: tone, width, movement, place.</summary>
public sealed class Channel(Settings s)
{
    private readonly float _gain = s.Gain("gain", 0);
    private readonly double _pan = s["pan", 0];
    private readonly double _width = s["width", 1];
    private readonly double _lowCut = s["lowcut", 20];
    private readonly double _highCut = s["highcut", 20000];
    private readonly double _drive = s["sat", 0];
    private readonly double _chorus = s["chorus", 0];
    private readonly double _duck = s["duck", 0];
    private readonly double _bell = s["bell", 1000];
    private readonly float _bellGain = s.Gain("bellgain", 0);

    public readonly double Reverb = s["reverb", 0] / 100;
    public readonly double Echo = s["echo", 0] / 100;

    /// <summary>Volume in decibels, and two filters to sweep, in octaves below and above the open position.</summary>
    public readonly Lane Volume = new(0), LowPass = new(0), HighPass = new(0), ReverbSend = new(0), EchoSend = new(0);

    public void Process(StereoBuffer sound, float[] duckCurve)
    {
        Filter lowL = default, lowR = default, highL = default, highR = default, bellL = default, bellR = default;
        lowL.Tune(_highCut, 0);
        lowR.Tune(_highCut, 0);
        highL.Tune(_lowCut, 0);
        highR.Tune(_lowCut, 0);
        bellL.Tune(_bell, 0.4);
        bellR.Tune(_bell, 0.4);
        if (_chorus > 0)
            Chorus(sound);
        var panLeft = (float)(Sqrt((1 - _pan) / 2) * 1.41421356);
        var panRight = (float)(Sqrt((1 + _pan) / 2) * 1.41421356);
        var push = 1 + _drive * 5;
        var moves = LowPass.Moves || HighPass.Moves;
        var volume = 1.0;
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % 64 == 0)
            {
                var time = (double)i / StereoBuffer.Rate;
                volume = _gain * Pow(10, Volume.At(time) / 20);
                if (moves)
                {
                    var top = Min(_highCut, 20000 * Pow(2, -LowPass.At(time)));
                    var bottom = Max(_lowCut, 20 * Pow(2, HighPass.At(time)));
                    lowL.Tune(top, 0.25);
                    lowR.Tune(top, 0.25);
                    highL.Tune(bottom, 0.1);
                    highR.Tune(bottom, 0.1);
                }
            }
            double l = sound.Left[i], r = sound.Right[i];
            if (_drive > 0)
            {
                l = Tanh(l * push) / Sqrt(push);
                r = Tanh(r * push) / Sqrt(push);
            }
            if (_highCut < 20000 || moves)
            {
                l = lowL.Low(l);
                r = lowR.Low(r);
            }
            if (_lowCut > 20 || moves)
            {
                l = highL.High(l);
                r = highR.High(r);
            }
            if (_bellGain != 1)
            {
                l = bellL.Peak(l, _bellGain);
                r = bellR.Peak(r, _bellGain);
            }
            double mid = (l + r) / 2, side = (l - r) / 2 * _width;
            var level = volume * (1 - _duck * duckCurve[i]);
            sound.Left[i] = (float)((mid + side) * panLeft * level);
            sound.Right[i] = (float)((mid - side) * panRight * level);
        }
    }

    private void Chorus(StereoBuffer sound)
    {
        const int Size = 2048;
        var left = new float[Size];
        var right = new float[Size];
        for (var i = 0; i < sound.Length; i++)
        {
            left[i % Size] = sound.Left[i];
            right[i % Size] = sound.Right[i];
            var sway = Sin(2 * PI * 0.6 * i / StereoBuffer.Rate);
            var a = Tap(left, i, 620 + 190 * sway);
            var b = Tap(right, i, 660 - 190 * sway);
            sound.Left[i] = (float)(sound.Left[i] * (1 - _chorus * 0.4) + a * _chorus * 0.6);
            sound.Right[i] = (float)(sound.Right[i] * (1 - _chorus * 0.4) + b * _chorus * 0.6);
        }

        static double Tap(float[] line, int now, double back)
        {
            var position = now - back + Size * 2;
            var index = (int)position;
            var fraction = position - index;
            return line[index % Size] * (1 - fraction) + line[(index + 1) % Size] * fraction;
        }
    }
}
