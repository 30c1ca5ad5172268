namespace Unlocks;

/// <summary>Songs that open one after the other.</summary>
public static class UnlockableTracksTier
{
    /// <summary>The numbers of all songs that are closed at first.</summary>
    public static IReadOnlySet<int> AllUnlockableTracks { get; } = new HashSet<int>();
}
