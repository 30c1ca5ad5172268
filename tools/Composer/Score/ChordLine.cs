/*
 * Lays a section's chords on a time line counted in steps. The constructor reads the text into one
 * ascending list, which At and Within search by time, so entries must be added in order of time.
 * Without a text the list stays empty, and only asking At for a chord fails.
 */
namespace Composer;

/// <summary>
/// The chords of a section: one a bar, "[F G]" shares a bar, "-" keeps the one before; repeated to its end.
/// </summary>
public sealed class ChordLine
{
    private readonly List<(double At, Chord Chord)> _chords = [];

    public ChordLine(string? text, Section section)
    {
        if (text == null)
            return;
        var bars = text.Replace("[", " [ ").Replace("]", " ] ").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var at = 0.0; at < section.Bars * section.BarSteps;)
        {
            for (var i = 0; i < bars.Length; i++)
            {
                if (bars[i] == "|")
                    continue;
                if (bars[i] == "[")
                {
                    var end = Array.IndexOf(bars, "]", i);
                    // The chords in brackets share one bar evenly: of 16 steps, "[F G]" gives F at
                    // 0 and G at 8.
                    var step = section.BarSteps / (end - i - 1);
                    for (var n = i + 1; n < end; n++)
                        Add(at + (n - i - 1) * step, bars[n]);
                    i = end;
                }
                else
                {
                    Add(at, bars[i]);
                }
                at += section.BarSteps;
            }
        }
    }

    public Chord At(double step)
    {
        if (_chords.Count == 0)
            throw new FormatException("This section needs a line of chords.");
        // The last entry not after the step counts, so "-" needs none of its own. The 0.01
        // forgives rounding.
        return _chords.FindLast(c => c.At <= step + 0.01).Chord;
    }

    /// <summary>The chords that come while a note is held.</summary>
    public IEnumerable<(double At, Chord Chord)> Within(double start, double length) =>
        _chords.Where(c => c.At > start + 0.01 && c.At < start + length - 0.01);

    private void Add(double at, string name)
    {
        if (name != "-")
            _chords.Add((at, new Chord(name)));
    }
}
