namespace Zelk.UI;

/// <summary>The menus of one state.</summary>
public partial class ZelkMenuGroup : Behaviour
{
    public ZelkMenu[] menus = [];

    public bool ShouldBeOpen { get; private set; }

    public virtual void OpenMenu(bool immediate) => ShouldBeOpen = true;

    public virtual void CloseMenu(bool immediate) => ShouldBeOpen = false;
}
