/*
 * Counts how well timed releases are hit, under its own keys.
 */
namespace Zelk.Gameplay;

public sealed class ReleasesAccuracyStore : AccuracyStore<ReleasesAccuracyStore>
{
    public override string KeyPrefix => "Stat.Notes.Accuracy.Releases";
}
