namespace Zelk.UI;

/// <summary>Options that go back to their defaults together.</summary>
public sealed class ZuOptionValueResetGroup : Behaviour
{
    public void SetToDefaults()
    {
        using var handlers = ListPool<ISetToDefaultsHandler>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(handlers.List);
        foreach (var handler in handlers.List) handler.SetToDefaults();
    }
}
