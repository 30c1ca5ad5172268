using ZuMenuPlay;

namespace Zelk.Scenes;

/// <summary>Lists what a play has brought, each thing as soon as the bar shows the level that it comes with.</summary>
internal sealed class WonRewards : Behaviour
{
    public const string ListName = "WonRewards";

    /// <summary>Makes room for the things that stand beside it.</summary>
    public RectTransform? bar;

    [NotStored] private int? _shownLevel;

    protected override void OnStart()
    {
        if (GameStates.CompleteSequence is { } sequence) sequence.OnActiveChanged += ForgetEarlierPlay;
    }

    protected override void OnDestroy()
    {
        if (GameStates.CompleteSequence is { } sequence) sequence.OnActiveChanged -= ForgetEarlierPlay;
    }

    protected override void OnUpdate()
    {
        var won = ZuSelectionListOverride.GetOrCreateList(ListName)!.items;
        UpdateList(won);
        if (!bar.IsAlive()) return;
        var room = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? 0f : Math.Min(won.Count, WonThings.Most) * WonThings.ButtonRoom;
        var right = -ResultsScreen.Margin - room;
        if (bar.OffsetMax.X != right) bar.OffsetMax = bar.OffsetMax with { X = right };
    }

    /// <summary>Between two plays the menu may be closed all the time.</summary>
    private void ForgetEarlierPlay(bool isActive)
    {
        if (!isActive) return;
        ZuSelectionListOverride.GetOrCreateList(ListName)!.items.Clear();
        _shownLevel = null;
    }

    private void UpdateList(List<ISelectionListItem> won)
    {
        if (!GameStates.LevelComplete.IsActive() && !GameStates.CompleteSequence.IsActive())
        {
            if (_shownLevel != null) won.Clear();
            _shownLevel = null;
            return;
        }
        var shown = UnlockProgressionDisplay.ShownLevel;
        for (var reached = (_shownLevel ?? shown) + 1; reached <= shown; reached++) UnlockListsUtility.AddLevelHeaderAndItems(won, reached);
        _shownLevel = shown;
    }
}
