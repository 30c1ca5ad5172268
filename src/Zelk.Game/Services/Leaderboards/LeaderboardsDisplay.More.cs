/*
 * Switches the shown result between its first numItems rows and all of them by setting rowLimit to
 * a number or to null, which the result reads when it counts its rows.
 */
namespace Zelk.Services;

/// <summary>The button that shows all rows, or only the first ones.</summary>
public sealed partial class LeaderboardsDisplay
{
    public Sprite? showMoreIcon, showLessIcon;
    public Button? showMoreButton;
    public Image? showMoreGraphic;

    public void ShowMorePressed()
    {
        if (_leaderboardResult is { } shown) shown.rowLimit = shown.rowLimit == null ? numItems : null;
    }

    private void UpdateShowMore()
    {
        if (!showMoreButton.IsAlive()) return;
        // With numItems at 25, a processed table of 25 rows needs no button and one of 26 does.
        var isNeeded = Service != null && numItems != requestSize &&
            _leaderboardResult is { State: LeaderboardResult.RequestState.Processed } shown && shown.leaderboardEntries.Count > numItems;
        showMoreButton.SceneObject.SetActiveIfNeeded(isNeeded);
        if (isNeeded && showMoreGraphic.IsAlive()) showMoreGraphic.Sprite = _leaderboardResult!.rowLimit != null ? showMoreIcon : showLessIcon;
    }
}
