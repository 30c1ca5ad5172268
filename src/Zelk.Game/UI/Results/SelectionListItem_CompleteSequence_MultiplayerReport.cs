namespace ZuMenuPlay.LevelComplete;

/// <summary>Names the winner.</summary>
public sealed class SelectionListItem_CompleteSequence_MultiplayerReport : SelectionListItem_CompleteSequence
{
    private readonly string _title;

    public SelectionListItem_CompleteSequence_MultiplayerReport(SelectionListItem_LevelComplete? parentItem) : base(parentItem)
    {
        var winner = LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(PlayState?.playerIndex ?? 0)?.DisplayName;
        _title = string.Format(TranslationSystem.Instance?.GetTranslationOrKey("MultiplayerWinReportTitleFormat") ?? "{0}", winner);
    }

    public override LevelCompleteStateType CompleteStateType => LevelCompleteStateType.CountUpScore;

    public override string Title => _title;
}
