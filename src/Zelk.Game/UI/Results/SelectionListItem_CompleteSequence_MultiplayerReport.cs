namespace ZuMenuPlay.LevelComplete;

/// <summary>Names the winner.</summary>
public sealed class SelectionListItem_CompleteSequence_MultiplayerReport : SelectionListItem_CompleteSequence
{
    private readonly string _title;

    public SelectionListItem_CompleteSequence_MultiplayerReport(SelectionListItem_LevelComplete? parentItem) : base(parentItem) =>
        _title = GetTitle(PlayState);

    public override LevelCompleteStateType CompleteStateType => LevelCompleteStateType.CountUpScore;

    public override string Title => _title;

    public static string GetTitle(PlayState? best)
    {
        var winner = LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(best?.playerIndex ?? 0)?.DisplayName;
        return string.Format(TranslationSystem.Instance?.GetTranslationOrKey("MultiplayerWinReportTitleFormat") ?? "{0}", winner);
    }
}
