/*
 * Counts timing of freestyle sections and coloured notes, under its own keys.
 */
namespace Zelk.Gameplay;

public sealed class TapAccuracyStore : AccuracyStore<TapAccuracyStore>
{
    public override string KeyPrefix => "Stat.Notes.Accuracy.Taps";
}
