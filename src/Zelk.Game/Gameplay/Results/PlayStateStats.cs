using System.Runtime.InteropServices;

namespace Zelk.Gameplay;

/// <summary>
/// The summary of one play, as it is stored with its song. Its bytes go into files as they lie here: fields are neither
/// moved nor taken out, new ones only come at the end.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public partial struct PlayStateStats : IComparable<PlayStateStats>
{
    public const int SizeInBytes = 824;
    private const int FullHealth = 600;

    public int lengthInBytes;

    /// <summary>Of the chart: results of another version do not compare.</summary>
    public int compatibility;
    public int finalScore;
    public int maxCombo;
    public PlayStatePerformancePerSection sections;
    public StatsCollection match;

    /// <summary>The starts of holds too.</summary>
    public StatsCollection tap;
    public StatsCollection release;
    public StatsCollection beat;
    public StatsCollection hold;
    public StatsCollection spin;
    public StatsCollection scratch;

    /// <summary>Everything that was judged by its time, and every note that was missed.</summary>
    public StatsCollection allTimed;

    /// <summary>The final score in a play that did not fail.</summary>
    public int scoreAtFailure;

    /// <summary>0 in records from before it was stored, as in the next but one.</summary>
    public ushort healthRemainingPlusOne;
    public byte diedAtSection;
    public byte overbeatCount;

    public readonly int HealthRemaining =>
        healthRemainingPlusOne == 0 ? FullHealth : Math.Min(healthRemainingPlusOne - 1, FullHealth);

    public readonly int? OverbeatCount => overbeatCount == 0 ? null : overbeatCount - 1;

    /// <summary>In seconds, negative for early.</summary>
    public readonly float? AverageTiming => allTimed.AverageTiming;

    public readonly int TieBreakerScore => allTimed.GetStat(NoteTimingAccuracy.PerfectPlus);

    /// <summary>The health ran out, whether or not that ended the play.</summary>
    public readonly bool HasFailed => WentOnAfterFailure || healthRemainingPlusOne == 1;

    /// <summary>It was played to its end all the same.</summary>
    public readonly bool WentOnAfterFailure => scoreAtFailure < finalScore;

    /// <summary>The statistics of a kind of note by the name of their field, in any case.</summary>
    public readonly StatsCollection GetStatCollectionForName(string name)
    {
        return Is(nameof(match)) ? match
            : Is(nameof(tap)) ? tap
            : Is(nameof(release)) ? release
            : Is(nameof(beat)) ? beat
            : Is(nameof(hold)) ? hold
            : Is(nameof(spin)) ? spin
            : Is(nameof(scratch)) ? scratch
            : Is(nameof(allTimed)) ? allTimed
            : default;

        bool Is(string field) => name.Equals(field, StringComparison.OrdinalIgnoreCase);
    }

    public readonly int CompareTo(PlayStateStats other) => finalScore != other.finalScore
        ? finalScore.CompareTo(other.finalScore)
        : TieBreakerScore.CompareTo(other.TieBreakerScore);

    /// <summary>Any text gives a record; what it lacks is 0.</summary>
    public static PlayStateStats Parse(string? text) => StoredRecord.ParseCompressed<PlayStateStats>(text);

    public override readonly string ToString() => StoredRecord.ToCompressedText(this);
}
