/*
 * Reads the text of one phrase into steps timed in sixteenths from its start. The constructor
 * picks the way of writing by the signs used, lets ReadGrid or ReadWords fill Steps and move the
 * position on, then rounds the length up to whole bars. Degrees stay relative; a pitch comes only
 * when a track plays them.
 */
namespace Composer;

/// <summary>
/// A pattern as written, read into steps. Two ways to write: a grid, one sign a step ("X" hard, "x", "o" soft,
/// "=" held on, "." rest, "r" a roll of two, "t" of three), or words: degree, octave marks, length ("5':2 3 - 1,:4").
/// </summary>
public sealed class Phrase
{
    public readonly record struct Step(double At, double Length, int Degree, int Shift, double Velocity, bool Slur);

    public readonly List<Step> Steps = [];

    /// <summary>Length in sixteenths, whole bars.</summary>
    public readonly double Length;

    public Phrase(string text, double barLength)
    {
        var at = 0.0;
        var isGrid = text.All(static c => "Xxo=.rt| \n".Contains(c));
        if (isGrid)
            ReadGrid(text, ref at);
        else
            ReadWords(text, barLength, ref at);
        // In bars of 16, an end at 20 gives 32. The 0.001 keeps a tiny rounding excess from adding
        // a bar.
        Length = Ceiling(at / barLength - 0.001) * barLength;
    }

    private void ReadGrid(string text, ref double at)
    {
        foreach (var c in text)
        {
            if (c is '|' or ' ' or '\n')
                continue;
            // Stretches the last step to the end of this sign, so "X==" lasts 3. A "=" with
            // nothing before it is a rest.
            if (c == '=' && Steps.Count > 0)
                Steps[^1] = Steps[^1] with { Length = at + 1 - Steps[^1].At };
            var count = c switch { 'r' => 2, 't' => 3, 'X' or 'x' or 'o' => 1, _ => 0 };
            for (var i = 0; i < count; i++)
            {
                var velocity = c switch { 'X' => 1, 'o' => 0.42, 'x' => 0.76, _ => 0.5 + 0.12 * i };
                // A roll shares one sign's time: "t" strikes at 0, 1/3 and 2/3, growing from 0.5
                // to 0.74.
                Steps.Add(new Step(at + (double)i / count, 1.0 / count, 1, 0, velocity, false));
            }
            at++;
        }
    }

    private void ReadWords(string text, double barLength, ref double at)
    {
        // A length holds for the words after it until another is given: "1:4 3" makes both 4 long.
        var length = 2.0;
        foreach (var word in text.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if (Abs(at / barLength - Round(at / barLength)) > 0.001)
                    throw new FormatException($"The bar line after {at} steps is not at the end of a bar in: {text}");
                continue;
            }
            var colon = word.IndexOf(':');
            if (colon >= 0)
                length = ReadLength(word[(colon + 1)..].TrimEnd('!', '?', '.'));
            var head = colon >= 0 ? word[..colon] : word.TrimEnd('!', '?', '.');
            // Only the last sign of a word counts here. A "." halves the sounding length below,
            // but the position still moves on by the full one.
            var velocity = word.EndsWith('!') ? 1 : word.EndsWith('?') ? 0.5 : 0.76;
            if (head == "=" && Steps.Count > 0)
            {
                Steps[^1] = Steps[^1] with { Length = at + length - Steps[^1].At };
            }
            else if (head != "-")
            {
                foreach (var note in head.Split('+'))
                    Steps.Add(ReadNote(note, word) with
                    {
                        At = at,
                        Length = word.EndsWith('.') ? length / 2 : length,
                        Velocity = velocity
                    });
            }
            at += length;
        }
    }

    private static double ReadLength(string text)
    {
        var slash = text.IndexOf('/');
        return slash < 0
            ? double.Parse(text, CultureInfo.InvariantCulture)
            : double.Parse(text[..slash], CultureInfo.InvariantCulture) / double.Parse(text[(slash + 1)..],
                CultureInfo.InvariantCulture);
    }

    private static Step ReadNote(string note, string word)
    {
        var slur = note.StartsWith('~');
        var digits = note.TrimStart('~').TrimEnd('\'', ',', '#', 'b');
        if (!int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var degree) || degree < 1)
            throw new FormatException($"'{word}' is no note.");
        var shift = 0;
        // TrimEnd took off no other marks than these four, so what is left over here is "b". "5'#"
        // shifts by 13.
        foreach (var c in note.AsSpan(note.IndexOf(digits, StringComparison.Ordinal) + digits.Length))
            shift += c switch { '\'' => 12, ',' => -12, '#' => 1, _ => -1 };
        return new Step(0, 0, degree, shift, 0, slur);
    }
}
