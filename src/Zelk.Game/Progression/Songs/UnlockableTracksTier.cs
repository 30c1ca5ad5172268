namespace Unlocks;

/// <summary>Some of the songs that open with keys. They open once a song of the tier before them is open.</summary>
public sealed partial class UnlockableTracksTier(int index) : ISelectionListItem, IOrthogonalSelectionListItem
{
    public readonly int tierIndex = index;
    public readonly TranslationReference title = new($"Tier {index + 1}");
    public readonly SelectionList itemList = new();
    public readonly List<int> trackIds = [];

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
}
