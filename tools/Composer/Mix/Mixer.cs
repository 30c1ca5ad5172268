namespace Composer;

/// <summary>Plays all tracks of a song into one sound.</summary>
public static class Mixer
{
    private static readonly Lane Silent = new(0);

    public static StereoBuffer Render(Song song)
    {
        var mix = Mix(song);
        var isLoop = song.Header.ContainsKey("loop");
        if (isLoop)
            mix = Loop(mix, StereoBuffer.Frames(song.End), StereoBuffer.Frames(song.Sections[0].BeatLength * 4));
        else
            Fade(mix, StereoBuffer.Frames(song.End), mix.Length);
        Master.Process(mix, Value(song, "loudness", -14), Value(song, "ceiling", Master.UsualCeiling));
        return isLoop ? mix : WithoutSilence(mix, StereoBuffer.Frames(song.End));
    }

    /// <summary>Ends when nothing is heard any more, so that nobody waits for the end of a song that is over.</summary>
    private static StereoBuffer WithoutSilence(StereoBuffer sound, int shortest)
    {
        const float Heard = 0.004f;
        var end = sound.Length;
        while (end > shortest && Max(Abs(sound.Left[end - 1]), Abs(sound.Right[end - 1])) < Heard)
            end--;
        end = Min(sound.Length, end + StereoBuffer.Rate / 4);
        Fade(sound, end - StereoBuffer.Rate / 4, end);
        return sound.Cut(0, end);
    }

    /// <summary>The sum of all tracks and rooms, before it becomes a record.</summary>
    public static StereoBuffer Mix(Song song)
    {
        var length = StereoBuffer.Frames(song.End + song.Tail);
        var duck = DuckCurve(song, length);
        var mix = new StereoBuffer(length);
        var room = new StereoBuffer(length);
        var hall = new StereoBuffer(length);
        var repeats = new StereoBuffer(length);
        var drums = new StereoBuffer(length);
        var beat = song.Sections[0].StepLength * song.Sections[0].BeatSteps;
        var struck = PlayedByHands(song);
        // Always summed in the same order, so that a song that did not change is written as it was.
        foreach (var pair in song.Tracks.Chunk(2))
        {
            var sounds = new StereoBuffer?[pair.Length];
            Parallel.For(0, pair.Length, i => sounds[i] = Play(pair[i], length, beat, duck, struck.Contains(pair[i])));
            foreach (var (track, sound) in pair.Zip(sounds))
            {
                if (sound == null)
                    continue;
                mix.Add(sound, 1);
                if (track.IsDrum)
                    drums.Add(sound, 1);
                Send(sound, room, track.Channel.Room, Silent);
                Send(sound, hall, track.Channel.Hall, track.Channel.HallSend);
                Send(sound, repeats, track.Channel.Echo, track.Channel.EchoSend);
            }
        }

        mix.Add(Press.Process(drums, Value(song, "press", 0.4)), 1);
        var echo = new Echo(beat * Value(song, "echo", 0.75), Value(song, "echofeedback", 0.45)).Process(repeats);
        mix.Add(echo, 1);
        hall.Add(echo, 0.25f);
        mix.Add(new Reverb(Value(song, "room", 0.55), 0.35, 0.003).Process(room), 1);
        mix.Add(new Reverb(Value(song, "hall", 2.4), Value(song, "hallsoft", 0.3), 0.022).Process(hall), 1);
        return mix;
    }

    /// <summary>One track alone; null when it has nothing to play.</summary>
    private static StereoBuffer? Play(Track track, int length, double beat, float[] duck, bool isStruck)
    {
        track.Settings.Set("beat", beat.ToString(CultureInfo.InvariantCulture));
        var instrument = Instrument.Create(track.Kind, track.Settings);
        _ = track.Settings["beat", 0];
        track.Settings.Check($"Track {track.Name}");
        if (track.Notes.Count == 0)
            return null;
        var sound = new StereoBuffer(length);
        instrument.Play(track.Notes, sound, track.Brightness);
        if (isStruck)
            Strike(sound, track.Notes);
        track.Channel.Process(sound, duck);
        return sound;
    }

