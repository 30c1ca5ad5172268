/*
 * Joins two saved texts of one song into one, without touching storage. Merge parses each text
 * into an object of its own, MergeIn takes the second into the first field by field, and the first
 * becomes text again. Results are matched by chart version through Versioned.For, so those of
 * different versions stay apart.
 */
namespace Zelk.Gameplay;

/// <summary>Who has played on two devices apart keeps what they did on either.</summary>
public sealed partial class TrackInfoPlayerStats
{
    /// <summary>Of the keys under which songs keep their texts.</summary>
    public const string KeyEnding = "_Stats";

    /// <summary>Bound to no storage.</summary>
    private TrackInfoPlayerStats() => _key = "";

    /// <summary>One text for what two saves know of a song.</summary>
    /// <param name="preferTheirs">Where it is no result that differs.</param>
    public static string? Merge(string? mine, string? theirs, bool preferTheirs)
    {
        if (mine == theirs) return mine;
        var (first, second) = (new TrackInfoPlayerStats(), new TrackInfoPlayerStats());
        // The preferred save goes first, since MergeIn keeps the first one's value where nothing
        // is compared: fav, an old performance that has text, and unknown members.
        first.Parse((preferTheirs ? theirs : mine) ?? "");
        second.Parse((preferTheirs ? mine : theirs) ?? "");
        first.MergeIn(second);
        return first.ToText();
    }

    private void MergeIn(TrackInfoPlayerStats other)
    {
        Merge(ref scores, other.scores, MergeValues);
        Merge(ref streaks, other.streaks, MergeValues);
        // The larger count, not the sum, as both saves can hold the same plays: 3 and 5 tries give
        // 5, and merging again changes nothing.
        Merge(ref tries, other.tries, TakeLarger);
        Merge(ref wins, other.wins, TakeLarger);
        Merge(ref fails, other.fails, TakeLarger);
        Merge(ref hist, other.hist, MergeHistories);
        Merge(ref performances, other.performances, static (ref mine, theirs) =>
        {
            if (mine.v.IsNullOrEmpty()) mine = theirs;
        });
        bExp = Math.Max(bExp, other.bExp);
        lptcc = Math.Max(lptcc, other.lptcc);
        foreach (var (name, value) in other._unknownMembers) _unknownMembers.TryAdd(name, value);
    }

    private delegate void Join<T>(ref T mine, T theirs);

    private static void Merge<T>(ref T[] mine, T[] theirs, Join<T> join)
    {
        if (mine.Length < theirs.Length) Array.Resize(ref mine, theirs.Length);
        for (var i = 0; i < theirs.Length; i++) join(ref mine[i], theirs[i]);
    }

    private static void TakeLarger(ref int mine, int theirs) => mine = Math.Max(mine, theirs);

    private static void MergeValues(ref Versioned<int> mine, Versioned<int> theirs)
    {
        // A 0 is passed over because Raise would make room for its version. With 500 on version 2
        // here and 400 on version 3 there, 400 stands in front and 500 moves to others.
        if (theirs.v > 0) Raise(ref mine, theirs.v, theirs.c);
        foreach (var other in theirs.others ?? []) Raise(ref mine, other.v, other.c);
    }

    private static void MergeHistories(ref Versioned<History> mine, Versioned<History> theirs)
    {
        if (theirs.v != null) (Versioned<History>.For(ref mine, theirs.c) ??= new History([])).MergeIn(theirs.v.Entries);
        foreach (var other in theirs.others ?? []) MergeHistories(ref mine, other);
    }
}
