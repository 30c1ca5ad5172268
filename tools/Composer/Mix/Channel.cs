namespace Composer;

/// <summary>
/// What happens to one instrument between playing and the mix: tone, loudness, width, movement, place.
/// </summary>
public sealed class Channel(Settings s)
{
    private readonly double _level = s["level", -22];
    private readonly double _pan = s["pan", 0];
    private readonly double _width = s["width", 1];
    private readonly double _lowCut = s["lowcut", 20];
    private readonly double _highCut = s["highcut", 20000];
    private readonly double _drive = s["sat", 0];
    private readonly double _chorus = s["chorus", 0];
    private readonly double _wow = s["wow", 0];
    private readonly int _crush = (int)s["crush", 1];
    private readonly double _duck = s["duck", 0];
    private readonly double _bell = s["bell", 1000];
    private readonly float _bellGain = s.Gain("bellgain", 0);

    /// <summary>How much goes to the small room, the hall and the echo.</summary>
    public readonly double Room = s["room", 0] / 100, Hall = s["hall", 0] / 100, Echo = s["echo", 0] / 100;

    /// <summary>Volume in decibels, and two filters to sweep, in octaves below and above the open position.</summary>
    public readonly Lane Volume = new(0), LowPass = new(0), HighPass = new(0), HallSend = new(0), EchoSend = new(0);

    public void Process(StereoBuffer sound, float[] duckCurve)
    {
        if (_wow > 0)
            Bend(sound, 900, _wow * 60, 0.43, _wow * 9, 5.1, 1);
        if (_chorus > 0)
            Bend(sound, 640, 190, 0.6, 0, 0, _chorus * 0.6);
        if (_crush > 1)
            Crush(sound);
        Shape(sound);
        // The same number means the same loudness whatever the instrument: a mix can be written down.
        sound.Scale((float)Pow(10, (_level - Loudness.Measure(sound)) / 20));
        Place(sound, duckCurve);
    }

    private void Shape(StereoBuffer sound)
    {
        Filter lowL = default, lowR = default, highL = default, highR = default, bellL = default, bellR = default;
        lowL.Tune(_highCut, 0);
        lowR.Tune(_highCut, 0);
        highL.Tune(_lowCut, 0);
        highR.Tune(_lowCut, 0);
        bellL.Tune(_bell, 0.4);
        bellR.Tune(_bell, 0.4);
        var push = 1 + _drive * 5;
        for (var i = 0; i < sound.Length; i++)
        {
            double l = sound.Left[i], r = sound.Right[i];
            if (_drive > 0)
            {
                l = Tanh(l * push) / Sqrt(push);
                r = Tanh(r * push) / Sqrt(push);
            }
            if (_highCut < 20000)
            {
                l = lowL.Low(l);
                r = lowR.Low(r);
            }
            if (_lowCut > 20)
            {
                l = highL.High(l);
                r = highR.High(r);
            }
            if (_bellGain != 1)
            {
                l = bellL.Peak(l, _bellGain);
                r = bellR.Peak(r, _bellGain);
            }
            sound.Left[i] = (float)l;
            sound.Right[i] = (float)r;
        }
    }

    private void Place(StereoBuffer sound, float[] duckCurve)
    {
        Filter lowL = default, lowR = default, highL = default, highR = default;
        var panLeft = (float)(Sqrt((1 - _pan) / 2) * 1.41421356);
        var panRight = (float)(Sqrt((1 + _pan) / 2) * 1.41421356);
        var sweeps = LowPass.Moves || HighPass.Moves;
        var volume = 1.0;
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % 64 == 0)
            {
                var time = (double)i / StereoBuffer.Rate;
                volume = Pow(10, Volume.At(time) / 20);
                if (sweeps)
                {
                    var top = 20000 * Pow(2, -LowPass.At(time));
                    var bottom = 20 * Pow(2, HighPass.At(time));
                    lowL.Tune(top, 0.25);
                    lowR.Tune(top, 0.25);
                    highL.Tune(bottom, 0.1);
                    highR.Tune(bottom, 0.1);
                }
            }
            double l = sound.Left[i], r = sound.Right[i];
            if (sweeps)
            {
                l = highL.High(lowL.Low(l));
                r = highR.High(lowR.Low(r));
            }
            double mid = (l + r) / 2, side = (l - r) / 2 * _width;
            var level = volume * (1 - _duck * duckCurve[i]);
            sound.Left[i] = (float)((mid + side) * panLeft * level);
            sound.Right[i] = (float)((mid - side) * panRight * level);
        }
    }

    /// <summary>
    /// Mixes in the sound read from a tape that runs now faster, now slower, each side in its own way.
    /// </summary>
    private static void Bend(StereoBuffer sound, double delay, double depth, double rate, double depth2, double rate2,
        double amount)
    {
        const int Size = 4096;
        var left = new float[Size];
        var right = new float[Size];
        // Who is heard only from the tape would drag behind the others.
        var ahead = amount >= 1 ? (int)delay : 0;
        for (var i = 0; i < sound.Length + ahead; i++)
        {
            left[i % Size] = i < sound.Length ? sound.Left[i] : 0;
            right[i % Size] = i < sound.Length ? sound.Right[i] : 0;
            if (i < ahead)
                continue;
            var time = (double)i / StereoBuffer.Rate;
            var sway = depth * Sin(2 * PI * rate * time) + depth2 * Sin(2 * PI * rate2 * time);
            // A tape bends both sides together, a chorus each side against the other.
            var a = Tap(left, i, delay + sway);
            var b = Tap(right, i, amount >= 1 ? delay + sway : delay + 40 - sway);
            var at = i - ahead;
            sound.Left[at] = (float)(sound.Left[at] * (1 - amount) + a * amount);
            sound.Right[at] = (float)(sound.Right[at] * (1 - amount) + b * amount);
        }

        static double Tap(float[] line, int now, double back)
        {
            var position = now - back + Size * 2;
            var index = (int)position;
            var fraction = position - index;
            return line[index % Size] * (1 - fraction) + line[(index + 1) % Size] * fraction;
        }
    }

    /// <summary>Holds every n-th sample: the grain of early samplers.</summary>
    private void Crush(StereoBuffer sound)
    {
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % _crush == 0)
                continue;
            sound.Left[i] = sound.Left[i - 1];
            sound.Right[i] = sound.Right[i - 1];
        }
    }
}
