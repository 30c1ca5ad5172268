/*
 * Builds its title once, in the constructor, so a later change of names or health does not alter
 * it. It reports CountUpScore as its step, just as the item that counts up the score does.
 */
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
        var title = new TranslationReference("MultiplayerWinReportTitleFormat").Formated(GetName(best));
        // The fall of one ends an endless play for all.
        return best is { IsEndless: true } && Array.Find(Track.PlayStates, static play => play.Health <= 0) is { } fallen
            ? $"{title} – {new TranslationReference("Results_Fell").Formated(GetName(fallen))}" : title;
    }

    /// <summary>
    /// Without a play the index falls back to 0, which names the first active player; an index
    /// without a player gives an empty name.
    /// </summary>
    private static string GetName(PlayState? play) =>
        LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(play?.playerIndex ?? 0)?.DisplayName ?? "";
}
