namespace Unlocks;

/// <summary>An entry that holds all rewards of one kind.</summary>
public sealed class UnlockTypeList(TranslationReference title, SelectionList itemList) : ListWithinList(title, itemList)
{
    /// <summary>Higher by each row that its rewards need beyond the first.</summary>
    public override float? GetSize(ZuSelectionListDisplay display) =>
        display.templates.GetFirstElementOrDefault()?.SceneObject.FindInDescendants<ZuSelectionListDisplay>(inactiveToo: true) is { } rewards
            ? display.defaultHeight + (CountRows(display, rewards) - 1) * rewards.defaultHeight
            : null;
}
