/*
 * Scrolls to a reward, plays a timeline over it and then marks it as seen. TargetingHandler must
 * be set before DisplayUnlock, which otherwise does nothing. OnUpdate waits until the item rests
 * in view, starts the timeline and switches this object off at its end. Each way out passes
 * through OnDisable, which does the marking and refreshes the menu.
 */
namespace Unlocks;

/// <summary>Celebrates a reward where it stands in its list. Nothing else can be done meanwhile, but it can be skipped.</summary>
public sealed class ZuShowUnlockSequence : Behaviour
{
    private const int BlockedFrames = 2;

    public TimelinePlayer? director;

    [NotStored] private ISelectionListItem? _item;

    [field: NotStored] public ISelectionTargetingHandler? TargetingHandler { get; set; }

    public void DisplayUnlock(ISelectionListItem? itemToDisplay)
    {
        if (itemToDisplay == null || TargetingHandler == null || !director.IsAlive()) return;
        _item = itemToDisplay;
        director.End = TimelinePlayer.Ends.Hold;
        // An inactive timeline object is how OnUpdate knows that playing has not begun.
        director.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
        InputMapping.DisableInputTemporarily(BlockedFrames);
    }

    public void DirectorOnComplete(TimelinePlayer completed) => SceneObject.SetActive(false);

    protected override void OnUpdate()
    {
        // Nobody waits for what a filter or a search keeps out of the list.
        if (_item == null || TargetingHandler?.HasItem(_item) != true)
        {
            SceneObject.SetActive(false);
            return;
        }
        // Renewed in each frame, so the block runs out by itself soon after the last one.
        InputMapping.DisableInputTemporarily(BlockedFrames);
        if (!TargetingHandler.IsItemActivelyDisplayedAtRest(_item)) TargetingHandler.ScrollToItem(_item);
        else if (!director!.SceneObject.ActiveSelf) Play(director);
        else if (director.Time >= director.Duration) SceneObject.SetActive(false);
        else if (InputMapping.DidPressSkipInput()) director.Time = director.Duration;
    }

    protected override void OnDisable()
    {
        var item = _item;
        // Cleared so that a later disable without a new reward marks nothing.
        _item = null;
        director.Alive()?.SceneObject.SetActive(false);
        if (item == null) return;
        item.GetUnlockable().MarkUnlockableAsSeen();
        if (SceneObject.FindInAncestors<ZuSelectionListMenuBase>() is not { } menu) return;
        menu.UpdateListDisplays();
        menu.UpdateItemHandlers();
    }

    private static void Play(TimelinePlayer director)
    {
        director.Time = 0.0;
        director.SceneObject.SetActive(true);
        director.Play();
    }
}
