namespace Zelk.UI;

/// <summary>Shows what has a play behind it: a play itself, or a song that was tried at its difficulty.</summary>
public sealed class ZuSelectionListItemDisplay_ActivePlayedTrack : ZuSelectionListItemDisplay
{
    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.item is IPlayStateItem ||
        (item.item is ISelectionTrackItem { Metadata: { } song } &&
            song.GetTrackStats()?.GetTimesAttemptedDifficulty(item.GetTrackDifficulty(returnClosest: true)) > 0);

    public override void Setup()
    {
    }
}
