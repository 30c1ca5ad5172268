namespace Composer;

/// <summary>Turns notes into sound. Reads its settings once, when it is made.</summary>
public abstract class Instrument
{
    private double _middle;

    /// <summary>
    /// Adds the notes to the sound. <paramref name="brightness"/> gives octaves to open the filter by, over time.
    /// </summary>
    public virtual void Play(IReadOnlyList<Note> notes, StereoBuffer into, Lane brightness)
    {
        _middle = notes.Average(static n => n.Pitch);
        for (var i = 0; i < notes.Count; i++)
            Play(notes[i], into, brightness, (uint)i);
    }

    /// <summary>
    /// Where a string or a bar of this pitch lies before the player, from -1 on the left to 1. The middle of what is played is
    /// in front of him.
    /// </summary>
    protected double PlaceOf(Note note) => Clamp((note.Pitch - _middle) / 18, -1, 1);

    protected abstract void Play(Note note, StereoBuffer into, Lane brightness, uint seed);

    public static Instrument Create(string kind, Settings settings) => kind switch
    {
        "synth" => new AnalogSynth(settings),
        "fm" => new FmSynth(settings),
        "pluck" => new Pluck(settings),
        "piano" => new Piano(settings),
        "voice" => new Voice(settings),
        "kick" => new Kick(settings),
        "snare" => new Snare(settings),
        "clap" => new Clap(settings),
        "cymbal" => new Cymbal(settings),
        "tom" => new Tom(settings),
        "sweep" => new Sweep(settings),
        _ => throw new FormatException($"There is no instrument '{kind}'."),
    };
}
