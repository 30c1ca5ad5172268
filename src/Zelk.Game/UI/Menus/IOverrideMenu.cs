namespace Zelk.UI;

/// <summary>Takes the input before the menus of the state, while it is active.</summary>
public interface IOverrideMenu
{
    bool IsActive { get; }

    void CloseMenu(bool immediate);
}
