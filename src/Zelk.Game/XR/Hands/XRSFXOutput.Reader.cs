namespace Zelk.XR;

public sealed partial class XRSFXOutput
{
    private const int AttackFrames = 1024;

    public ref struct Args
    {
        /// <summary>Silent at first; takes the noise of the pulses.</summary>
        public Span<Vector2> tmp;

        /// <summary>What is there is multiplied by the sound.</summary>
        public Span<Vector2> data;
        public Span<Pulse> pulses;

        /// <summary>That of the first frame of <see cref="data"/>.</summary>
        public int currentPosition;

        /// <summary>How far the whoosh has swung, in radians; its speeds are radians a frame.</summary>
        public double whooshTime;
        public float oldWhooshSpeed, oldWhooshVolume, newWhooshSpeed, newWhooshVolume;
        public float whooshHighFreq, whooshHighAmt;
    }

    /// <summary>Makes one block and answers how far the whoosh has swung at its end.</summary>
    public static double ReaderCallbackNative(Args args)
    {
        foreach (ref var pulse in args.pulses) AddNoise(ref pulse, args.tmp, args.currentPosition);
        var phase = args.whooshTime;
        for (var i = 0; i < args.data.Length; i++)
        {
            var t = i / (float)args.data.Length;
            phase += args.oldWhooshSpeed + t * (args.newWhooshSpeed - args.oldWhooshSpeed);
            var volume = args.oldWhooshVolume + t * (args.newWhooshVolume - args.oldWhooshVolume);
            var whoosh = volume == 0f
                ? 0f
                : volume * ((float)Math.Sin(phase) + Noise((float)(phase * args.whooshHighFreq), 0.5f) * args.whooshHighAmt);
            args.data[i] *= args.tmp[i] + new Vector2(whoosh);
        }
        return phase;
    }

    private static void AddNoise(ref Pulse pulse, Span<Vector2> noise, int position)
    {
        var length = Volatile.Read(ref pulse.length);
        if (length <= 0) return;
        if (pulse.startPosition < 0) pulse.startPosition = position;
        var age = position - pulse.startPosition;
        for (var i = Math.Max(-age, 0); i < noise.Length && age + i < length; i++)
        {
            var j = age + i;
            var envelope = (1f - j / (float)length) * (j / (float)AttackFrames).Clamp01();
            var r = pulse.frequency / AudioOutput.SampleRate * j;
            noise[i] += new Vector2(Noise(pulse.randomPhase, r), Noise(pulse.randomPhase + 1f, r + 1f)) * pulse.amplitude * envelope;
        }
    }

    private static float Noise(float x, float y) => SimplexNoise.Sample(new Vector2(x, y), Vector2.Zero, out _);
}
