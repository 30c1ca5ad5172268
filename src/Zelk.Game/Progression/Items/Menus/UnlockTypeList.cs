namespace Unlocks;

/// <summary>An entry that holds all rewards of one kind.</summary>
public sealed class UnlockTypeList(TranslationReference title, SelectionList itemList) : ISelectionListItem, IOrthogonalSelectionListItem, ISelectionListItemWithCustomSize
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

    /// <summary>Higher by each row that its rewards need beyond the first.</summary>
    public float? GetSize(ZuSelectionListDisplay display)
    {
        if (display.templates.GetFirstElementOrDefault()?.SceneObject.FindInDescendants<ZuSelectionListDisplay>(inactiveToo: true) is not { } rewards) return null;
        var perRow = Math.Max(((display.container!.Rect.width + 1f) / rewards.defaultWidth).FloorToInt(), 1);
        return display.defaultHeight + (itemList.items.Count - 1) / perRow * rewards.defaultHeight;
    }
}
