namespace Composer;

/// <summary>One instrument of a song, as its score line describes it, and the notes it gets.</summary>
public sealed class Track(string name, string kind, Settings settings)
{
    public readonly string Name = name;
    public readonly string Kind = kind;
    public readonly Settings Settings = settings;
    public readonly Channel Channel = new(settings);
    public readonly Lane Brightness = new(0);
    public readonly List<Note> Notes = [];

    /// <summary>
    /// How degrees are read: "drum", "chord" (all notes at once), "tone" (the chord's n-th note), "root", "key".
    /// </summary>
    public readonly string Reading =
        settings["notes", kind is "synth" or "fm" or "pluck" or "piano" or "voice" ? "key" : "drum"];

    /// <summary>The lowest note of "root", the centre of "chord" and "tone", the tonic's octave of "key".</summary>
    public readonly int Register = (int)settings["at", 60];

    public readonly bool IsDrum = kind is "kick" or "snare" or "clap" or "tom" or "cymbal";
    public readonly bool Pumps = settings["pump", 0] > 0;
    public readonly double Gate = settings["gate", 0.95];
    public readonly double Strum = settings["strum", 0] / 1000;

    /// <summary>Syllables waiting for the next notes.</summary>
    public readonly Queue<string> Lyrics = new();

    /// <summary>Those that begin in this time.</summary>
    public List<Note> NotesBetween(double start, double end)
    {
        const double Rounding = 0.001;
        return Notes.FindAll(n => n.Time >= start - Rounding && n.Time < end - Rounding);
    }

    public Lane LaneFor(string target) => target switch
    {
        "volume" => Channel.Volume,
        "lowpass" => Channel.LowPass,
        "highpass" => Channel.HighPass,
        "hall" => Channel.HallSend,
        "echo" => Channel.EchoSend,
        "bright" => Brightness,
        _ => throw new FormatException($"Nothing called '{target}' can be moved on {Name}."),
    };
}
