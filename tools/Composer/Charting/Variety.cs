namespace Composer.Charting;

/// <summary>
/// Beginners get few notes, and those lie on the same beats in bar after bar. Where one rhythm would go on for too long, a
/// bar plays something else of its tune.
/// </summary>
/// <param name="gap">Seconds between two notes where the music is fullest.</param>
public sealed class Variety(Song song, double gap)
{
    /// <summary>So many bars in a row may have the same rhythm, if their tune has another.</summary>
    private const int Most = 3;

    private const double Rounding = 0.001;

    /// <summary>What lies as close as this is one stroke, in seconds.</summary>
    private const double Together = 0.04;

    public void Bring(List<Moment> wheel, IReadOnlyCollection<Moment> tunes)
    {
        foreach (var section in song.Sections)
        {
            // A chorus that comes again changes where it did before.
            var (last, run) = ("", 0);
            for (var bar = 0; bar < section.Bars; bar++)
            {
                var (start, end) = (section.Start + bar * section.BarLength, section.Start + (bar + 1) * section.BarLength);
                var rhythm = Rhythm();
                if (rhythm != "" && rhythm == last && run >= Most && Change(wheel, [.. tunes.Where(IsInBar)]))
                    rhythm = Rhythm();
                run = rhythm == last ? run + 1 : 1;
                last = rhythm;

                bool IsInBar(Moment m) => m.Time >= start - Rounding && m.Time < end - Rounding;
                string Rhythm() => string.Join(' ', wheel.Where(IsInBar).Select(m => (int)Round((m.Time - start) / section.StepLength)));
            }
        }
    }

    /// <summary>Adds a note, or moves one that nobody leans on.</summary>
    private bool Change(List<Moment> wheel, List<Moment> bar)
    {
        var unheeded = bar.Where(m => !wheel.Exists(other => Abs(other.Time - m.Time) < Together));
        foreach (var moment in unheeded.OrderByDescending(static m => m.Strength).ThenByDescending(static m => m.Velocity))
        {
            var near = wheel.FindAll(other => Abs(other.Time - moment.Time) < gap);
            if (near.Count > 1 || near.Exists(other => other.IsAccent || other.IsMove || other.Strength == 4))
                continue;
            wheel.RemoveAll(near.Contains);
            wheel.Add(moment);
            wheel.Sort(static (a, b) => a.Time.CompareTo(b.Time));
            return true;
        }
        return false;
    }
}
