/*
 * Sings runs of neighbouring notes as connected phrases, once per take, with the takes detuned and
 * spread across the stereo field. The public Play groups the notes, Articulate turns a phrase into
 * timed mouth positions, and Sing walks through these while it generates samples. In Sing a slower
 * control step glides pitch, resonances and loudness towards their targets; the sample loop then
 * sends a saw and noise through nine resonances in series. All state lives in Sing's locals, so
 * each phrase starts fresh.
 */
namespace Composer;

/// <summary>
/// A singer: a buzzing source and breath through the resonances of a mouth that moves from sound to sound.
/// A note's syllable names its sounds ("r ou d"); its vowel begins exactly on the note, what stands before it comes
/// before.
/// </summary>
public sealed class Voice(Settings s) : Instrument
{
    /// <summary>
    /// Targets are updated every 32 samples, about 0.67 ms. The glide speeds in Sing that are plain
    /// numbers count per control step, so changing this changes how fast the mouth moves.
    /// </summary>
    private const int ControlStep = 32;
    private const int Formants = 9;

    private readonly double _size = s["size", 1];
    private readonly int _takes = (int)s["takes", 2];
    private readonly double _spread = s["spread", 0.6];
    private readonly double _detune = s["detune", 9];
    private readonly double _vibrato = s["vibrato", 0.28];
    private readonly double _vibratoDelay = s["vibdelay", 260] / 1000;
    private readonly double _breath = s["breath", 1];
    private readonly double _shine = s["shine", 0.5];
    private readonly double _glide = s["glide", 55] / 1000;
    private readonly double _robot = s["robot", 0];
    private readonly string _vowel = s["vowel", "ah"];
    private readonly double _attack = s["attack", 25] / 1000;
    private readonly double _release = s["release", 90] / 1000;
    private readonly double _fall = s["fall", 0];

    /// <summary>
    /// A moment lasts until the next one's Time. Level is the loudness aimed for, and 0 means that
    /// the voice lets go.
    /// </summary>
    private readonly record struct Moment(double Time, Phoneme Sound, double Level);

    public override void Play(IReadOnlyList<Note> notes, StereoBuffer into, Lane brightness)
    {
        for (var take = 0; take < _takes; take++)
        {
            // Two takes sit at -spread and +spread, three add one in the centre. A single take is
            // handled apart because the formula would divide by zero.
            var side = _takes == 1 ? 0 : (2.0 * take / (_takes - 1) - 1) * _spread;
            for (var i = 0; i < notes.Count;)
            {
                var last = i;
                // Gaps under 0.09 s, and overlaps, keep a note in the phrase, so pitch and mouth
                // glide across it. This relies on notes sorted by time.
                while (last + 1 < notes.Count && notes[last + 1].Time - (notes[last].Time + notes[last].Length) < 0.09)
                    last++;
                // The seed depends on take and phrase, so the takes don't share the same noise.
                Sing([.. notes.Skip(i).Take(last - i + 1)], into, brightness, (uint)(take * 7919 + i), side, take);
                i = last + 1;
            }
        }
    }

    protected override void Play(Note note, StereoBuffer into, Lane brightness, uint seed) =>
        Sing([note], into, brightness, seed, 0, 0);

