namespace Zelk.UI;

/// <summary>Brings the player from elsewhere to something that can be worn: puts it on, and opens its list.</summary>
public sealed class SkinPopoutsHandler : Behaviour
{
    private const int FramesToWait = 3;

    private static int showItemAfterFrameCount;
    private static IEquipableItem? showItemWhenMenuActive;

    public ZuDropdownPopoutOpener[] popoutOpeners = [];

    /// <summary>The menus look as the first player wants it: others at this device would choose these for nothing.</summary>
    public SceneObject?[] disableIfNotMainPlayer = [];

    [NotStored] private int? _knownActivePlayerIndex;

    static SkinPopoutsHandler() => StaticState.OnReset(static () => (showItemAfterFrameCount, showItemWhenMenuActive) = (0, null));

    public static void ScrollToItem(IUnlockable? unlockable)
    {
        if (unlockable is IEquipableItem item)
        {
            if (item.EquipItem(PlayerProfileStore.ActiveMenuProfileIndex, "")) unlockable.MarkUnlockableAsSeen();
            (showItemWhenMenuActive, showItemAfterFrameCount) = (item, FramesToWait);
        }
        GameStates.FindRelativeToDeepestState(ZuCustomiseMenu.StateNames.CustomiseWheelSkin).BecomeActive();
    }

    protected override void OnEnable() => UpdateForPlayer();

    protected override void OnUpdate()
    {
        UpdateForPlayer();
        if (showItemAfterFrameCount < 1 || ModalMessageDialog.Instance is { IsActive: true }) return;
        // Opened while the screen still comes, the list would lose the selection, and close.
        if (SceneObject.FindInAncestors<ZelkMenu>() is { InputIsActive: false } || --showItemAfterFrameCount > 0) return;
        var item = showItemWhenMenuActive;
        showItemWhenMenuActive = null;
        if (item is null || UnlockListsUtility.GetUnlockListForType(item.GetType()) is not { } kind) return;
        foreach (var opener in popoutOpeners)
        {
            if (opener.listOverride.Alive()?.ActiveList != kind.lists[0]) continue;
            opener.OpenPopout();
            return;
        }
    }

    private void UpdateForPlayer()
    {
        var player = LocalMultiplayerSystem.ActiveMenuPlayerIndex;
        if (!Utils.UpdateValue(ref _knownActivePlayerIndex, player)) return;
        foreach (var reserved in disableIfNotMainPlayer) reserved.Alive()?.SetActiveIfNeeded(player == 0);
    }
}
