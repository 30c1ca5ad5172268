using Composer.Charting;

namespace Composer.Measuring;

/// <summary>Finds the notes that a tune has played in an earlier part.</summary>
public static class ReturningTunes
{
    /// <summary>A strummed chord is heard a little after its first string.</summary>
    private const double Near = 0.02;

    /// <returns>How many notes a chart asks for again, and how many of them lie as they lay the first time.</returns>
    public static (int All, int Same) Count(Song song, List<PlayedNote> notes)
    {
        var first = new Dictionary<(string Bar, int Step), (Section Section, Place Place)>();
        var (all, same) = (0, 0);
        foreach (var section in song.Sections)
        {
            if (section.Chart.Find(static p => p.Role == ChartRole.Tune)?.Voices[0] is not { } tune)
                continue;
            foreach (var note in notes.Where(n => n.Time >= section.Start - Near && n.Time < section.End - Near
                && tune.Notes.Exists(t => Abs(t.Time - n.Time) < Near)))
            {
                var step = (int)Round((note.Time - section.Start) / section.StepLength);
                var bar = (int)(step / section.BarSteps);
                var key = (Tunes.Describe(tune, section, bar) ?? "", step - (int)(bar * section.BarSteps));
                if (first.TryAdd(key, (section, note.Place)) || first[key].Section == section)
                    continue;
                all++;
                if (note.Place == first[key].Place)
                    same++;
            }
        }
        return (all, same);
    }
}
