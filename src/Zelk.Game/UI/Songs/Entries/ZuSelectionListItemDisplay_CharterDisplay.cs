namespace ZuMenuPlay.TrackMenus;

/// <summary>Names who wrote the chart, where that is worth knowing: of players' own songs, and of the hardest.</summary>
public sealed class ZuSelectionListItemDisplay_CharterDisplay : ZuSelectionListItemDisplay
{
    public TranslatedText? charter;

    public override bool TemplateValidForItem(ItemWithContext item) =>
        item.GetMetadata() is { } track && !track.ShouldDisplayAsLocked() &&
        (track.IsCustom || item.GetTrackDifficulty(returnClosest: true) > TrackData.DifficultyType.Zu);

    public override void Setup() => charter.SetStringParam(Item.GetMetadata()?.TrackInfoMetadata?.charter);
}
