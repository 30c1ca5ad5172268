/*
 * Ties a set of menus to one game state and opens and closes them together. RegisterMenus has to
 * run before the menus know their group and GameState is filled; OnStartupInitialise calls it.
 * ShouldBeOpen holds the wish at once, while MenuInAmount tells how far the menu with focus has
 * come.
 */
namespace Zelk.UI;

/// <summary>The menus of one state. They open and close with it.</summary>
public partial class ZelkMenuGroup : Behaviour, IStartupInitialiseHandler
{
    /// <summary>The group goes with the state of this name.</summary>
    public GameStateManager.GameState menuType;
    public ZelkMenu[] menus = [];

    /// <summary>While the menus are open the game is seen through it.</summary>
    public Camera? camera;
    /// <summary>
    /// Set before the work starts, so further calls of RegisterMenus do nothing.
    /// </summary>
    private bool _hasRegisteredMenus;

    [field: NotStored] public GameState? GameState { get; private set; }

    public bool ShouldBeOpen { get; private set; }

    public Camera? CameraOverride => camera.Alive();

    /// <summary>
    /// The first in the order of the array that supports navigation and is at least partly open;
    /// one that is still closing counts too.
    /// </summary>
    public ZelkMenu? MenuWithInputFocus
    {
        get
        {
            foreach (var menu in menus)
                if (menu.IsAlive() && menu.supportedNavigationType != ZelkMenu.NavigationType.None && menu.InAmount > 0f) return menu;
            return null;
        }
    }

    public float MenuInAmount => MenuWithInputFocus?.InAmount ?? 0f;

    public virtual void OnStartupInitialise() => RegisterMenus();

    public void RegisterMenus()
    {
        if (_hasRegisteredMenus) return;
        _hasRegisteredMenus = true;
        foreach (var menu in menus)
            if (menu.IsAlive()) menu.MenuGroup = this;
        GameStateManager.RawInstance.Alive()?.RegisterMenuSystem(this);
        GameState = GameStateManager.GetGameStateForType(menuType);
        MainCamera.RegisterSceneCamera(camera);
    }

    public virtual void OpenMenu(bool immediate)
    {
        ShouldBeOpen = true;
        foreach (var menu in menus) menu.Alive()?.OpenMenu(immediate);
    }

    public virtual void CloseMenu(bool immediate)
    {
        ShouldBeOpen = false;
        foreach (var menu in menus) menu.Alive()?.CloseMenu(immediate);
    }
}
