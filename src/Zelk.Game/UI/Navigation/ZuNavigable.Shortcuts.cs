namespace Zelk.UI;

/// <summary>
/// A control may be used by a command of its own without being selected. After any such use all others wait a few
/// frames, so that one press does one thing.
/// </summary>
public partial class ZuNavigable
{
    private const int RestFrames = 3;

    private static int _lastTriggeredFromShortcutOnFrame;
    private static BaseEventData? _dummyData;

    /// <summary>The command that uses it, and others that do too.</summary>
    public ZelkCommands triggerWithInput;
    public ZelkCommands[] alternateTriggerWithCommands = [];

    /// <summary>Not while something covers it.</summary>
    public bool triggerWithInputRequiresRaycastability = true;

    /// <summary>Only this one of the players who share the screen can use it; 0 for everybody who drives the menus.</summary>
    public int localPlayerOverride;

    static ZuNavigable() => StaticState.OnReset(static () =>
    {
        _lastTriggeredFromShortcutOnFrame = 0;
        _dummyData = null;
        ForgetControllers();
    });

    public static bool HasUsedShortcutRecently => _lastTriggeredFromShortcutOnFrame + RestFrames >= Clock.Frame;

    public static bool CanUseShortcut => !ZuInputModule.HasDisableMenuNavigation && !HasUsedShortcutRecently;

    /// <summary>The controllers that can use it.</summary>
    public IReadOnlyList<IGameController>? ActiveControllers => localPlayerOverride == 0
        ? InputMapping.AllControllers
        : LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(localPlayerOverride)?.controllers;

    public static void UsedShortcut() =>
        _lastTriggeredFromShortcutOnFrame = Math.Max(_lastTriggeredFromShortcutOnFrame, Clock.Frame);

    public static void DisableShortcutsTemporarily() =>
        _lastTriggeredFromShortcutOnFrame = Math.Max(_lastTriggeredFromShortcutOnFrame, Clock.Frame + 1);

    /// <summary>Uses the control when one of its commands went down.</summary>
    public bool CheckInputTriggered()
    {
        if (!CanUseShortcut || Selectable is not { } selectable || !selectable.IsInteractable() || !WasTriggered()) return false;
        if (triggerWithInputRequiresRaycastability && ZuInputModule.Instance.Alive()?.CheckSelectableIsRaycastable(selectable) == false)
            return false;
        if (TellShortcutHandlers())
        {
            UsedShortcut();
            return true;
        }
        if (selectable is not Button button || EventSystem.Current is not { } system) return false;
        UsedShortcut();
        _dummyData ??= new BaseEventData(system);
        button.OnSubmit(_dummyData);
        return true;
    }

    public bool GetKeyDown(ZelkCommands command)
    {
        if (command == ZelkCommands.None) return false;
        if (localPlayerOverride == 0) return InputMapping.GetKeyDown(command);
        foreach (var controller in new BasicListEnumerator<IGameController>(ActiveControllers))
            if (controller.GetKeyDown(command)) return true;
        return false;
    }

    private bool WasTriggered()
    {
        if (triggerWithInput == ZelkCommands.None) return false;
        if (GetKeyDown(triggerWithInput)) return true;
        foreach (var command in alternateTriggerWithCommands)
            if (GetKeyDown(command)) return true;
        return false;
    }

    private bool TellShortcutHandlers()
    {
        using var handlers = ListPool<INavigableShortcutHandler>.GetBorrowBlock();
        SceneObject.GetAll(handlers.List);
        var isHandled = false;
        foreach (var handler in handlers.List) isHandled |= handler.OnShortcutUsed();
        return isHandled;
    }
}
