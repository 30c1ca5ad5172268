namespace Composer;

/// <summary>A key: the tonic's pitch class and the steps above it.</summary>
public sealed class Scale
{
    private static readonly Dictionary<string, int[]> Modes = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["lydian"] = [0, 2, 4, 6, 7, 9, 11],
        ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
        ["harmonic"] = [0, 2, 3, 5, 7, 8, 11],
    };

    private readonly int[] _steps;

    public readonly int Tonic;

    public Scale(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Tonic = PitchClass(words[0]);
        _steps = Modes.GetValueOrDefault(words.ElementAtOrDefault(1) ?? "major")
            ?? throw new FormatException($"There is no mode in '{text}'.");
    }

    /// <summary>Semitones of a degree above the tonic: 1 is the tonic, 8 the one above.</summary>
    public int Semitones(int degree)
    {
        var index = degree - 1;
        var octave = (int)Floor(index / 7.0);
        return _steps[index - octave * 7] + octave * 12;
    }

    /// <summary>
    /// The number of semitones from a pitch class up to the n-th note of the scale above it (0: itself).
    /// </summary>
    public int Above(int pitchClass, int steps)
    {
        var octaves = steps / 7;
        steps %= 7;
        for (var semitones = 1; steps > 0; semitones++)
        {
            if (_steps.Contains(((pitchClass + semitones - Tonic) % 12 + 12) % 12) && --steps == 0)
                return semitones + octaves * 12;
        }
        return octaves * 12;
    }

    public static int PitchClass(string name)
    {
        var value = "C D EF G A B".IndexOf(char.ToUpperInvariant(name[0]));
        if (value < 0 || name[0] == ' ')
            throw new FormatException($"'{name}' is no note.");
        foreach (var c in name.AsSpan(1))
            value += c switch { '#' => 1, 'b' => -1, _ => throw new FormatException($"'{name}' is no note.") };
        return (value + 12) % 12;
    }
}
