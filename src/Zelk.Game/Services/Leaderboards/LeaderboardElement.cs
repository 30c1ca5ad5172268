/*
 * Shows one entry of a leaderboard result as a row of name, place, score, rank and streak. The
 * item holds the whole result, and its context value is the index of the entry. Setup fills the
 * texts and remembers the entry; OnUpdate compares it with the current one and calls Setup again
 * when they differ.
 */
namespace Zelk.Services;

/// <summary>A row of a leaderboard.</summary>
public sealed class LeaderboardElement : ZuSelectionListItemDisplay
{
    public SdfText? playerNameText, scoreText, placeText, rankText;

    /// <summary>The longest streak of the play.</summary>
    public TranslatedText? streakText;
    public SceneObject? enableForMainPlayer;

    /// <summary>Stays empty without a service that knows pictures of players.</summary>
    public SocialPlayerComponent? profileImage;

    /// <summary>
    /// A copy of the entry that the texts were made from, as LeaderboardEntry is a struct.
    /// </summary>
    [NotStored] private LeaderboardResult.LeaderboardEntry? _shown;

    /// <summary>
    /// A missing context value becomes -1, which is no valid index; an item of another kind gives
    /// an empty entry.
    /// </summary>
    private LeaderboardResult.LeaderboardEntry Entry =>
        (Item.item as ZelkLeaderboardResult)?.leaderboardEntries.GetElementOrDefault(Item.contextValue ?? -1) ?? default;

    /// <summary>
    /// Rows use context values from 0 on as indexes. LeaderboardStatusDisplayElement goes by the
    /// values of GetContextForState instead.
    /// </summary>
    public override bool TemplateValidForItem(ItemWithContext item) => item is { item: ZelkLeaderboardResult, contextValue: >= 0 };

    public override void Setup()
    {
        var entry = Entry;
        _shown = entry;
        enableForMainPlayer.SetActiveIfNeeded(entry.IsCurrentPlayer);
        profileImage.Alive()?.SetUserHandle(entry.ProviderUserHandle);
        SetText(playerNameText, GetName(entry));
        SetText(placeText, StringUtils.GetTextForNumberBelow1000(entry.Position));
        var result = Item.item as TrackLeaderboardResult;
        SetText(scoreText, GetScore(entry, result));
        // Only the result of a single track has a chart to rank by. Other tables leave the rank
        // empty, and a dash stands for a chart that yields none.
        SetText(rankText, result == null ? "" : GetRank(entry, result.trackDataMetadata) is { Length: > 0 } rank ? rank : "-");
        streakText.SetIntParam((entry.MetaDataObj as LeaderboardSubmissionMetaData)?.streak ?? 0);
    }

    /// <summary>
    /// With rich text off, tags in a player's name show as plain letters and can't change the look
    /// of the row.
    /// </summary>
    protected override void OnCreated()
    {
        // Names come from outside.
        if (playerNameText.IsAlive()) playerNameText.RichText = false;
    }

    /// <summary>A table may have come anew, with other scores in the same places.</summary>
    protected override void OnUpdate()
    {
        // The record struct compares all its fields, but arrays only by reference. New metadata
        // with the same numbers therefore sets the row up again too.
        if (Item.item != null && _shown != Entry) Setup();
    }

    private static string GetName(in LeaderboardResult.LeaderboardEntry entry)
    {
        if (entry.DisplayName is { Length: > 0 } name) return name;
        // The player's own row can still take a name from the service manager; other rows without
        // a name are anonymous.
        return entry.IsCurrentPlayer && PlayerServiceManager.Instance is { } manager ? manager.GetDisplayName() : Strings.AnonymousPlayer.Translation;
    }

    private static string GetScore(in LeaderboardResult.LeaderboardEntry entry, TrackLeaderboardResult? result)
    {
        var score = entry.DisplayValue.ToString("n0", App.PlayerCulture);
        var tieBreaker = TrackLeaderboardResult.GetTieBreaker(entry);
        // The tiebreaker shows only where it explains an order: two rows with 950,000 points show
        // it if it is above 0, a lone one does not. Without a track result the comparison with
        // null is false.
        var isShared = result?.UniqueDisplayScoreCounts.GetValueOrDefault(entry.DisplayValue) > 1;
        return isShared && tieBreaker > 0 ? $"<size=75%> ({tieBreaker})</size> {score}" : score;
    }

    /// <summary>A play that failed has a cross, whatever its score.</summary>
    private static string GetRank(in LeaderboardResult.LeaderboardEntry entry, TrackDataMetadata chart)
    {
        var about = entry.MetaDataObj as LeaderboardSubmissionMetaData;
        // The order matters: a failed play gets its cross before its score is looked at, and a
        // full score comes before ordinary ranks. Without metadata neither the cross nor the FC
        // mark can appear.
        if (about is { health: < 1 }) return "<size=70%>X</size>";
        if (entry.DisplayValue >= chart.MaxScore) return "<size=75%>PFC</size>";
        var rank = chart.GetRankCalculatedFromScore(entry.DisplayValue);
        return about?.fullComboState > FullComboState.None ? $"{rank} <size=70%>(FC)</size>" : rank;
    }

    private static void SetText(SdfText? text, string value)
    {
        if (text.IsAlive()) text.Text = value;
    }
}
