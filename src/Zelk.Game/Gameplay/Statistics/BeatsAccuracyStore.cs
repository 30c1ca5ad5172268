/*
 * Counts how well drum hits are timed, under its own keys.
 */
namespace Zelk.Gameplay;

public sealed class BeatsAccuracyStore : AccuracyStore<BeatsAccuracyStore>
{
    public override string KeyPrefix => "Stat.Notes.Accuracy.Beats";
}
