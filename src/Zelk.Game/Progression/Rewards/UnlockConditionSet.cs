/*
 * Joins several conditions into one that holds when any, or when all, of them hold.
 */
namespace Unlocks;

[StoredType("UnlockConditionSet")]
public sealed class UnlockConditionSet : IUnlockCondition
{
    public enum CheckType { Any = 0, All = 1 }

    public CheckType checkType;
    public List<IUnlockCondition?> conditions = [];

    public bool IsUnlocked()
    {
        // One loop serves both types: the first condition equal to isAny settles the result. Null
        // entries are skipped, so an empty list is false for Any and true for All.
        var isAny = checkType == CheckType.Any;
        foreach (var condition in conditions)
            if (condition is not null && condition.IsUnlocked() == isAny) return isAny;
        return !isAny;
    }
}
