/*
 * Counts the songs a list shows; null or dead gives 0.
 */
namespace Zelk.Chart;

public static class TrackListHelpers
{
    public static int FilteredCount(this TrackList? list) => list.Alive()?.Handles.Count ?? 0;
}
