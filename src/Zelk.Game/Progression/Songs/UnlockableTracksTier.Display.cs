using ActiveUnlockSequence = Unlocks.UnlockableTrackItemHandler.ActiveUnlockSequence;

namespace Unlocks;

/// <summary>How a tier looks while songs of it, or of the one before, are being opened.</summary>
public sealed partial class UnlockableTracksTier
{
    private const float SecondsUntilNextTier = 1f, NextTierSeconds = 0.33f, LastKeySeconds = 0.5f;

    /// <summary>How clearly it is seen that a key would open its songs, from 0 to 1.</summary>
    public float CurrentAvailablilityAmount
    {
        get
        {
            var (hasKeys, running) = (UnlockProgressionConfig.KeyCount > 0, UnlockableTrackItemHandler.ActiveUnlockSequences);
            if (!hasKeys && running.Count == 0) return 0f;
            var amount = IsTierAvailable(tierIndex) ? 1f : 0f;
            if (running.Count == 0 || tierIndex == 0) return amount;
            if (FindOpening(_trackTiers[tierIndex - 1]) is { } opening)
                amount = ((opening.timeSince - SecondsUntilNextTier) / NextTierSeconds).Clamp01();
            return hasKeys ? amount : MathF.Min(amount, (1f - running[^1].timeSince / LastKeySeconds).Clamp01());
        }
    }

    /// <summary>As many rows as its songs need.</summary>
    public override float? GetSize(ZuSelectionListDisplay display) =>
        display.templates.GetFirstElementOrDefault()?.SceneObject.Get<UnlockableTracksTierDisplayHandler>()?.tracksDisplay is { } songs
            ? songs.defaultHeight * CountRows(display, songs)
            : null;

    /// <returns>None when the tier was open before.</returns>
    private static ActiveUnlockSequence? FindOpening(UnlockableTracksTier before)
    {
        ActiveUnlockSequence? first = null;
        foreach (var id in before.trackIds)
        {
            if (Unlocked?.Contains(id) != true) continue;
            if (UnlockableTrackItemHandler.GetActiveSequenceForTrackId(id) is not { } sequence) return null;
            if (first == null || sequence.startedAtTime < first.startedAtTime) first = sequence;
        }
        return first;
    }
}
