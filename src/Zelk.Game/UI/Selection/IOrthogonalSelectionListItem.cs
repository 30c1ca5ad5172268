namespace Zelk.UI;

/// <summary>An entry that holds a list of its own along the other axis.</summary>
public interface IOrthogonalSelectionListItem
{
    ListDisplayPosition DesiredOrthogonalPosition { get; set; }

    void UpdateList(float deltaTime);

    ItemWithContext GetItemAtOrthogonalIndex(int item);

    ListDisplayPosition GetOrthogonalPosition();

    int GetOrthogonalItemCount();
}
