namespace Composer;

/// <summary>A chord by its usual name: "Am7", "F/A", "Gsus4".</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7, 12], ["dim"] = [0, 3, 6], ["aug"] = [0, 4, 8],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["mmaj7"] = [0, 3, 7, 11],
        ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["7sus4"] = [0, 5, 7, 10],
        ["add9"] = [0, 4, 7, 14], ["madd9"] = [0, 3, 7, 14],
        ["9"] = [0, 4, 7, 10, 14], ["m9"] = [0, 3, 7, 10, 14], ["maj9"] = [0, 4, 7, 11, 14],
        ["m11"] = [0, 3, 7, 10, 17], ["maj7#11"] = [0, 4, 7, 11, 18], ["6/9"] = [0, 4, 7, 9, 14],
        ["7b9"] = [0, 4, 7, 10, 13], ["13"] = [0, 4, 10, 14, 21],
    };

    public readonly int Root;
    public readonly int Bass;

    /// <summary>Semitones above the root.</summary>
    public readonly int[] Intervals;

    public Chord(string name)
    {
        var length = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        Root = Scale.PitchClass(name[..length]);
        Bass = Root;
        var kind = name[length..];
        if (!Kinds.TryGetValue(kind, out var intervals))
        {
            var slash = kind.LastIndexOf('/');
            if (slash < 0 || !Kinds.TryGetValue(kind[..slash], out intervals))
                throw new FormatException($"'{name}' is no chord.");
            Bass = Scale.PitchClass(kind[(slash + 1)..]);
        }
        Intervals = intervals;
    }

    /// <summary>Whether all notes of another chord belong to this one, too: Am to Am7, but not Asus4 to A.</summary>
    public bool Contains(Chord other) =>
        Bass == other.Bass && other.Intervals.All(i => Intervals.Any(own => (Root + own - other.Root - i) % 12 == 0));

    /// <summary>Semitones above the root for a degree counted from it: 1, 3, 5, 7 are the chord's own notes.</summary>
    public int Degree(int degree, Scale scale)
    {
        var octave = (degree - 1) / 7;
        var own = ((degree - 1) % 7) switch
        {
            0 => 0,
            2 => Intervals.FirstOrDefault(static i => i is 3 or 4, -1),
            4 => Intervals.FirstOrDefault(static i => i is 6 or 7 or 8, -1),
            6 => Intervals.FirstOrDefault(static i => i is 10 or 11, -1),
            _ => -1,
        };
        return octave * 12 + (own >= 0 ? own : scale.Above(Root, (degree - 1) % 7));
    }

    /// <summary>
    /// The chord's notes near a centre, arranged so that they move as little as possible from the ones before.
    /// </summary>
    public int[] Voice(int[]? previous, int center)
    {
        int[]? best = null;
        var bestCost = double.MaxValue;
        var classes = Intervals.Select(i => (Root + i) % 12).Distinct().ToArray();
        for (var first = 0; first < classes.Length; first++)
        {
            for (var octave = -2; octave <= 1; octave++)
            {
                var notes = new int[classes.Length];
                var at = (center / 12 + octave) * 12 + classes[first];
                for (var i = 0; i < notes.Length; i++)
                {
                    var next = classes[(first + i) % classes.Length];
                    while (i > 0 && (at % 12 != next || at <= notes[i - 1]))
                        at++;
                    notes[i] = at;
                }
                var cost = Cost(notes, previous, center);
                if (cost < bestCost)
                    (best, bestCost) = (notes, cost);
            }
        }
        return best!;
    }

    private static double Cost(int[] notes, int[]? previous, int center)
    {
        var cost = Abs(notes.Average() - center) * (previous == null ? 3 : 0.6);
        // Seconds at the bottom of a chord sound muddy.
        if (notes[1] - notes[0] < 3)
            cost += 4;
        if (previous == null)
            return cost;
        foreach (var note in notes)
            cost += previous.Min(p => Abs(p - note));
        return cost + Abs(notes[^1] - previous[^1]) * 0.5;
    }
}
