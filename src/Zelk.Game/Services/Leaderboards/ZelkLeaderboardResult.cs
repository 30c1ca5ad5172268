namespace Zelk.Services;

/// <summary>A leaderboard as one item of a menu's list: a row for each score, or one that says why there are none.</summary>
public class ZelkLeaderboardResult(LeaderboardGameType gameType, string id, int requestSize, LeaderboardRequestType requestType)
    : LeaderboardResult(id, requestSize, requestType), ISelectionListItem, IOrthogonalSelectionListItem
{
    /// <summary>Scores of builds from this one on must match what came with them.</summary>
    public const int buildWhereScoreIsVerified = 139;

    public readonly LeaderboardGameType gameType = gameType;

    /// <summary>So many rows are shown at most; without one all are.</summary>
    public int? rowLimit;

    public string? Title => "";

    public Texture2DAssetReference? DisplayTexture => null;

    public ListDisplayPosition DesiredOrthogonalPosition { get; set; }

    private bool HasOnlyStatus => State is RequestState.Prerequest or RequestState.Pending or RequestState.Failed;

    public ListDisplayPosition GetOrthogonalPosition() => default;

    public void UpdateList(float deltaTime)
    {
    }

    /// <summary>By which the row that tells of a state is known.</summary>
    public int GenericInfoItemValue() => State switch
    {
        RequestState.Prerequest or RequestState.Pending => GetContextForState(RequestState.Pending),
        RequestState.Failed => GetContextForState(RequestState.Failed),
        _ => 0,
    };

    /// <summary>Rows with scores count from 0 up, so these are negative.</summary>
    public static int GetContextForState(RequestState state) => ~(int)state;

    public int GetOrthogonalItemCount() =>
        HasOnlyStatus ? 1 : Math.Min(leaderboardEntries.Count, rowLimit ?? int.MaxValue);

    public ItemWithContext GetItemAtOrthogonalIndex(int item)
    {
        if (HasOnlyStatus) return new ItemWithContext(this, GenericInfoItemValue());
        return (uint)item < (uint)leaderboardEntries.Count ? new ItemWithContext(this, item) : default;
    }

    protected override void OnLeaderboardComplete()
    {
        base.OnLeaderboardComplete();
        AchievementSystem.Instance?.ProcessLeaderboardReceived(this);
    }
}