    /// <summary>The sounds of a run of notes with the times at which the mouth has reached them.</summary>
    private List<Moment> Articulate(List<Note> notes)
    {
        var moments = new List<Moment>();
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            var sounds = (note.Syllable ?? _vowel).Split(' ').Select(Phoneme.Named).ToList();
            // Each syllable needs a vowel: without one the index is -1 and reading sounds[nucleus]
            // throws.
            var nucleus = sounds.FindIndex(static p => p[0].Vowel);
            var before = sounds.Take(nucleus).SelectMany(static p => p).ToList();
            var after = sounds.Skip(nucleus + 1).SelectMany(static p => p).ToList();
            var vowel = sounds[nucleus];
            // The note gives way where the next one's opening consonants begin, not where the next
            // vowel falls.
            var end = i + 1 < notes.Count ? notes[i + 1].Time - OnsetLength(notes[i + 1]) : note.Time + note.Length;

            // Counts back from the beat: an "r" of 0.085 s before a note at 2 s starts at 1.915 s.
            var at = note.Time - before.Sum(static p => p.Length);
            foreach (var sound in before)
            {
                moments.Add(new Moment(at, sound, note.Velocity));
                at += sound.Length;
            }
            // Endings are sung in the last moment of the note, but never take more than half of it.
            var tail = Min(after.Sum(static p => p.Length), Max(0.02, (end - note.Time) * 0.5));
            // For "r ou d" held 0.5 s as the last note, the "d" takes 0.081 s and the body 0.419
            // s.
            var body = Max(0.03, end - tail - note.Time);
            moments.Add(new Moment(note.Time, vowel[0], note.Velocity));
            // The glide to the second vowel waits until 0.16 s before the body's end, or 55% of a
            // short body. In a body of 0.419 s it comes at 0.259 s.
            if (vowel.Length > 1)
                moments.Add(new Moment(note.Time + Max(body * 0.55, body - 0.16), vowel[1], note.Velocity));
            at = note.Time + body;
            // Squeezes the ending into its tail: at a note length of 0.1 s the 0.081 s of "d" get
            // 0.05 s, a scale of about 0.62.
            var scale = after.Count == 0 ? 0 : tail / after.Sum(static p => p.Length);
            foreach (var sound in after)
            {
                moments.Add(new Moment(at, sound, note.Velocity * 0.9));
                at += sound.Length * scale;
            }
            // The closing moment repeats the last sound at level 0, so that the mouth keeps its
            // shape while the voice fades.
            if (i + 1 == notes.Count)
                moments.Add(new Moment(at, moments[^1].Sound, 0));
        }
        return moments;
    }

    /// <summary>
    /// Must agree with the onset that Articulate lays before the note; otherwise the previous
    /// ending would overlap it or leave a gap.
    /// </summary>
    private double OnsetLength(Note note)
    {
        var total = 0.0;
        foreach (var name in (note.Syllable ?? _vowel).Split(' '))
        {
            var sound = Phoneme.Named(name);
            if (sound[0].Vowel)
                break;
            total += sound.Sum(static p => p.Length);
        }
        return total;
    }

    private void Sing(List<Note> notes, StereoBuffer into, Lane brightness, uint seed, double side, int take)
    {
        var moments = Articulate(notes);
        // An onset that would begin before the buffer is cut; the control step then skips to the
        // moment that is due.
        var first = Max(0, StereoBuffer.Frames(moments[0].Time));
        // The voice fades with a time constant of 0.4 release times, so two release times leave
        // less than 1% of it.
        var last = Min(into.Length, StereoBuffer.Frames(moments[^1].Time + _release * 2));
        var chance = new Noise(seed + 4001);
        var resonances = new Resonance[Formants];
        // One width in Hz per resonance, so the count must match Formants.
        var bandwidths = new double[] { 70, 90, 130, 180, 230, 400, 500, 650, 800 };
        Filter hiss = default, air = default, presence = default;
        air.Tune(6500, 0);
        presence.Tune(2200, 0);
        double phase = 0, voice = 0, breath = 0, friction = 0, drift = 0, pitch = notes[0].Pitch, level = 0;
        double f1 = 0, f2 = 0, f3 = 0, nasal = 0, source = 0;
        // Constant power panning: the centre gives 1 on both sides, a side of 1 gives 0 and 1.414.
        // The root of the takes keeps the total loudness about even as takes are added.
        double left = Sqrt((1 - side) / 2) * 1.414 / Sqrt(_takes), right = Sqrt((1 + side) / 2) * 1.414 / Sqrt(_takes);
        // Spreads the takes evenly around the true pitch: two takes at a detune of 9 lie at -0.045
        // and +0.045.
        var detune = (take - (_takes - 1) / 2.0) * _detune / 100;
        int noteIndex = 0, moment = 0;
        Phoneme? friend = null;
        double step = 0, tilt = 0;
        float[] table = [];

        for (var i = first; i < last; i++)
        {
            if ((i - first) % ControlStep == 0)
            {
                var time = (double)i / StereoBuffer.Rate;
                while (moment + 1 < moments.Count && moments[moment + 1].Time <= time)
                    moment++;
                // The pitch sets off 30 ms early so that its glide has mostly arrived on the beat.
                while (noteIndex + 1 < notes.Count && notes[noteIndex + 1].Time - 0.03 <= time)
                    noteIndex++;
                var now = moments[moment].Sound;
                var note = notes[noteIndex];
                // "h" has the mouth of the vowel that follows.
                var shape = now.F1 == 0 && moment + 1 < moments.Count ? moments[moment + 1].Sound : now;
                // The share of the remaining way covered per control step. A vowel covers half of
                // it in about 8 ms, a stop in about 1 ms.
                var speed = now.Stop ? 0.35 : now.Vowel ? 0.055 : 0.09;
                // At the phrase's first step there is no earlier mouth to glide from, so it jumps
                // straight to the target.
                if (f1 == 0)
                    speed = 1;
                f1 += (shape.F1 - f1) * speed;
                f2 += (shape.F2 - f2) * speed;
                f3 += (shape.F3 - f3) * speed;
                nasal += ((now.Nasal ? 1 : 0) - nasal) * 0.12;

                var alive = moments[moment].Level > 0;
                var quick = now.Stop ? 0.3 : 0.1;
                // When the phrase lets go, the voice fades at the pace of the release setting
                // rather than the faster articulation speed.
                voice += ((alive ? now.Voice : 0) - voice)
                    * (alive ? quick : ControlStep / (_release * 0.4 * StereoBuffer.Rate));
                breath += ((alive ? now.Breath * _breath : 0) - breath) * quick;
                friction += ((alive ? now.Hiss : 0) - friction) * (now.Stop ? 0.7 : 0.12);
                // After the last sound the level holds where it is; voice, breath and friction do
                // the fading.
                level += ((alive ? 0.35 + 0.65 * moments[moment].Level : level) - level)
                    * ControlStep / (_attack * StereoBuffer.Rate);
                // Retunes just when another hissing sound begins. The old tuning stays while
                // friction dies away, so the tail keeps its colour.
                if (now.Hiss > 0 && !ReferenceEquals(friend, now))
                {
                    hiss.Tune(now.HissTone, now.HissWidth);
                    friend = now;
                }

                drift += (chance.Next() * 0.12 - drift) * 0.01;
                // A glide of 0 makes the quotient infinite, and Min turns that into an immediate
                // jump.
                pitch += (note.Pitch - pitch) * Min(1, ControlStep / (_glide * 0.35 * StereoBuffer.Rate));
                if (_robot > 0)
                    pitch = note.Pitch;
                var since = time - note.Time;
                // Vibrato waits for its delay, then grows to full depth in a third of a second.
                // Each take sways at its own rate and phase, so they don't move in step.
                var sway = since > _vibratoDelay ? Min(1, (since - _vibratoDelay) * 3) * _vibrato
                    * Sin(2 * PI * (5.3 + 0.2 * take) * time + take) : 0;
                // Lowers the pitch steadily over the note, by the full fall setting at its end.
                var sink = since > 0 ? _fall * Min(1, since / Max(0.05, note.Length)) : 0;
                step = Note.Frequency(pitch + detune + drift + sway - sink) / StereoBuffer.Rate;
                // High notes open the mouth: the lowest resonance never lies below the tone.
                var open = Max(f1 * _size, step * StereoBuffer.Rate * 1.02);
                table = WaveTable.Saw.For(step * StereoBuffer.Rate);
                // The coefficient of the low-pass on the source: shine, brightness and a louder
                // level make it smaller and so let more of the upper harmonics through.
                tilt = Exp(-2 * PI * (1700 + 2600 * _shine + 1500 * brightness.At(time))
                    * (0.5 + level) / StereoBuffer.Rate);
                // Nasal sounds widen the three lowest resonances, which makes their peaks flatter.
                resonances[0].Tune(open, bandwidths[0] + nasal * 60);
                resonances[1].Tune(f2 * _size, bandwidths[1] + nasal * 100);
                resonances[2].Tune(f3 * _size, bandwidths[2] + nasal * 100);
                resonances[3].Tune(3900 * _size, bandwidths[3]);
                resonances[4].Tune(4800 * _size, bandwidths[4]);
                for (var n = 5; n < Formants; n++)
                    resonances[n].Tune((5900 + (n - 5) * 1250) * _size, bandwidths[n]);
            }

            phase += step;
            if (phase >= 1)
                phase -= 1;
            // The glottis opens slowly and shuts at once: a falling saw tooth, softened.
            double pulse = WaveTable.Read(table, phase);
            // Keeps a share of the last value, a one-pole low-pass.
            source = pulse + (source - pulse) * tilt;
            var noise = chance.Next();
            // Breath noise is stronger in the first 60% of each cycle, so it pulses with the voice
            // instead of lying beside it.
            var excitation = source * voice + noise
                * (breath * 0.35 + voice * 0.012 * _breath * (phase < 0.6 ? 1.6 : 0.4));
            var x = excitation;
            // In series each resonance shapes the output of the one before, so the balance between
            // the peaks follows from their frequencies and widths.
            for (var n = 0; n < Formants; n++)
                x = resonances[n].Next(x);
            x *= 1 - nasal * 0.35;
            x += presence.High(x) * (1 + 4 * _shine);
            x += hiss.Band(noise) * friction * 1.6 + air.High(noise) * voice * 0.012 * _breath;
            x *= level;
            into.Left[i] += (float)(x * left);
            into.Right[i] += (float)(x * right);
        }
    }

    /// <summary>One resonance of the mouth; passes the deepest tones at their own strength.</summary>
    private struct Resonance
    {
        /// <summary>
        /// The last two outputs outlive a retuning, which lets the mouth move without restarting
        /// the ring. Call Tune and Next on the array element itself, as a copy would lose them.
        /// </summary>
        private double _a, _b, _c, _y1, _y2;

        public void Tune(double frequency, double width)
        {
            frequency = Min(frequency, 20000);
            // With r = Exp(-PI * width / Rate) this is -r * r, and _b is 2 * r times the cosine.
            // Any positive width keeps r below 1, so the ringing dies out.
            _c = -Exp(-2 * PI * width / StereoBuffer.Rate);
            _b = 2 * Exp(-PI * width / StereoBuffer.Rate) * Cos(2 * PI * frequency / StereoBuffer.Rate);
            // Makes the gain at 0 Hz exactly 1, so nine resonances in a row don't raise or lower
            // the deepest tones.
            _a = 1 - _b - _c;
        }

        public double Next(double x)
        {
            var y = _a * x + _b * _y1 + _c * _y2;
            _y2 = _y1;
            return _y1 = y;
        }
    }
}
