namespace Zelk.Input;

public static class MappingListExtensions
{
    /// <summary>Those that are bound for exactly this set.</summary>
    public static List<IKey>? GetKeys(this BaseGameController.MappingList? mapping, ActionSets set) =>
        mapping?.keys.GetElementOrDefault((int)set);

    /// <summary>Those that act in this set; for no set in particular, all.</summary>
    public static List<IKey>? GetKeysPlusNoneSet(this BaseGameController.MappingList? mapping, ActionSets set) =>
        mapping?.keys.GetElementOrDefault((int)set + InputMapping.ActionSetCount);
}
