/*
 * Drives one list and hands it to the registered displays. OnStart collects the displays below the
 * menu, and others can register themselves. Each update first lets the subclass create the list,
 * then advances it by unscaled time and only then passes it on, so the displays get the position
 * of this frame.
 */
namespace Zelk.UI;

/// <summary>A menu that shows one list, in as many displays as there are.</summary>
public abstract class ZuSelectionListMenuBase : ZelkMenuOpenable
{
    private readonly List<ZuSelectionListDisplay> _listDisplays = [];

    public abstract SelectionList? ActiveList { get; }

    public void RegisterListDisplay(ZuSelectionListDisplay display) => _listDisplays.AddUnique(display);

    public void UnregisterListDisplay(ZuSelectionListDisplay display) => _listDisplays.Remove(display);

    public void UpdateListDisplays()
    {
        // Goes by index because a display may register while another is updated, which would break
        // a foreach.
        for (var i = 0; i < _listDisplays.Count; i++)
            if (_listDisplays[i].IsAlive()) _listDisplays[i].UpdateList(ActiveList);
    }

    public void FireRapidTrackDataChange()
    {
        foreach (var display in _listDisplays)
            if (display.Alive() is { SceneObject.ActiveInHierarchy: true }) display.FireRapidTrackDataChange();
    }

    /// <summary>Something about the items has changed.</summary>
    public void UpdateItemHandlers()
    {
        foreach (var display in _listDisplays)
            foreach (var view in display.ActiveItems) view.SetupHandlers();
    }

    /// <summary>Every frame, before the list is shown.</summary>
    protected abstract void CreateListIfNeeded();

    protected virtual void UpdateListPosition(float deltaTime) => ActiveList?.Update(deltaTime);

    protected override void OnStart()
    {
        // Takes inactive displays too, so they are known before they are first shown. AddUnique
        // keeps one that has already registered from being updated twice.
        using var displays = ListPool<ZuSelectionListDisplay>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(displays.List, inactiveToo: true);
        foreach (var display in displays.List) RegisterListDisplay(display);
    }

    protected override void OnUpdate()
    {
        CreateListIfNeeded();
        UpdateListPosition(Clock.UnscaledDelta);
        UpdateListDisplays();
        base.OnUpdate();
    }
}
