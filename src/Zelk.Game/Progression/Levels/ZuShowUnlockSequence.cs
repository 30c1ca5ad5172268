namespace Unlocks;

/// <summary>Celebrates a reward where it stands in its list.</summary>
public class ZuShowUnlockSequence : Behaviour
{
    [field: NotStored] public ISelectionTargetingHandler? TargetingHandler { get; set; }

    public void DisplayUnlock(ISelectionListItem? item)
    {
    }
}
