namespace Zelk.UI;

/// <summary>Shows something about a song at a difficulty, and follows the difficulty that the player chooses.</summary>
public abstract class ZuSelectionListItemHandler_TrackDifficultyBase : Behaviour, ISelectionListItemHandler
{
    public bool useClosestValidDifficulty = true;

    [NotStored] private bool _hasSubscribedToDifficultyChange;
    [NotStored] private ParentComponentGetter<ZuSelectionListItemDisplay> _parentItem;

    /// <summary>Also refreshed while numbers run.</summary>
    public virtual bool AllowRapidUpdates => false;

    public ZuSelectionListItemDisplay? ParentItem => _parentItem.GetValue(this);

    public ItemWithContext ParentDisplayItem => ParentItem?.Item ?? default;

    public virtual void SetupListItem(ItemWithContext item)
    {
        OnTrackOrDifficultyChanged(item.GetMetadata(), item.GetTrackDifficulty(useClosestValidDifficulty));
        SubscribeToDifficultyChange();
    }

    /// <summary>Both may be missing: the view is put away, or shows something else.</summary>
    protected abstract void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType);

    public void OnTrackOrDifficultyChanged()
    {
        if (ParentItem is { Item: var item }) OnTrackOrDifficultyChanged(item.GetMetadata(), item.GetTrackDifficulty(useClosestValidDifficulty));
    }

    protected override void OnEnable()
    {
        OnTrackOrDifficultyChanged();
        SubscribeToDifficultyChange();
    }

    protected override void OnDisable()
    {
        if (Utils.UpdateValue(ref _hasSubscribedToDifficultyChange, false)) PlayerSettingsData.OnDifficultyChanged -= OnTrackOrDifficultyChanged;
    }

    private void SubscribeToDifficultyChange()
    {
        // One that was never shown would never let go.
        if (IsActiveAndEnabled && Utils.UpdateValue(ref _hasSubscribedToDifficultyChange, true))
            PlayerSettingsData.OnDifficultyChanged += OnTrackOrDifficultyChanged;
    }
}