    /// <summary>What players turn the wheel to, but for voices, which are not struck, and basses, which are felt anyway.</summary>
    private static HashSet<Track> PlayedByHands(Song song) =>
        [.. song.Sections.SelectMany(static s => s.Chart)
            .Where(static p => p.Role is ChartRole.Tune or ChartRole.Run)
            .SelectMany(static p => p.Voices)
            .Where(static t => t.Kind != "voice" && t.Reading != "root")];

    /// <summary>
    /// Lifts the first moment of each note, so that hands hear what they play. The channel sets the whole back to its loudness.
    /// </summary>
    private static void Strike(StereoBuffer sound, List<Note> notes)
    {
        const double Lift = 0.585;
        int rise = StereoBuffer.Frames(0.003), count = StereoBuffer.Frames(0.08);
        var lift = new float[sound.Length];
        foreach (var start in notes.Select(static n => StereoBuffer.Frames(n.Time)))
        {
            for (var i = 0; i < count && start + i < lift.Length; i++)
            {
                var share = Min((double)i / rise, 0.5 + 0.5 * Cos(PI * i / count));
                lift[start + i] = Max(lift[start + i], (float)(Lift * share));
            }
        }
        for (var i = 0; i < sound.Length; i++)
        {
            sound.Left[i] *= 1 + lift[i];
            sound.Right[i] *= 1 + lift[i];
        }
    }

    private static double Value(Song song, string name, double fallback) =>
        song.Header.TryGetValue(name, out var text) ? double.Parse(text, CultureInfo.InvariantCulture) : fallback;

    private static void Send(StereoBuffer from, StereoBuffer to, double amount, Lane more)
    {
        if (amount <= 0 && !more.Moves)
            return;
        var gain = 0f;
        for (var i = 0; i < from.Length; i++)
        {
            if (i % 64 == 0)
                gain = (float)Max(0, amount + more.At((double)i / StereoBuffer.Rate) / 100);
            to.Left[i] += from.Left[i] * gain;
            to.Right[i] += from.Right[i] * gain;
        }
    }

    /// <summary>1 when a kick strikes, back to 0 before the next: instruments that "duck" breathe with it.</summary>
    private static float[] DuckCurve(Song song, int length)
    {
        var curve = new float[length];
        var beat = song.Sections[0].StepLength * 4;
        var count = StereoBuffer.Frames(beat * 0.8);
        foreach (var kick in song.Tracks.Where(static t => t.Pumps).SelectMany(static t => t.Notes))
        {
            var start = StereoBuffer.Frames(kick.Time);
            for (var i = 0; i < count && start + i < length; i++)
            {
                var t = (double)i / count;
                var value = (float)(Min(1, i / 100.0) * (0.5 + 0.5 * Cos(PI * Pow(t, 0.8)))
                    * Min(1, kick.Velocity + 0.2));
                curve[start + i] = Max(curve[start + i], value);
            }
        }
        return curve;
    }

    /// <summary>
    /// What rings on after the end is heard at the start, so that no repeat is noticed. After the end it begins again for a
    /// while, for those who fade from the end into the start.
    /// </summary>
    public static StereoBuffer Loop(StereoBuffer sound, int length, int more)
    {
        var loop = sound.Cut(0, length + more);
        var ring = sound.Cut(length, sound.Length - length);
        for (var i = 0; i < length + more; i++)
        {
            var at = i % length;
            loop.Left[i] = sound.Left[at] + (at < ring.Length ? ring.Left[at] : 0);
            loop.Right[i] = sound.Right[at] + (at < ring.Length ? ring.Right[at] : 0);
        }
        return loop;
    }

    private static void Fade(StereoBuffer sound, int from, int to)
    {
        for (var i = from; i < to; i++)
        {
            var gain = (float)Cos(PI / 2 * (i - from) / (to - from));
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }
}
