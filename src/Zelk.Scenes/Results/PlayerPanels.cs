using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Places the results of players side by side; in upright windows two in a row, since four could not be read there.</summary>
internal sealed class PlayerPanels : Behaviour
{
    private const float Gap = 10f;

    /// <summary>In upright windows. Crowns stand upon the panels.</summary>
    public const float GapBetweenRows = 22f;

    [NotStored] private (int Players, bool IsUpright) _shown;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        if (!Utils.UpdateValue(ref _shown, (Track.PlayStates.Length, BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive()))) return;
        var (columns, rows) = _shown.IsUpright ? (2, 2) : (Math.Max(_shown.Players, 1), 1);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var panel = (RectTransform)Transform.GetChild(i);
            var (column, row) = (i % columns, i / columns);
            var (aside, above) = (Gap * 0.5f, rows > 1 ? GapBetweenRows * 0.5f : 0f);
            panel.Take(Area.Inside(aside, above, aside, above)
                .Across((float)column / columns, (column + 1f) / columns).Up(1f - (row + 1f) / rows, 1f - (float)row / rows));
        }
    }
}
