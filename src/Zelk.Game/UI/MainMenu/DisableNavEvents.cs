namespace Zelk.UI;

/// <summary>While it is enabled, menus can't be steered.</summary>
public sealed class DisableNavEvents : Component
{
    protected override void OnUpdate()
    {
        ZuInputModule.Instance?.DisableNavigationEventsThisFrame();
        ZuNavigable.DisableShortcutsTemporarily();
    }
}
