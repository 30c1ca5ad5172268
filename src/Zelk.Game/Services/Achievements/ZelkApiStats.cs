namespace Zelk.Services;

/// <summary>What is counted for achievements. Saves and services know the statistics by the names of the fields.</summary>
public sealed class ZelkApiStats : ApiStatStore
{
    // Plays of any kind.
    public static readonly ApiStat tracks_completed = new(nameof(tracks_completed)), tracks_failed = new(nameof(tracks_failed));

    /// <summary>Songs won without losing any health.</summary>
    public static readonly ApiStat clean_complete_normalplus = new(nameof(clean_complete_normalplus));
    public static readonly ApiStat wheel_rotations = new(nameof(wheel_rotations));

    /// <summary>Songs played to whatever end.</summary>
    public static readonly ApiStat complete_or_fail_any = new(nameof(complete_or_fail_any));
    public static readonly ApiStat match_notes = new(nameof(match_notes));
    public static readonly ApiStat perfect_beats = new(nameof(perfect_beats)), perfect_taps = new(nameof(perfect_taps));

    /// <summary>Songs that the game had suggested.</summary>
    public static readonly ApiStat random_plays = new(nameof(random_plays));

    /// <summary>The same note twice in a row, caught with another part of the wheel.</summary>
    public static readonly ApiStat very_metal = new(nameof(very_metal));

    public override IReadOnlyList<ApiStat> Stats { get; } =
    [
        tracks_completed, tracks_failed, clean_complete_normalplus, wheel_rotations, complete_or_fail_any, match_notes, perfect_beats,
        perfect_taps, random_plays, very_metal,
    ];
}
