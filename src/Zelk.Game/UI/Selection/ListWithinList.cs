namespace Zelk.UI;

/// <summary>An entry of a list that holds a list of its own, and is as high as the rows of that one need.</summary>
public abstract class ListWithinList(TranslationReference title, SelectionList itemList)
    : ISelectionListItem, IOrthogonalSelectionListItem, ISelectionListItemWithCustomSize
{
    public readonly TranslationReference title = title;
    public readonly SelectionList itemList = itemList;

    public string? Title => title.TranslationOrKey;

    public Texture2DAssetReference? DisplayTexture => null;

    public ListDisplayPosition DesiredOrthogonalPosition
    {
        get => itemList.targetPosition;
        set => itemList.targetPosition = value;
    }

    public void OnItemSubmit() => itemList.OnSubmit();

    public void UpdateList(float deltaTime) => itemList.Update(deltaTime);

    public ItemWithContext GetItemAtOrthogonalIndex(int item) => new(itemList.items.GetElementOrDefault(item));

    public ListDisplayPosition GetOrthogonalPosition() => itemList.currentPosition;

    public int GetOrthogonalItemCount() => itemList.items.Count;

    public abstract float? GetSize(ZuSelectionListDisplay display);

    /// <param name="inner">Shows the list that this entry holds.</param>
    protected int CountRows(ZuSelectionListDisplay display, ZuSelectionListDisplay inner)
    {
        var perRow = Math.Max(((display.container!.Rect.width + 1f) / inner.defaultWidth).FloorToInt(), 1);
        return (itemList.items.Count - 1) / perRow + 1;
    }
}
