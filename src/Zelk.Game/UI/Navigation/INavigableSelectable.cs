namespace Zelk.UI;

/// <summary>A control that has a say in how its navigable shows itself.</summary>
public interface INavigableSelectable
{
    bool ForceExpandNavigable => false;

    SelectionState NavigableState { get; }
}
