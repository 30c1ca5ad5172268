/*
 * Lays the tunes of a song and its charts below each other on one grid of steps, so that notes at
 * the same time stand in the same column. For each bar, Print writes a row for each voice of the
 * tune parts and then one for each chart. Tune notes and chart notes are both turned into a start,
 * an end and a sign, and PrintRow sorts these into cells without knowing which they are.
 */
using System.Text;
using Composer.Charting;
using Zelk.Chart;
using ChartNote = Zelk.Chart.Note;

namespace Composer.Measuring;

/// <summary>
/// Prints charts as text, bar by bar below the tunes that they follow: T tap, m match, H hold, S spin, ~ scratch, with colour
/// and column; * is a stroke of the other hand; = what lasts on.
/// </summary>
public sealed class ChartText(Song song)
{
    /// <summary>
    /// Room for a sign such as "Tb+3" and a stroke. A longer cell isn't cut but pushes the rest of
    /// its row to the right.
    /// </summary>
    private const int CellWidth = 5;

    private static readonly string[] Tones = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    public void Print(IReadOnlyList<TrackData> charts)
    {
        foreach (var section in song.Sections)
        {
            for (var bar = 0; bar < section.Bars; bar++)
            {
                Console.WriteLine($"{song.Header["title"]}, {section.Name} {bar + 1}, bar {section.StartBar + bar}");
                foreach (var voice in section.Chart.Where(static p => p.Role == ChartRole.Tune).SelectMany(static p => p.Voices))
                    PrintRow(voice.Name, section, bar, [.. voice.Notes.Select(static n => (n.Time, n.Time + n.Length, NameOf(n)))]);
                foreach (var chart in charts)
                    PrintRow(chart.difficultyType.ToString(), section, bar, SignsOf(chart.Notes));
            }
        }
    }

    /// <summary>
    /// Pitch 60 gives C4: 60 % 12 is 0, and 60 / 12 - 1 is 4. A hard note gets "!".
    /// </summary>
    private static string NameOf(Note note) => Tones[(int)note.Pitch % 12] + ((int)note.Pitch / 12 - 1)
        + (note.IsHard ? "!" : "");

    private static List<(double Time, double End, string Sign)> SignsOf(List<ChartNote> notes)
    {
        var signs = new List<(double Time, double End, string Sign)>();
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            // These get no sign of their own; they only mark how long an earlier note lasts.
            if (note.IsSectionContinuation || note.IsDrumHitExtension)
                continue;
            // The next later note on the same side, strokes apart from the rest. This relies on
            // the notes being in order of time; others at the same tick are passed over.
            var end = notes.FindIndex(i, n => note.IsDrumHit ? n.IsAnyDrumType && n.tick > note.tick
                : !n.IsAnyDrumType && n.tick > note.tick);
            // A stroke lasts only if an extension comes next, a section until the next note that
            // isn't a drum's. Without a later note the length is 0.
            var lasts = end >= 0 && (note.IsDrumHit ? notes[end].IsDrumHitExtension : note.IsSectionStarter);
            signs.Add((note.tick.ToSeconds(), note.tick.ToSeconds() + (lasts ? (notes[end].tick - note.tick).ToSeconds() : 0),
                SignOf(note)));
        }
        return signs;
    }

    private static string SignOf(ChartNote note)
    {
        if (note.IsDrumHit)
            return "*";
        // Spins and scratches have neither colour nor column.
        if (!note.IsColoredNote && !note.IsFreestyleSection)
            return note.IsScratchSection ? "~" : note.SpinDirection > 0 ? "S<" : "S>";
        var kind = note.IsNormalNote ? 'm' : note.IsFreestyleSection ? 'H' : 'T';
        // A tap of colour 0 in column 3 is "Tb+3"; column 0 has no plus or minus.
        return $"{kind}{(note.colorIndex == 0 ? 'b' : 'r')}{note.column:+0;-0;0}";
    }

    private static void PrintRow(string name, Section section, int bar, List<(double Time, double End, string Sign)> signs)
    {
        var row = new StringBuilder($"  {name,-7}");
        for (var step = 0; step < section.BarSteps; step++)
        {
            // A cell reaches half a step to each side, so notes slightly early or late still land
            // on their nearest step. The first cell therefore begins before the bar line.
            var from = section.Start + bar * section.BarLength + (step - 0.5) * section.StepLength;
            var to = from + section.StepLength;
            // The longest sign first, so that a stroke stands behind the note it sounds with, as
            // in "Tb+3*".
            var cell = string.Concat(signs.Where(s => s.Time >= from && s.Time < to).OrderByDescending(static s => s.Sign.Length)
                .Select(static s => s.Sign));
            // Only what lasts through the whole cell counts; a note that ends within it leaves a
            // dot.
            if (cell == "")
                cell = signs.Exists(s => s.Time < from && s.End > to) ? "=" : ".";
            row.Append(step % section.BeatSteps == 0 ? '|' : ' ').Append(cell.PadRight(CellWidth));
        }
        Console.WriteLine(row.ToString().TrimEnd());
    }
}
